namespace VellowMere;

/// <summary>A life bar with its number and name, and the only place where a life changes.</summary>
public abstract class LifeGauge : Node
{
    /// <summary>Health that a moving bar covers in a step.</summary>
    const float Pace = 1.25f, ShowUpPace = 6.25f;
    /// <summary>Steps between two drops of blood.</summary>
    const int BleedingInterval = 25;

    /// <summary>The larger a life, the longer its bar; but it has to be seen beside its number, and to fit on the screen.</summary>
    const float LengthPerHealth = 0.0043f, Shortest = 2.2f, Longest = 7.7f;
    /// <summary>Here the board's frame begins, on which the name is nailed.</summary>
    const float Woodwork = 5.85f;

    readonly Label number = new("", 0.5f) { Font = Font.Numbers, TextColour = Palette.Parchment, OutlineWidth = 0.16f, DrawOrder = 4 };
    readonly NamePlate plate;
    readonly Dying ink;
    readonly int side;

    int max = 1, longest;
    float shownFront, shownBack;
    Coroutine? growing, trailing;

    /// <summary>Bars run from the drop at the outer end; a mirrored gauge has it at the right.</summary>
    protected LifeGauge(string name, bool mirrored, Dying ink)
    {
        this.ink = ink;
        side = mirrored ? -1 : 1;
        Bar = Add(new LifeBar { Scale = new(side, 1) });
        Add(number);
        plate = Add(new NamePlate(name));
    }

    public LifeBar Bar { get; }
    protected Grid Grid => field ??= World.Find<Grid>()!;

    protected abstract int Health { get; set; }
    /// <summary>1 at the start of the battle.</summary>
    public float HealthRatio => HealthRatioAfter(0);
    public float HealthRatioAfter(int damage) => Math.Clamp((float)(Health - damage) / max, 0, 1);
    /// <summary>The relic that has changed this life before the battle, and how it is told.</summary>
    protected abstract (RelicKind Kind, string Sign, Vector3 TextOffset) Helper { get; }

    /// <summary>Full for this much health, but dark until it shows up.</summary>
    public void Initiate(int health)
    {
        max = health;
        Stretch(health);
        SetFront(0);
        SetBack(health);
        Bar.Back.Tint = Colour.Black;
    }

    /// <summary>Makes room for so much health.</summary>
    void Stretch(int health)
    {
        longest = health;
        var length = Math.Clamp(health * LengthPerHealth, Shortest, Longest);
        Bar.Length = length;
        number.Position = new(side * (LifeBar.Inset + length / 2), -0.02f, 0);
        plate.X = side * (MathF.Max(length + 0.92f, Woodwork) + plate.Width / 2);
        Stretched(length + 0.77f);
    }

    /// <summary>So long is the whole gauge now.</summary>
    protected virtual void Stretched(float length) { }

    float Part(float health) => Math.Clamp(health / longest, 0, 1);
    void SetFront(float health) => Bar.Front.Scale = new(Part(shownFront = health), 1);
    void SetBack(float health) => Bar.Back.Scale = new(Part(shownBack = health), 1);

    public void GetDamage(int amount)
    {
        growing?.Stop();
        Change(Math.Max(0, Health - amount));
        SetFront(Health);
        if (trailing is not { IsRunning: true }) trailing = Start(TrailBar());
    }

    public void GetHeal(int amount)
    {
        trailing?.Stop();
        Change(Health + amount);
        SetBack(Health);
        if (growing is not { IsRunning: true }) growing = Start(GrowBar(Pace, relic: false));
    }

    void Change(int health)
    {
        Start(VisualEffect.Flash(Bar.Front, 0.05f));
        Health = health;
        ink.GetDying(HealthRatio);
        if (health > longest) Stretch(health);
    }

    Steps TrailBar()
    {
        for (var step = 0; step == 0 || shownBack >= shownFront; step++)
        {
            SetBack(shownBack - Pace - (Health > 0 ? 0 : shownBack / 15));       // nobody is dead before a long bar
            Move(shownBack, step, relic: false);
            yield return Step;
        }
        number.Text = $"{Health}";
    }

    Steps GrowBar(float pace, bool relic)
    {
        for (var step = 0; step == 0 || shownFront <= shownBack; step++)
        {
            SetFront(shownFront + pace);
            Move(shownFront, step, relic);
            yield return Step;
        }
        number.Text = $"{Health}";
    }

    /// <summary>The number counts along, and the moving end bleeds or shines.</summary>
    void Move(float shown, int step, bool relic)
    {
        number.Text = $"{Math.Max(0, (int)MathF.Round(shown))}";
        if (step % BleedingInterval != 0) return;
        var end = new Vector3(Vector2.Transform(new(LifeBar.Inset + Part(shown) * Bar.Length, 0), Bar.GetWorldMatrix()), 0);
        if (relic) Relic.SpawnWhiteEffect(end);
        else World.Add(new ParticleEmitter(Bursts.Bleeding) { Position = end, UniformScale = 0.6f, Layer = Engine.Layer.Foreground });
    }

    /// <summary>Fills up for the first time; over when the bar begins to grow.</summary>
    public Steps ShowUp()
    {
        yield return Start(VisualEffect.ChangeColorElastic(Bar.Back, Colour.Black, new(0.5f, 0.5f, 0.5f), 0.1f));
        var helped = Relic.Is(Helper.Kind);
        if (helped)
        {
            Relic.SpawnWhiteEffect(Grid.RelicPos);
            FloatingTexts.Show($"{Helper.Sign}{Relic.Value}%", WorldPosition + Helper.TextOffset, 20, 0.1f);
        }
        growing = Start(GrowBar(ShowUpPace, helped));
    }
}

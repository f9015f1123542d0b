namespace VellowMere;

/// A life bar, and the only place where a life changes. The front bar tells the truth; a darker one behind it shows
/// what was just lost, or what is just coming back.
public abstract class LifeGauge : Node
{
    /// Health that a moving bar covers in a step.
    const float Pace = 1.25f, ShowUpPace = 6.25f;
    /// Steps between two drops of blood.
    const int BleedingInterval = 25;

    /// The larger a life, the longer its bar; but it has to be seen beside its number, and to fit on the screen.
    const float LengthPerHealth = 0.0043f, Shortest = 2.2f, Longest = 7.7f;
    const float BarStart = 0.52f;
    /// Here the board's frame begins, on which the name is nailed.
    const float Woodwork = 5.85f;

    readonly Sprite ground = Bar("gauge-ground", 0), back = Bar("gauge-fill", 1), front = Bar("gauge-fill", 2);
    readonly Sprite frame = new("gauge-frame", 0, 0.625f) { Place = new(0.31f, 0, 0), Pivot = new(0, 0.5f), Corners = 36, Order = 3 };
    readonly Label number = new("", 0.5f) { Font = Font.Numbers, Ink = Palette.Parchment, Outline = 0.16f, Order = 4 };
    readonly NamePlate plate;
    readonly Dying ink;
    readonly int side;

    int max = 1, longest;
    float shownFront, shownBack;
    Routine? growing, trailing;

    static Sprite Bar(string picture, int order) => new(picture, 0, 0.31f) { Place = new(BarStart, 0, 0), Pivot = new(0, 0.5f), Order = order };

    /// Bars run from the drop at the outer end; a mirrored gauge has it at the right.
    protected LifeGauge(string name, bool mirrored, Dying ink)
    {
        this.ink = ink;
        side = mirrored ? -1 : 1;
        var knob = new Sprite("gauge-knob", 0.625f, 0.625f) { Place = new(0.31f, 0, 0), Order = 4 };
        Bars = Add(new Node { Scale = new(side, 1), Children = { ground, back, front, frame, knob } });
        Add(number);
        plate = Add(new NamePlate(name));
    }

    protected Node Bars { get; }
    protected Grid Grid => field ??= World.Find<Grid>()!;

    protected abstract int Health { get; set; }
    /// 1 at the start of the battle.
    public float Left => (float)Health / max;
    /// The relic that has changed this life before the battle, and how it is told.
    protected abstract (RelicKind Kind, string Sign, Vector3 TextOffset) Helper { get; }

    /// Full for this much health, but dark until it shows up.
    public void Initiate(int health)
    {
        max = health;
        Stretch(health);
        SetFront(0);
        SetBack(health);
        back.Tint = Colour.Black;
    }

    /// Makes room for so much health.
    void Stretch(int health)
    {
        longest = health;
        var length = Math.Clamp(health * LengthPerHealth, Shortest, Longest);
        back.Width = front.Width = length;
        ground.Width = length + 0.12f;
        frame.Width = length + 0.46f;
        number.Place = new(side * (BarStart + length / 2), -0.02f, 0);
        plate.X = side * (MathF.Max(length + 0.92f, Woodwork) + plate.Width / 2);
        Stretched(length + 0.77f);
    }

    /// So long is the whole gauge now.
    protected virtual void Stretched(float length) { }

    float Part(float health) => Math.Clamp(health / longest, 0, 1);
    void SetFront(float health) => front.Scale = new(Part(shownFront = health), 1);
    void SetBack(float health) => back.Scale = new(Part(shownBack = health), 1);

    public void GetDamage(int amount)
    {
        growing?.Stop();
        Change(Math.Max(0, Health - amount));
        SetFront(Health);
        if (trailing is not { Running: true }) trailing = Start(Trail());
    }

    public void GetHeal(int amount)
    {
        trailing?.Stop();
        Change(Health + amount);
        SetBack(Health);
        if (growing is not { Running: true }) growing = Start(Grow(Pace, relic: false));
    }

    void Change(int health)
    {
        Start(Effects.Flash(front, 0.05f));
        Health = health;
        ink.GetDying(Left);
        if (health > longest) Stretch(health);
    }

    Steps Trail()
    {
        for (var step = 0; step == 0 || shownBack >= shownFront; step++)
        {
            SetBack(shownBack - Pace);
            Move(shownBack, step, relic: false);
            yield return Step;
        }
        number.Text = $"{Health}";
    }

    Steps Grow(float pace, bool relic)
    {
        for (var step = 0; step == 0 || shownFront <= shownBack; step++)
        {
            SetFront(shownFront + pace);
            Move(shownFront, step, relic);
            yield return Step;
        }
        number.Text = $"{Health}";
    }

    /// The number counts along, and the moving end bleeds or shines.
    void Move(float shown, int step, bool relic)
    {
        number.Text = $"{Math.Max(0, (int)MathF.Round(shown))}";
        if (step % BleedingInterval != 0) return;
        var end = new Vector3(Vector2.Transform(new(BarStart + Part(shown) * front.Width, 0), Bars.Matrix()), 0);
        if (relic) Relic.Shine(end);
        else World.Add(new Particles(Bursts.Bleeding) { Place = end, Size = 0.6f, Layer = Engine.Layer.Foreground });
    }

    /// Fills up for the first time; over when the bar begins to grow.
    public Steps ShowUp()
    {
        yield return Start(Effects.ChangeColorElastic(back, Colour.Black, new(0.5f, 0.5f, 0.5f), 0.1f));
        var helped = Relic.Is(Helper.Kind);
        if (helped)
        {
            Relic.Shine(Grid.RelicPos);
            FloatingTexts.Show($"{Helper.Sign}{Relic.Value}%", WorldPlace + Helper.TextOffset, 20, 0.1f);
        }
        growing = Start(Grow(ShowUpPace, helped));
    }
}

public class HeroLifeGauge(Dying ink) : LifeGauge(Texts.Vellow2, mirrored: false, ink)
{
    protected override int Health { get => Grid.HeroHealth; set => Grid.HeroHealth = value; }
    protected override (RelicKind, string, Vector3) Helper => (RelicKind.DUSTY_DIARY, "+", new(0.9f, 1.3f, 0));
}

/// Brass on the woodwork beside a gauge, as wide as the name needs.
class NamePlate : Sprite
{
    public NamePlate(string name) : base("name-plate", 0, 0.7f)
    {
        Corners = 36;
        Width = Add(new Label(name, 0.46f) { Ink = Colour.Hex("#170d06"), Order = 1 }).TextSize.X + 0.9f;
    }
}

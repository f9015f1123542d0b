namespace VellowMere;

/// <summary>Base class of the health gauges in a battle. All damage and healing goes through here.</summary>
public abstract class LifeGauge : Node
{
    const float HealthPerStep = 1.25f, ShowUpHealthPerStep = 6.25f;
    const int StepsBetweenDrops = 25;

    const float LengthPerHealth = 0.0043f, MinLength = 2.2f, MaxLength = 7.7f;
    const float MinNamePlateDistance = 5.85f;

    readonly Label number = new("", 0.5f) { Font = Font.Numbers, TextColour = Palette.Parchment, OutlineWidth = 0.16f, DrawOrder = 4 };
    readonly NamePlate namePlate;
    readonly Dying blood;
    readonly int direction;

    int initialHealth = 1, capacity;
    float shownFront, shownBack;
    Coroutine? growRoutine, trailRoutine;

    /// <summary>A mirrored gauge runs from right to left. As health is lost, it lets the blood run down the wall.</summary>
    protected LifeGauge(string name, bool isMirrored, Dying bloodOnWall)
    {
        blood = bloodOnWall;
        direction = isMirrored ? -1 : 1;
        Bar = Add(new LifeBar { Scale = new(direction, 1) });
        Add(number);
        namePlate = Add(new NamePlate(name));
    }

    public LifeBar Bar { get; }
    protected Grid Grid => field ??= World.Find<Grid>()!;

    protected abstract int Health { get; set; }
    /// <summary>The health divided by that at the start of the battle, but never more than 1.</summary>
    public float HealthRatio => HealthRatioAfter(0);
    public float HealthRatioAfter(int damage) => Math.Clamp((float)(Health - damage) / initialHealth, 0, 1);
    /// <summary>The relic that can change the initial health, and how its bonus is shown.</summary>
    protected abstract (RelicKind Kind, string Sign, Vector2 TextOffset) HealthRelic { get; }

    /// <summary>Fits the gauge to the health at the start of the battle. The bar stays dark until <see cref="ShowUp"/>.</summary>
    public void Initiate(int health)
    {
        initialHealth = health;
        SetCapacity(health);
        SetFront(0);
        SetBack(health);
        Bar.BackFill.Tint = Colour.Black;
    }

    void SetCapacity(int health)
    {
        capacity = health;
        var length = Math.Clamp(health * LengthPerHealth, MinLength, MaxLength);
        Bar.Length = length;
        number.Position = new(direction * (LifeBar.FillStart + length / 2), -0.02f);
        namePlate.X = direction * (MathF.Max(length + 0.92f, MinNamePlateDistance) + namePlate.Width / 2);
        OnResized(length + 0.77f);
    }

    protected virtual void OnResized(float length) { }

    float ToBarRatio(float health) => Math.Clamp(health / capacity, 0, 1);
    void SetFront(float health) => Bar.FrontFill.Scale = new(ToBarRatio(shownFront = health), 1);
    void SetBack(float health) => Bar.BackFill.Scale = new(ToBarRatio(shownBack = health), 1);

    /// <summary>Lowers the health, but never below 0.</summary>
    public void GetDamage(int amount)
    {
        growRoutine?.Stop();
        SetHealth(Math.Max(0, Health - amount));
        SetFront(Health);
        if (trailRoutine is not { IsRunning: true }) trailRoutine = Start(TrailBar());
    }

    /// <summary>Adds health, without an upper limit.</summary>
    public void GetHeal(int amount)
    {
        trailRoutine?.Stop();
        SetHealth(Health + amount);
        SetBack(Health);
        if (growRoutine is not { IsRunning: true }) growRoutine = Start(GrowBar(HealthPerStep, isRelicBonus: false));
    }

    void SetHealth(int health)
    {
        Start(VisualEffect.Flash(Bar.FrontFill, 0.05f));
        Health = health;
        blood.GetDying(HealthRatio);
        if (health > capacity) SetCapacity(health);
    }

    Steps TrailBar()
    {
        for (var step = 0; step == 0 || shownBack >= shownFront; step++)
        {
            SetBack(shownBack - HealthPerStep - (Health > 0 ? 0 : shownBack / 15));  // faster when no health is left
            UpdateMovingEnd(shownBack, step, isRelicBonus: false);
            yield return Step;
        }
        number.Text = $"{Health}";
    }

    Steps GrowBar(float pace, bool isRelicBonus)
    {
        for (var step = 0; step == 0 || shownFront <= shownBack; step++)
        {
            SetFront(shownFront + pace);
            UpdateMovingEnd(shownFront, step, isRelicBonus);
            yield return Step;
        }
        number.Text = $"{Health}";
    }

    void UpdateMovingEnd(float shown, int step, bool isRelicBonus)
    {
        number.Text = $"{Math.Max(0, (int)MathF.Round(shown))}";
        if (step % StepsBetweenDrops != 0) return;
        var end = Vector2.Transform(new(LifeBar.FillStart + ToBarRatio(shown) * Bar.Length, 0), Bar.GetWorldMatrix());
        if (isRelicBonus) Relic.SpawnWhiteEffect(end);
        else World.Add(new ParticleEmitter(Particles.Bleeding) { Position = end, UniformScale = 0.6f, Layer = Engine.Layer.Foreground });
    }

    /// <summary>Starts to fill the bar in the opening of a battle. Ends while the bar is still filling.</summary>
    public Steps ShowUp()
    {
        yield return Start(VisualEffect.ChangeColorElastic(Bar.BackFill, Colour.Black, new(0.5f, 0.5f, 0.5f), 0.1f));
        var helped = Relic.IsEquipped(HealthRelic.Kind);
        if (helped)
        {
            Relic.SpawnWhiteEffect(Grid.RelicPos);
            FloatingTexts.Show($"{HealthRelic.Sign}{Texts.Percent(Relic.EffectValue)}", WorldPosition + HealthRelic.TextOffset, 20, 0.1f);
        }
        growRoutine = Start(GrowBar(ShowUpHealthPerStep, helped));
    }
}

namespace VellowMere;

/// <summary>One of the clock's twelve hours: an ability and its level, the time until it is better, or blades that open on a later day.</summary>
public class MediSlot : Choice
{
    const float Across = 2.15f;
    const int Embers = 12;

    readonly Node stand = new();
    readonly Sprite light = new("glow-candle", 5.4f, 5.4f) { Alpha = 0 };
    readonly Sprite plate = new("medi-slot", Across, Across), icon, diamonds = new("medi-slot-marked", Across, Across);
    readonly Sprite ribbon = new("medi-time", 2, 0.64f), level = new("medi-level", 0.76f, 0.76f) { Position = new(0.71f, -0.71f, 0) };
    readonly Label time = new("", 0.42f) { Font = Font.Numbers, TextColour = Palette.Parchment }, number = new("", 0.5f) { Font = Font.Numbers, TextColour = Palette.Parchment };
    readonly Label question = new("?", 1) { Font = Font.Numbers, TextColour = Palette.Parchment, OutlineWidth = 0.16f };
    readonly Sprite[] embers = new Sprite[Embers];
    Coroutine? sizing, lighting;
    bool opening;

    public MediSlot(MediKind kind) : base(Across, Across)
    {
        Kind = kind;
        Add(light);
        Add(stand);
        icon = new($"medi-{Info.Picture}", Across * 0.53f, Across * 0.53f);
        stand.Add(plate);
        stand.Add(icon);
        for (var i = 0; i < Embers; i++)
            stand.Add(new Node { Rotation = -30 * i, Children = { (embers[i] = new("medi-ember", 0.385f, 0.385f) { Y = 1.02f }) } });
        level.Add(number);
        ribbon.Add(time);
        stand.AddAll(level, ribbon, question, diamonds);
    }

    public MediKind Kind { get; }
    public MediInfo Info => Meditations.InitializeSingleMediData((int)Kind, Game.MedSv.MediLvl[(int)Kind]);

    bool IsOpen => (int)Kind < Game.MedSv.MediSlotIndex && !opening;
    public override bool IsOffered => IsOpen;

    /// <summary>The one that the paper is about.</summary>
    public bool Picked
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            DrawOrder = value ? 1 : 0;
            Restart(ref lighting, Effects.ChangeAlphaElastic(light, light.Alpha, value ? 0.9f : 0, 0.2f));
            Restart(ref sizing, Effects.ChangeScaleElastic(stand, stand.Scale.X, value ? 1.12f : 1, 0.3f));
            Paint();
        }
    }

    protected internal override void Paint()
    {
        var info = Info;
        var timer = Meditations.FindTimerOfKind(Kind);
        var (runs, full) = (timer >= 0, info.Level >= info.MaxLevel);
        plate.Picture = !IsOpen ? "medi-slot-closed" : runs ? "medi-slot-running" : Picked ? "medi-slot-chosen" : full ? "medi-slot-full" : "medi-slot";
        icon.IsHidden = !IsOpen;
        icon.Alpha = runs ? 0.45f : 1;
        diamonds.IsHidden = !IsMarked || !IsOffered;
        question.IsHidden = (int)Kind != Game.MedSv.MediSlotIndex;
        level.IsHidden = !IsOpen || runs || full;
        number.Text = $"{info.Level}";
        number.ShrinkToFit(0.5f, 0.56f);
        ribbon.IsHidden = !IsOpen || !runs && !full;
        (ribbon.Width, ribbon.Y) = runs ? (2, -0.68f) : (1.5f, -0.72f);
        time.Text = runs ? Countdown(Meditations.TimeLeft(timer)) : Markup.StripTags(Texts.Max);
        time.ShrinkToFit(0.42f, ribbon.Width - 0.4f);
        var left = runs ? Meditations.TimeLeft(timer).TotalMinutes / Meditations.GetMediUpgradeTargetTime(Meditations.GetUpgradeCost(info)) : 0;
        for (var i = 0; i < Embers; i++) embers[i].IsHidden = i >= left * Embers;
    }

    /// <summary>The longest take days.</summary>
    static string Countdown(TimeSpan left) => left < TimeSpan.Zero ? "00:00:00" : $"{(int)left.TotalHours:00}:{left:mm\\:ss}";

    /// <summary>Its day has come.</summary>
    public Steps Open()
    {
        opening = true;
        yield return Seconds(0.6);
        opening = false;
        Paint();
        var blades = stand.Add(new Sprite("medi-slot-closed", Across, Across));
        Sound.Play(SfxId.Spin, "stop", 0.5);
        for (var part = 1f; part > 0; part -= 0.03f)
        {
            (blades.UniformScale, blades.Rotation) = (part * part, blades.Rotation + 6);
            yield return Step;
        }
        blades.Destroy();
    }
}

namespace VellowMere;

/// <summary>A button at the foot of the corridor. A window opens out of it and closes into it; meanwhile the others are away.</summary>
public class FeatureButton : Node, IChoice
{
    const float Width = 4.7f, Height = 1.41f, Apart = 5.05f, Rightmost = 9.65f;
    /// <summary>Before all that stands in the corridor, also the water; and before its own window.</summary>
    const int InCorridor = 40, BeforeWindow = 90;

    /// <summary>From left to right.</summary>
    static readonly Func<FeatureButton>[] row = [Bag, Stones, Shop, Meditation];

    /// <summary>All of them in their places, where 0,0 is the middle of the view. None is seen before it appears.</summary>
    public static FeatureButton[] All() => [.. row.Select(make => make())];

    public static FeatureButton Bag() => new(Bag, "icon-bag", Texts.Inventory, () => Thresholds.RelicsOpen, bag => new RelicWindow(RelicWindowMode.Upgrade, bag));
    public static FeatureButton Stones() => new(Stones, "icon-stones", Texts.Stones, () => Thresholds.StonesOpen, button => new StonesWindow(button));
    public static FeatureButton Shop() => new(Shop, "icon-shop", Texts.Shop, () => Thresholds.ShopOpen, button => new ShopWindow(button));
    public static FeatureButton Meditation() => new(Meditation, "icon-meditation", Texts.Meditation, () => Thresholds.MediOpen, button => new MeditationWindow(button));

    readonly Func<FeatureButton> kind;
    readonly Func<bool> isOpen;
    readonly Func<FeatureButton, FeatureWindow> window;
    readonly Sprite icon;
    readonly Sprite plate = new("feature-button", Width, Height);
    Coroutine? sizing;
    bool open;

    FeatureButton(Func<FeatureButton> kind, string icon, string label, Func<bool> isOpen, Func<FeatureButton, FeatureWindow> window)
    {
        (this.kind, this.isOpen, this.window) = (kind, isOpen, window);
        (Position, DrawOrder) = (new(Rightmost - (row.Length - 1 - Array.IndexOf(row, kind)) * Apart, -7, 0), InCorridor);
        IsHidden = true;
        HitArea = new(Width, Height);
        Pressed = Press;
        Add(plate);
        this.icon = Add(new Sprite(icon, 1.12f, 1.12f) { Position = new(-1.64f, 0.02f, 0), DrawOrder = 1 });
        Add(new Label(label) { Position = new(0.6f, 0, 0), TextColour = Palette.Gold, DrawOrder = 1 }).ShrinkToFit(0.58f, 2.8f, 0.8f);
    }

    /// <summary>One of those above: `button.Is(FeatureButton.Bag)`.</summary>
    public bool Is(Func<FeatureButton> kind) => this.kind == kind;

    public bool IsOffered => !IsHidden && !open;
    public bool IsMarked { set => plate.Picture = value ? "feature-button-chosen" : "feature-button"; }

    public void Press()
    {
        if (IsOffered) Parent!.Add(window(this)).Open();
    }

    /// <summary>If its door is open yet.</summary>
    public void Appear()
    {
        if (!isOpen() || !IsHidden) return;
        IsHidden = false;
        Restart(ref sizing, Effects.ChangeScaleElastic(this, 0, 1, 0.25f));
    }

    public void Leave() => IsHidden = true;

    /// <summary>Where things fly out and in.</summary>
    public Vector3 Mouth => icon.WorldPosition;

    /// <summary>Something has flown in.</summary>
    public void Gulp()
    {
        Sound.Play(SfxId.Bump, volume: 0.6);
        Restart(ref sizing, Effects.Bigger(this, 1.15f, 0.15f));
    }

    /// <summary>The player has been told what its window is for.</summary>
    internal bool Explained { get; set; }

    /// <summary>Its window is; then it stands in front of that.</summary>
    internal bool Open
    {
        set
        {
            open = value;
            IsMarked = false;
            Layer = open ? Engine.Layer.Windows : null;
            DrawOrder = open ? BeforeWindow : InCorridor;
            foreach (var other in Row.Where(b => b != this))
            {
                if (open) other.Leave();
                else other.Appear();
            }
        }
    }

    IEnumerable<FeatureButton> Row => Parent!.Children.OfType<FeatureButton>();

    public void LeaveAll()
    {
        foreach (var button in Row) button.Leave();
    }
}

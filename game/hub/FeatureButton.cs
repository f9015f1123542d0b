namespace VellowMere;

/// <summary>A button in the corridor that opens the bag, the stones, the shop or the meditations, and hides the other buttons meanwhile.</summary>
public class FeatureButton : Node, IButton
{
    const float Width = 4.7f, Height = 1.41f, Spacing = 5.05f, RightmostX = 9.65f;
    const int CorridorDrawOrder = 40, OpenWindowDrawOrder = 90;

    static readonly Func<FeatureButton>[] factories = [Bag, Stones, Shop, Meditation];

    /// <summary>Creates all four buttons, still hidden, for a parent in the centre of the view.</summary>
    public static FeatureButton[] All() => [.. factories.Select(make => make())];

    /// <summary>Creates the button of the relic bag.</summary>
    public static FeatureButton Bag() =>
        new(Bag, "icon-bag", Texts.Inventory, () => Thresholds.AreRelicsUnlocked, bag => new RelicWindow(RelicWindowMode.Upgrade, bag));
    /// <summary>Creates the button of the jewel casket.</summary>
    public static FeatureButton Stones() =>
        new(Stones, "icon-stones", Texts.Stones, () => Thresholds.AreLargerJewelsUnlocked, button => new StonesWindow(button));
    /// <summary>Creates the button of the shop.</summary>
    public static FeatureButton Shop() =>
        new(Shop, "icon-shop", Texts.Shop, () => Thresholds.IsShopUnlocked, button => new ShopWindow(button));
    /// <summary>Creates the button of the meditation clock.</summary>
    public static FeatureButton Meditation() =>
        new(Meditation, "icon-meditation", Texts.Meditation, () => Thresholds.IsMeditationUnlocked, button => new MeditationWindow(button));

    readonly Func<FeatureButton> kind;
    readonly Func<bool> isUnlocked;
    readonly Func<FeatureButton, FeatureWindow> createWindow;
    readonly Sprite icon;
    readonly Sprite plate = new("feature-button", Width, Height);
    Coroutine? scaleRoutine;
    bool isWindowOpen;

    FeatureButton(Func<FeatureButton> kind, string icon, string label, Func<bool> isUnlocked, Func<FeatureButton, FeatureWindow> createWindow)
    {
        (this.kind, this.isUnlocked, this.createWindow) = (kind, isUnlocked, createWindow);
        var buttonsToTheRight = factories.Length - 1 - Array.IndexOf(factories, kind);
        Position = new(RightmostX - buttonsToTheRight * Spacing, -7);
        DrawOrder = CorridorDrawOrder;
        IsHidden = true;
        HitArea = new(Width, Height);
        Pressed = Press;
        Add(plate);
        this.icon = Add(new Sprite(icon, 1.12f, 1.12f) { Position = new(-1.64f, 0.02f), DrawOrder = 1 });
        Add(new Label(label) { Position = new(0.6f, 0), TextColour = Palette.Gold, DrawOrder = 1 }).ShrinkToFit(0.58f, 2.8f, 0.8f);
    }

    /// <summary>Whether this factory, such as <see cref="Bag"/>, has created the button.</summary>
    public bool IsOfKind(Func<FeatureButton> kind) => this.kind == kind;

    public bool CanBePressed => !IsHidden && !isWindowOpen;
    public bool IsFocused { set => plate.Picture = value ? "feature-button-chosen" : "feature-button"; }

    public void Press()
    {
        if (CanBePressed) Parent!.Add(createWindow(this)).OpenWindow();
    }

    public void ShowIfUnlocked()
    {
        if (!isUnlocked() || !IsHidden) return;
        IsHidden = false;
        Restart(ref scaleRoutine, VisualEffect.ChangeScaleElastic(this, 0, 1, 0.25f));
    }

    public void Hide() => IsHidden = true;

    /// <summary>World position of the icon, which windows and relics fly to.</summary>
    public Vector2 IconPosition => icon.WorldPosition;

    /// <summary>Plays a sound and a bounce: something has flown into the button.</summary>
    public void PlayArrivalEffect()
    {
        SoundManager.PlaySound(SfxId.Bump, volume: 0.6);
        Restart(ref scaleRoutine, VisualEffect.Bigger(this, 1.15f, 0.15f));
    }

    /// <summary>Whether the window was explained in this visit to the corridor.</summary>
    internal bool IsWindowExplained { get; set; }

    /// <summary>True moves the button in front of its window and hides the others; false undoes both.</summary>
    internal bool IsWindowOpen
    {
        set
        {
            isWindowOpen = value;
            IsFocused = false;
            Layer = isWindowOpen ? Engine.Layer.Windows : null;
            DrawOrder = isWindowOpen ? OpenWindowDrawOrder : CorridorDrawOrder;
            foreach (var other in AllButtons.Where(b => b != this))
            {
                if (isWindowOpen) other.Hide();
                else other.ShowIfUnlocked();
            }
        }
    }

    IEnumerable<FeatureButton> AllButtons => Parent!.Children.OfType<FeatureButton>();

    public void HideAllButtons()
    {
        foreach (var button in AllButtons) button.Hide();
    }
}

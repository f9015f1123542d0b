namespace VellowMere;

/// A button at the foot of the corridor. A window opens out of it and closes into it; meanwhile it is lit, and the others are away.
public class FeatureButton : Node, IChoice
{
    const float Width = 4.7f, Height = 1.41f, Apart = 5.05f;

    static FeatureButton[] Row(params FeatureButton[] buttons)
    {
        for (var i = 0; i < buttons.Length; i++) buttons[i].Place = new(-5.5f + i * Apart, -7, 0);
        return buttons;
    }

    /// All of them in their places, where 0,0 is the middle of the view. None is seen before it appears.
    public static FeatureButton[] All() => Row(Bag());

    public static FeatureButton Bag() => new("icon-bag", Texts.Inventory, () => Thresholds.RelicsOpen, bag => new RelicWindow(RelicWindowMode.Upgrade, bag));

    readonly Func<bool> isOpen;
    readonly Func<FeatureButton, FeatureWindow>? window;
    readonly Sprite plate = new("feature-button", Width, Height);
    Routine? sizing;
    bool marked, lit;

    public FeatureButton(string icon, string label, Func<bool> isOpen, Func<FeatureButton, FeatureWindow>? window)
    {
        (this.isOpen, this.window) = (isOpen, window);
        Hidden = true;
        Area = new(Width, Height);
        Pressed = Press;
        Add(plate);
        Add(new Sprite(icon, 1.12f, 1.12f) { Place = new(-1.64f, 0.02f, 0), Order = 1 });
        Add(new Label(label) { Place = new(0.6f, 0, 0), Ink = Palette.Gold, Order = 1 }).Fit(0.58f, 2.8f, 0.8f);
    }

    public bool IsOffered => !Hidden && !lit;
    public bool IsMarked { set { marked = value; Paint(); } }

    public void Press()
    {
        if (IsOffered && window != null) Parent!.Add(window(this)).Open();
    }

    /// If its door is open yet.
    public void Appear()
    {
        if (!isOpen() || !Hidden) return;
        Hidden = false;
        Restart(ref sizing, Effects.ChangeScaleElastic(this, 0, 1, 0.25f));
    }

    public void Leave() => Hidden = true;

    /// Something has flown into it.
    public void Gulp() => Restart(ref sizing, Effects.Bigger(this, 1.15f, 0.15f));

    /// While its window is open, it stands in front of the veil.
    internal bool Lit
    {
        set
        {
            lit = value;
            Layer = lit ? Engine.Layer.Windows : null;
            foreach (var other in Parent!.Children.OfType<FeatureButton>().Where(b => b != this))
            {
                if (lit) other.Leave();
                else other.Appear();
            }
            Paint();
        }
    }

    void Paint() => plate.Picture = marked || lit ? "feature-button-chosen" : "feature-button";
}

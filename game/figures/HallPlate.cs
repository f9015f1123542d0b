namespace VellowMere;

/// The brass under a portrait, with what is known of its name. It stays on the wall when the portrait comes forward.
public class HallPlate : Sprite
{
    const float PlateWidth = 4.3f;
    /// Below the middle of the portrait.
    public const float Below = 3.95f;

    readonly Label letters = new("", 0.52f) { Ink = Palette.Gold, LinePitch = 0.95f, Y = 0.04f };

    public HallPlate(PortraitId who) : base("hall-plate", PlateWidth, PlateWidth * 160 / 576)
    {
        Add(letters);
        Known = GameManager.Current.ProSv.PortName[(int)who];
    }

    /// Letters that are still to be won are underscores, a little apart so that they can be counted.
    public string Known { get; set { field = value; letters.Text = value.Replace("_", "_\u2009"); } }

    public bool Chosen { set => Picture = value ? "hall-plate-focus" : "hall-plate"; }
}

/*
 * Assembles a relic's display case once, in the constructor, as a stack of children sorted by draw
 * order: picture, crack, case front, rim, plate, then the texts. The relic itself is not kept.
 * Later changes go through Level, IsSelected and DrawCrack, which alter children created up front.
 */
namespace VellowMere;

/// <summary>A relic in its display case, with name, level and crack. Without a relic, the empty case.</summary>
public class RelicBox : Node
{
    public const float Width = 2.6f, Height = 3;

    readonly Sprite rim = new("relic-box-chosen", Width, Height) { DrawOrder = 4, IsHidden = true };
    /// <summary>
    /// Width stands first so that the sum is done in float: 2.6 * 136 / 333 is about 1.06, whereas
    /// 136 / 333 alone would be integer 0.
    /// </summary>
    readonly Sprite plate = new("relic-plate-tall", Width, Width * 136 / 333) { Y = -0.92f, DrawOrder = 5 };
    readonly Label name = new() { TextColour = Palette.Gold, LineHeight = 0.94f, DrawOrder = 6 };
    readonly Label level = new("", 0.42f) { Font = Font.Numbers, TextColour = Palette.Parchment, DrawOrder = 1 };

    /// <summary>The optional tag, such as "New", hangs above the case.</summary>
    public RelicBox(RelicData relic, string tag = "")
    {
        Add(new Sprite("relic-velvet", Width, Height));
        Add(Case);
        // With a negative kind the rim, plate, name and level are never added, so setting Level or
        // IsSelected on an empty case changes nothing visible.
        if (relic.Kind < 0)
        {
            Add(new Label(Texts.NoRelic, 0.5f) { DrawOrder = 4 });
            return;
        }
        // A line break marks a two-line name, which needs the taller plate. The picture gives way:
        // it shrinks from 1.85 to 1.7 and moves up from 0.3 to 0.42.
        var tall = relic.Name.Contains('\n');
        var size = tall ? 1.7f : 1.85f;
        Add(new Sprite($"relic-{relic.Picture}", size, size) { Y = tall ? 0.42f : 0.3f, DrawOrder = 1 });
        Add(Crack);
        // A negative slot has no entry in the inventory and would fail as an index, so such a
        // relic is drawn whole.
        DrawCrack(relic.Slot < 0 ? 0 : Game.RelSv.Inven[relic.Slot].Cracks);
        Add(rim);
        plate.IsHidden = !tall;
        Add(plate);
        name.Text = relic.Name;
        name.Y = tall ? -0.92f : -1.03f;
        Add(name).ShrinkToFit(tall ? 0.37f : 0.4f, 2.2f, 0.75f);
        Add(new Sprite("medi-level", 0.76f, 0.76f) { Position = new(1, 1.1f), DrawOrder = 6 }).Add(level);
        Level = relic.Level;
        if (tag != "")
            Add(new Sprite("relic-tag", 2.2f, 0.73f) { Position = new(0, 1.6f), DrawOrder = 7 })
                .Add(new Label(tag, 0.42f) { Y = 0.07f, TextColour = Palette.Parchment, DrawOrder = 1 });
    }

    public Sprite Case { get; } = new("relic-box", Width, Height) { DrawOrder = 3 };
    public Sprite Crack { get; } = new("", Width, Height) { DrawOrder = 2 };
    public int Level { set => level.Text = $"{value}"; }

    public bool IsSelected
    {
        set
        {
            rim.IsHidden = !value;
            plate.Picture = value ? "relic-plate-tall-chosen" : "relic-plate-tall";
            name.TextColour = value ? Palette.Parchment : Palette.Gold;
        }
    }

    /// <summary>Shows a crack from 0 (none) to 3 (about to break).</summary>
    public void DrawCrack(int crackSize)
    {
        Crack.IsHidden = crackSize == 0;
        Crack.Picture = $"relic-crack-{crackSize}";
    }
}

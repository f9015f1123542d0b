/*
 * Draws the area that a red jewel's blast would cover and makes the blocks it would destroy flash.
 * OnCreated places the label and the masked range marks relative to the jewel, then starts the
 * flashing on the board. Close fades the marks and destroys the node. The flashing watches IsOpen
 * and resets the sprites itself, so it works even if the preview vanishes without Close.
 */
namespace VellowMere;

/// <summary>Shows the range of a red jewel's blast, and lets the blocks flash that it would destroy. A 4 x 4 jewel, which hits the whole board, flashes alone.</summary>
public class BlastPreview(Block jewel) : Node
{
    const float FieldMargin = 0.3f;

    readonly List<Sprite> rangeMarks = [];
    Node? label;
    Coroutine? fadeRoutine, blinkRoutine, closeRoutine;

    Grid Grid => field ??= World.Find<Grid>()!;

    public Block Jewel => jewel;
    /// <summary>
    /// False as soon as closing begins, so BigBlock.Tap takes a tap during the fade for a first
    /// tap.
    /// </summary>
    public bool IsOpen => IsAlive && closeRoutine == null;

    protected override void OnCreated()
    {
        DrawOrder = 20;
        var words = new Label(Texts.ExplosiveRange, 0.5f) { Align = Align.Left, TextColour = Palette.Parchment, OutlineWidth = 0.18f };
        words.Position = new(jewel.Width / 2 + 0.2f, jewel.Height / 2 + 0.3f);
        words.X = MathF.Min(words.X, Grid.Width - 0.7f - words.TextSize.X - jewel.X);        // not beyond the board
        label = Add(words);
        var field = Add(new Mask(Grid.Width + FieldMargin, Grid.OverflowRow + FieldMargin) { Position = Grid.FieldCentre - jewel.Position });
        foreach (var mark in CreateRangeMarks())
        {
            // Marks come in board coordinates, but their parent sits at the field's centre.
            // Together with the shift of the mask, a mark at the jewel's position ends up exactly
            // on the jewel.
            mark.Position -= Grid.FieldCentre;
            mark.Alpha = 0;
            rangeMarks.Add(field.Add(mark));
        }
        fadeRoutine = Start(VisualEffect.ChangeAlphaListElastic(rangeMarks, 1, 0.3f));
        blinkRoutine = Start(VisualEffect.BlinkChangingListSize(rangeMarks, 1.05f, 0.2f));
        Grid.Start(FlashBlocksInRange());
    }

    /// <summary>
    /// Repeated calls return the same coroutine, so the fade runs once and each caller can wait for
    /// its end.
    /// </summary>
    public Coroutine Close() => closeRoutine ??= Start(ClosePreview());

    Steps ClosePreview()
    {
        label?.Destroy();
        blinkRoutine?.Stop();
        fadeRoutine?.Stop();
        // The blinking may have been stopped at any size.
        foreach (var mark in rangeMarks) mark.UniformScale = 1;
        yield return Start(VisualEffect.ChangeAlphaListElastic(rangeMarks, 0, 0.3f));
        Destroy();
    }

    /// <summary>Lets the blocks flash until the preview closes. Start this coroutine on the board: it must outlive the preview.</summary>
    Steps FlashBlocksInRange()
    {
        // The list is fixed here, so that the sprites reset at the end are the ones that flashed.
        var doomed = SelectDestroyedHits().Append(jewel).Select(b => b.VisibleSprite).ToList();
        var flash = Grid.Start(VisualEffect.FlashList(doomed, 0.8f, 0.2f));
        while (IsOpen) yield return Step;
        flash.Stop();
        VisualEffect.SetFlashList(doomed, 0);
    }

    /// <summary>Returns the blocks that the blast itself destroys, not those that they destroy in turn.</summary>
    IEnumerable<Block> SelectDestroyedHits() => jewel.Shape == BlockShape.B4x4 ? [] :
        Grid.ScanBlastRange(jewel).Where(b => b.Chained == null && b.Health <= jewel.Shape.BlastDamage());

    IEnumerable<Sprite> CreateRangeMarks()
    {
        // The reach counts on both sides: width 2 and reach 1 would give 4. The 4x3 and 3x4 shapes
        // need two marks, which form a cross. Upright 2x3 and 2x4 shapes use a lying picture
        // turned by 90 degrees, hence the swapped width and height.
        var (x, y) = jewel.Shape.BlastReach();
        var (width, height, here) = (jewel.Width, jewel.Height, jewel.Position);
        return jewel.Shape switch
        {
            BlockShape.B4x4 => [],
            BlockShape.B4x3 =>
            [
                new("range-row", Grid.Width, height) { Position = here with { X = Grid.FieldCentre.X } },
                new("range-4x3", width, height + 2 * y) { Position = here },
            ],
            BlockShape.B3x4 =>
            [
                new("range-column", width, Grid.OverflowRow) { Position = here with { Y = Grid.FieldCentre.Y } },
                new("range-3x4", width + 2 * x, height) { Position = here },
            ],
            BlockShape.B2x3 or BlockShape.B2x4 => [new($"range-{height}x{width}", height + 2 * y, width + 2 * x) { Position = here, Rotation = 90 }],
            _ => [new($"range-{width}x{height}", width + 2 * x, height + 2 * y) { Position = here }],
        };
    }
}

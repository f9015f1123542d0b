/*
 * Draws a beam and a foot for each of two neighbouring columns under the player's piece. Follow
 * refits them in each step through UpdateBeam, while Glow changes nothing but the shared
 * brightness, which UpdateBeam turns into alpha. DroppingBlock.Move shifts this node's X together
 * with the piece.
 */
namespace VellowMere;

/// <summary>Beams of light that show where the player's piece would land.</summary>
public class Guideline : Node
{
    const float Top = Grid.OverflowRow - 0.5f;

    readonly Sprite[] beams, feet;
    Coroutine? glowRoutine;
    float brightness;

    Grid Grid => field ??= World.Find<Grid>()!;

    public Guideline()
    {
        // Offsets from the node's X: at X = 4.5 the two beams stand over columns 4 and 5.
        float[] columns = [-0.5f, 0.5f];
        beams = [.. columns.Select(x => Add(new Sprite("guide-column", 1, 1) { Position = new(x, Top), Pivot = new(0.5f, 1), IsHidden = true }))];
        feet = [.. columns.Select(x => Add(new Sprite("guide-foot", 1, 0.375f) { X = x, Pivot = new(0.5f, 0), IsHidden = true }))];
    }

    protected override void OnReady() => Start(Follow());

    Steps Follow()
    {
        for (var wasOpen = false; ;)
        {
            var isOpen = Grid.DroppingBlock.UpdateEnable;
            // Restarting when control opens makes the glow begin at its fade instead of somewhere
            // in the old cycle.
            if (isOpen && !wasOpen) Restart(ref glowRoutine, Glow());
            wasOpen = isOpen;
            for (var i = 0; i < beams.Length; i++) UpdateBeam(beams[i], feet[i]);
            yield return Step;
        }
    }

    Steps Glow()
    {
        while (true)
        {
            // Fades out in 19 steps of 0.025; then 0.5 is held for a second before the next fade.
            for (brightness = 0.475f; brightness > 0.01f; brightness -= 0.025f) yield return Step;
            brightness = 0.5f;
            yield return Seconds(1);
        }
    }

    void UpdateBeam(Sprite beam, Sprite foot)
    {
        var column = (int)MathF.Round(X + beam.X);
        beam.IsHidden = foot.IsHidden = !Grid.DroppingBlock.UpdateEnable || !Grid.DroppingBlock.IsAbove(column: column);
        if (beam.IsHidden) return;
        // Rows are centred on whole numbers, so a column of height 3 ends at 2.5, where the beam
        // from Top must stop.
        foot.Y = Grid.GetColumnHeight(column) - 0.5f;
        beam.Height = Top - foot.Y;
        (beam.Alpha, foot.Alpha) = (brightness * 1.3f, 0.35f + brightness);
    }
}

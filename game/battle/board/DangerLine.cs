/*
 * Works in two phases. From OnReady on, Watch measures the free cells of the columns in each step
 * and eases the line and the column marks towards the matching warning level. PlayOverflow stops
 * that loop for good and starts the defeat effects, of which the burning line and the marked block
 * run without end. Free cells serve as the index into warningLevels, and its length stands for "no
 * warning".
 */
namespace VellowMere;

/// <summary>Light on the line above the play field. Warns of blocks that come near, and burns when one rests above.</summary>
public class DangerLine : Node
{
    /// <summary>Warning light of a column with 0, 1 or 2 free cells below the line. `Pulse` is in seconds.</summary>
    static readonly (float Strength, float Pulse, float MarkLength, float MarkAlpha)[] warningLevels =
        [(1, 0.5f, 1, 1), (0.8f, 0.8f, 1.5f, 0.8f), (0.55f, 1.2f, 2, 0.5f)];

    readonly Sprite line = new("line-warning", Grid.Width, 1) { Alpha = 0 };
    readonly Sprite[] columnMarks = new Sprite[Grid.Width];
    Coroutine? watchRoutine;

    Grid Grid => field ??= World.Find<Grid>()!;

    public DangerLine()
    {
        Add(line);
        // Turns a column number into a position relative to the field's centre. The pivot at the
        // upper edge lets a mark grow downwards from the line.
        for (var x = 0; x < Grid.Width; x++)
            columnMarks[x] = Add(new Sprite("line-near", 1, 1) { X = x - Grid.CenterPos.X, Pivot = new(0.5f, 1), Alpha = 0 });
    }

    protected override void OnReady() => watchRoutine = Start(Watch());

    Steps Watch()
    {
        var strength = 0f;
        var pulseTime = 0f;
        var previousFewest = warningLevels.Length;
        while (true)
        {
            var fewestFreeCells = warningLevels.Length;
            for (var x = 0; x < Grid.Width; x++) fewestFreeCells = Math.Min(fewestFreeCells, CountFreeCells(x));
            // Sounds only when things get worse and fewer than 2 cells are left: going from 3 to 2
            // is silent, 2 to 1 and 1 to 0 sound, and 0 back to 1 is silent.
            if (fewestFreeCells < Math.Min(previousFewest, 2)) BattleSounds.PlayDangerWarning(fewestFreeCells);
            previousFewest = fewestFreeCells;
            // Without danger the target strength is 0, but the pulse keeps the slowest period,
            // because it is a divisor below.
            var (targetStrength, pulse, _, _) = fewestFreeCells < warningLevels.Length
                ? warningLevels[fewestFreeCells]
                : (0, warningLevels[^1].Pulse, 0, 0);
            strength += (targetStrength - strength) * 0.08f;
            // Counts periods instead of using the clock, so a change of level alters the speed of
            // the pulse without a jump in its phase.
            pulseTime += (float)World.StepTime / pulse;
            var beat = 0.5f + 0.5f * FastMath.Cos(pulseTime * MathF.Tau);
            line.Alpha = strength * (0.55f + 0.45f * beat);
            for (var x = 0; x < Grid.Width; x++) UpdateMark(columnMarks[x], CountFreeCells(x), beat);
            yield return Step;
        }
    }

    int CountFreeCells(int column) => Grid.OverflowRow - Grid.GetColumnHeight(column);

    static void UpdateMark(Sprite mark, int freeCells, float beat)
    {
        // Without a warning the mark keeps its last place and length while it fades out. In a full
        // column it moves up by one, above the line.
        if (freeCells < warningLevels.Length)
        {
            mark.Y = freeCells == 0 ? 1 : 0;
            mark.Height = warningLevels[freeCells].MarkLength;
        }
        var targetAlpha = freeCells < warningLevels.Length ? warningLevels[freeCells].MarkAlpha * (0.6f + 0.4f * beat) : 0;
        mark.Alpha += (targetAlpha - mark.Alpha) * 0.2f;
    }

    // ---- defeat

    /// <summary>Darkens the board, burns the line and marks the block that has ended the battle.</summary>
    public void PlayOverflow(Block block)
    {
        BattleSounds.PlayDangerLineBurn();
        // Must come before the lights are cleared, or the next step of Watch would raise them
        // again.
        watchRoutine?.Stop();
        foreach (var warning in columnMarks.Append(line)) warning.Alpha = 0;
        var veil = Grid.Add(new Sprite("", Grid.Width, Grid.Height)
        {
            Position = Grid.CenterPos,
            Layer = Engine.Layer.Blocks,
            DrawOrder = VisualEffect.FrontDrawOrder,
            Tint = Palette.Ink,
        });
        veil.Start(VisualEffect.ChangeAlphaElastic(veil, 0, 0.55f, 0.2f));
        var from = block.X - Grid.CenterPos.X;
        DrawOrder = VisualEffect.FrontDrawOrder + 1;
        Start(BurnLine(from));
        foreach (var wall in (float[])[-Grid.Width / 2f, Grid.Width / 2f]) Start(RunFireTo(wall, from));
        // The veil darkens everything below its draw order. The line is one above it and the block
        // two, so both stay bright.
        block.DrawOrder = VisualEffect.FrontDrawOrder + 2;
        block.Start(MarkBlock(block));
    }

    Steps BurnLine(float from)
    {
        // The pivot lies at the block's place within the line, so the fire spreads from there and
        // still fills the field at scale 1. With the block a quarter of the width right of the
        // centre, the pivot is 0.75: three quarters burn to the left, one to the right.
        var fire = Add(new Sprite("line-fire", Grid.Width, 1) { X = from, Pivot = new(0.5f + from / Grid.Width, 0.5f) });
        for (var i = 1; i <= FireStepCount; i++)
        {
            fire.Scale = new(FireProgress(i), 1.5f - 0.5f * i / FireStepCount);
            yield return Step;
        }
        while (true)
        {
            var time = (float)World.Time;
            // Two sines of different speed give an uneven flicker between 0.84 and 1.16.
            fire.Scale = new(1, 1 + 0.16f * FastMath.Sin(time * 21) * FastMath.Sin(time * 5.3f));
            yield return Step;
        }
    }

    const int FireStepCount = 12;
    /// <summary>
    /// Fast at first, then slower: step 6 of 12 gives 0.75, step 12 exactly 1. BurnLine and
    /// RunFireTo share it, which keeps the fire heads at the ends of the growing line.
    /// </summary>
    static float FireProgress(int step) => 1 - MathF.Pow(1 - (float)step / FireStepCount, 2);

    Steps RunFireTo(float wallX, float from)
    {
        var head = Add(new Sprite("shot-fire", 2.4f, 1.2f) { Scale = new(wallX < from ? -1 : 1, 1) });
        for (var i = 1; i <= FireStepCount; i++)
        {
            head.X = from + (wallX - from) * FireProgress(i);
            yield return Step;
        }
        yield return head.Start(VisualEffect.FadeOutAndDestroy(head, 0.4f));
    }

    static Steps MarkBlock(Block block)
    {
        const float closing = 0.16f, beating = 0.4f;
        var corners = block.Add(new Sprite("guilty", 2 * block.Width, 2 * block.Height));
        for (var time = 0f; ; time += (float)World.StepTime)
        {
            // Falls from 1 to 0 in the first 0.24 seconds of each 0.4, then rests: 0.5 at 0.12
            // seconds, 0 at 0.3.
            var beat = MathF.Max(0, 1 - time % beating / 0.24f);
            // A covered block is itself transparent, so its cover has to flash. The first three
            // beats, 1.2 seconds, are strong and later ones weak.
            block.VisibleSprite.Flash = (time < 1.2f ? 0.9f : 0.25f) * beat;
            block.RenderTransform = Matrix3x2.CreateScale(1 + 0.14f * beat * beat);
            // The corners close in from 2.2 to 0.8 within 0.16 seconds and then beat with the
            // block. As the sprite is twice the block's size, 0.8 leaves them a little outside it.
            corners.UniformScale = time < closing ? 2.2f - 1.4f * time / closing : 0.8f + 0.14f * beat;
            yield return Step;
        }
    }
}

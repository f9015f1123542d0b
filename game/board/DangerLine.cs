namespace VellowMere;

/// <summary>The gold line that no stone may rest on. It warns of stacks that come near it, and burns from the stone that has ended the battle.</summary>
public class DangerLine : Node
{
    /// <summary>By how many cells are free below the line: how strongly it warns, how long a pulse takes, and the mark over such a column.</summary>
    static readonly (float Strength, float Pulse, float MarkLength, float MarkAlpha)[] warnings =
        [(1, 0.5f, 1, 1), (0.8f, 0.8f, 1.5f, 0.8f), (0.55f, 1.2f, 2, 0.5f)];

    readonly Sprite line = new("line-warning", Grid.W, 1) { Alpha = 0 };
    readonly Sprite[] marks = new Sprite[Grid.W];
    Coroutine? watch;

    Grid Grid => field ??= World.Find<Grid>()!;

    public DangerLine()
    {
        Add(line);
        for (var x = 0; x < Grid.W; x++) marks[x] = Add(new Sprite("line-near", 1, 1) { X = x - Grid.CenterPos.X, Pivot = new(0.5f, 1), Alpha = 0 });
    }

    protected override void OnReady() => watch = Start(Watch());

    Steps Watch()
    {
        for (var (strength, time, before) = (0f, 0f, warnings.Length); ;)
        {
            var least = warnings.Length;
            for (var x = 0; x < Grid.W; x++) least = Math.Min(least, FreeCells(x));
            if (least < Math.Min(before, 2)) BattleSounds.LineTrembles(least);
            before = least;
            var (wanted, pulse, _, _) = least < warnings.Length ? warnings[least] : (0, warnings[^1].Pulse, 0, 0);
            strength += (wanted - strength) * 0.08f;
            time += (float)World.StepTime / pulse;
            var beat = 0.5f + 0.5f * FastMath.Cos(time * MathF.Tau);
            line.Alpha = strength * (0.55f + 0.45f * beat);
            for (var x = 0; x < Grid.W; x++) Mark(marks[x], FreeCells(x), beat);
            yield return Step;
        }
    }

    int FreeCells(int column) => Grid.OverflowRow - Grid.HeightOf(column);

    /// <summary>It hangs from the line; where nothing is free below, it stands on it.</summary>
    static void Mark(Sprite mark, int free, float beat)
    {
        if (free < warnings.Length) (mark.Y, mark.Height) = (free == 0 ? 1 : 0, warnings[free].MarkLength);
        var wanted = free < warnings.Length ? warnings[free].MarkAlpha * (0.6f + 0.4f * beat) : 0;
        mark.Alpha += (wanted - mark.Alpha) * 0.2f;
    }

    // ---- the end

    /// <summary>All else goes dark, the line burns from there to both walls, and the stone is marked.</summary>
    public void Accuse(Block guilty)
    {
        BattleSounds.LineBurns();
        watch?.Stop();
        foreach (var warning in marks.Append(line)) warning.Alpha = 0;
        var veil = Grid.Add(new Sprite("", Grid.W, Grid.H) { Position = Grid.CenterPos, Layer = Engine.Layer.Blocks, DrawOrder = VisualEffect.OverBlocks, Tint = Palette.Ink });
        veil.Start(VisualEffect.ChangeAlphaElastic(veil, 0, 0.55f, 0.2f));
        var from = guilty.X - Grid.CenterPos.X;
        DrawOrder = VisualEffect.OverBlocks + 1;
        Start(Burn(from));
        foreach (var wall in (float[])[-Grid.W / 2f, Grid.W / 2f]) Start(RunTo(wall, from));
        guilty.DrawOrder = VisualEffect.OverBlocks + 2;
        guilty.Start(PointAt(guilty));
    }

    Steps Burn(float from)
    {
        var fire = Add(new Sprite("line-fire", Grid.W, 1) { X = from, Pivot = new(0.5f + from / Grid.W, 0.5f) });
        for (var i = 1; i <= fireSteps; i++)
        {
            fire.Scale = new(Way(i), 1.5f - 0.5f * i / fireSteps);
            yield return Step;
        }
        while (true)
        {
            var time = (float)World.Time;
            fire.Scale = new(1, 1 + 0.16f * FastMath.Sin(time * 21) * FastMath.Sin(time * 5.3f));
            yield return Step;
        }
    }

    /// <summary>How long the fire takes to both walls, and how far it has come.</summary>
    const int fireSteps = 12;
    static float Way(int step) => 1 - MathF.Pow(1 - (float)step / fireSteps, 2);

    Steps RunTo(float wall, float from)
    {
        var head = Add(new Sprite("shot-fire", 2.4f, 1.2f) { Scale = new(wall < from ? -1 : 1, 1) });
        for (var i = 1; i <= fireSteps; i++)
        {
            head.X = from + (wall - from) * Way(i);
            yield return Step;
        }
        yield return head.Start(VisualEffect.FadeAway(head, 0.4f));
    }

    /// <summary>Corners close round it and beat with it, at first strongly.</summary>
    static Steps PointAt(Block guilty)
    {
        const float closing = 0.16f, beating = 0.4f;
        var corners = guilty.Add(new Sprite("guilty", 2 * guilty.Width, 2 * guilty.Height));
        for (var time = 0f; ; time += (float)World.StepTime)
        {
            var beat = MathF.Max(0, 1 - time % beating / 0.24f);
            guilty.Seen.Flash = (time < 1.2f ? 0.9f : 0.25f) * beat;
            guilty.RenderTransform = Matrix3x2.CreateScale(1 + 0.14f * beat * beat);
            corners.UniformScale = time < closing ? 2.2f - 1.4f * time / closing : 0.8f + 0.14f * beat;
            yield return Step;
        }
    }
}

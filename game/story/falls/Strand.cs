namespace VellowMere;

/// <summary>Hair, beard or plume that grows out of a picture along its way, and sways. The way begins in the frame.</summary>
public class Strand : Node
{
    const int Points = 13;
    const float Contour = 0.07f;
    /// <summary>Of its breadth, where it begins in a frame; in the open it begins in a point.</summary>
    const float Root = 0.16f;

    readonly Vector2[] way;
    readonly float pace;

    /// <summary>From back to front: where each plane runs on the way, and how far its edges are from the middle there.</summary>
    readonly (Ribbon Plane, float From, float To, Vector2[] Edges)[] planes;

    /// <summary>The colours are those of its dark, its middle and its light plane. Seen along its way, light falls from the left, or from the right.</summary>
    public Strand(float breadth, Colour[] colours, Vector2[] way, bool inTheOpen = false, bool litFromRight = false)
    {
        this.way = way;
        pace = 1.2f + way[^1].X % 1 / 3;                        // no two in step
        planes =
        [
            Plane(Palette.Ink, -1, 1, 0, 1, Contour),
            Plane(colours[0], -1, 1, 0, 1),
            Plane(colours[1], -0.94f, 0.05f, 0, 1),
            Plane(colours[2], -0.88f, -0.52f, 0.06f, 0.9f),
            Plane(Palette.Ink, 0.36f, 0.46f, 0.1f, 0.95f),
        ];

        (Ribbon, float, float, Vector2[]) Plane(Colour colour, float left, float right, float from, float to, float rim = 0)
        {
            var side = litFromRight ? -1 : 1;
            var edges = new Vector2[Points];
            for (var i = 0; i < Points; i++)
            {
                var half = BreadthAt(from + (to - from) * i / (Points - 1), inTheOpen ? 0 : Root) * breadth / 2;
                var runsOut = from == 0 ? 1 : MathF.Min(1, MathF.Min(5f * i, 4f * (Points - 1 - i)) / (Points - 1));
                var middle = (left + right) / 2;
                edges[i] = new Vector2(half * (middle + (left - middle) * runsOut) - rim, half * (middle + (right - middle) * runsOut) + rim) * side;
            }
            return (Add(new Ribbon(Points) { Tint = colour }), from, to, edges);
        }
    }

    /// <summary>Broadest in the middle, and a point in the end.</summary>
    static float BreadthAt(float part, float root) => part < 0.5f
        ? root + (1 - root) * MathF.Pow(MathF.Sin(MathF.PI * part), 1.5f)
        : MathF.Pow(MathF.Max(0, MathF.Cos(MathF.PI * (part - 0.5f))), 0.8f);

    /// <summary>How much of it is out, from 0 to 1.</summary>
    public float Length { get; private set; }

    public Steps Grow(float to, double delay, double seconds)
    {
        yield return Seconds(delay);
        var from = Length;
        for (var time = 0.0; time < seconds;)
        {
            time += World.StepTime;
            var part = 1 - (float)Math.Min(1, time / seconds);
            Length = to + (from - to) * part * part;
            yield return Step;
        }
    }

    protected override void OnCreated() => RepeatEvery(Step, Flow);

    void Flow()
    {
        IsHidden = Length <= 0;
        if (!IsHidden) Draw((float)World.Time * pace);
    }

    void Draw(float time)
    {
        var breadth = MathF.Min(1, 0.3f + Length);
        foreach (var (plane, from, to, edges) in planes)
            for (var i = 0; i < Points; i++)
            {
                var (at, across) = Along((from + (to - from) * i / (Points - 1)) * Length, time);
                (plane.LeftEdge[i], plane.RightEdge[i]) = (at + across * edges[i].X * breadth, at + across * edges[i].Y * breadth);
            }
    }

    /// <summary>A place on its way, along which a wave runs, and the direction across.</summary>
    (Vector2 At, Vector2 Across) Along(float part, float time)
    {
        var ahead = OnWay(MathF.Min(1, part + 0.01f)) - OnWay(MathF.Max(0, part - 0.01f));
        var across = Vector2.Normalize(new(-ahead.Y, ahead.X));
        return (OnWay(part) + across * 0.6f * part * part * MathF.Sin(time - 5 * part), across);
    }

    /// <summary>A curve through all its points.</summary>
    Vector2 OnWay(float part)
    {
        var last = way.Length - 1;
        var i = Math.Min((int)(part * last), last - 1);
        var u = part * last - i;
        var (a, b, c, d) = (way[Math.Max(0, i - 1)], way[i], way[i + 1], way[Math.Min(last, i + 2)]);
        return 0.5f * (2 * b + (c - a) * u + (2 * a - 5 * b + 4 * c - d) * u * u + (3 * b - a - 3 * c + d) * u * u * u);
    }
}

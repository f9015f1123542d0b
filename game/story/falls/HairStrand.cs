namespace VellowMere;

/// <summary>A swaying strand of hair, beard or plume that grows along a path.</summary>
public class HairStrand : Node
{
    const int PointCount = 13;
    const float OutlineWidth = 0.07f;
    const float RootWidth = 0.16f;

    readonly Vector2[] path;
    readonly float swaySpeed;

    /// <summary>The coloured shapes, from back to front: which part of the path each one covers, and how far its edges are from the middle.</summary>
    readonly (Ribbon Ribbon, float From, float To, Vector2[] Edges)[] ribbons;

    /// <summary>Creates a strand of three colours: shadow, middle and light. The path begins at the root.</summary>
    public HairStrand(float width, Colour[] colours, Vector2[] pathPoints, bool hasPointedRoot = false, bool isLitFromRight = false)
    {
        path = pathPoints;
        swaySpeed = 1.2f + pathPoints[^1].X % 1 / 3;            // so that the strands do not all sway in step
        ribbons =
        [
            CreateRibbon(Palette.Ink, -1, 1, 0, 1, OutlineWidth),
            CreateRibbon(colours[0], -1, 1, 0, 1),
            CreateRibbon(colours[1], -0.94f, 0.05f, 0, 1),
            CreateRibbon(colours[2], -0.88f, -0.52f, 0.06f, 0.9f),
            CreateRibbon(Palette.Ink, 0.36f, 0.46f, 0.1f, 0.95f),
        ];

        (Ribbon, float, float, Vector2[]) CreateRibbon(Colour colour, float left, float right, float from, float to, float rim = 0)
        {
            var side = isLitFromRight ? -1 : 1;
            var edges = new Vector2[PointCount];
            for (var i = 0; i < PointCount; i++)
            {
                var half = GetWidth(from + (to - from) * i / (PointCount - 1), hasPointedRoot ? 0 : RootWidth) * width / 2;
                var taper = from == 0 ? 1 : MathF.Min(1, MathF.Min(5f * i, 4f * (PointCount - 1 - i)) / (PointCount - 1));
                var middle = (left + right) / 2;
                var leftEdge = half * (middle + (left - middle) * taper) - rim;
                var rightEdge = half * (middle + (right - middle) * taper) + rim;
                edges[i] = new Vector2(leftEdge, rightEdge) * side;
            }
            return (Add(new Ribbon(PointCount) { Tint = colour }), from, to, edges);
        }
    }

    /// <summary>Returns the width at a position from 0 (root) to 1 (tip), as a share of the greatest width.</summary>
    static float GetWidth(float position, float rootWidth) => position < 0.5f
        ? rootWidth + (1 - rootWidth) * MathF.Pow(MathF.Sin(MathF.PI * position), 1.5f)
        : MathF.Pow(MathF.Max(0, MathF.Cos(MathF.PI * (position - 0.5f))), 0.8f);

    /// <summary>The visible share of the strand's full length, from 0 to 1.</summary>
    public float VisibleLength { get; private set; }

    /// <summary>Grows or shortens the strand to a share of its full length, from 0 to 1.</summary>
    public Steps Grow(float targetLength, double delay, double seconds)
    {
        yield return Seconds(delay);
        var from = VisibleLength;
        for (var time = 0.0; time < seconds;)
        {
            time += World.StepTime;
            var part = 1 - (float)Math.Min(1, time / seconds);
            VisibleLength = targetLength + (from - targetLength) * part * part;
            yield return Step;
        }
    }

    protected override void OnCreated() => RepeatEvery(Step, Sway);

    void Sway()
    {
        IsHidden = VisibleLength <= 0;
        if (!IsHidden) UpdateShape((float)World.Time * swaySpeed);
    }

    void UpdateShape(float time)
    {
        var breadth = MathF.Min(1, 0.3f + VisibleLength);
        foreach (var (ribbon, from, to, edges) in ribbons)
            for (var i = 0; i < PointCount; i++)
            {
                var (at, across) = GetSwayingPoint((from + (to - from) * i / (PointCount - 1)) * VisibleLength, time);
                (ribbon.LeftEdge[i], ribbon.RightEdge[i]) = (at + across * edges[i].X * breadth, at + across * edges[i].Y * breadth);
            }
    }

    /// <summary>Returns a point of the swaying path, and the direction across the strand there.</summary>
    (Vector2 At, Vector2 Across) GetSwayingPoint(float position, float time)
    {
        var ahead = GetPathPoint(MathF.Min(1, position + 0.01f)) - GetPathPoint(MathF.Max(0, position - 0.01f));
        var across = Vector2.Normalize(new(-ahead.Y, ahead.X));
        return (GetPathPoint(position) + across * 0.6f * position * position * MathF.Sin(time - 5 * position), across);
    }

    /// <summary>Returns the point at a position from 0 (root) to 1 (tip) of the path, a Catmull-Rom spline.</summary>
    Vector2 GetPathPoint(float position)
    {
        var last = path.Length - 1;
        var i = Math.Min((int)(position * last), last - 1);
        var u = position * last - i;
        var (a, b, c, d) = (path[Math.Max(0, i - 1)], path[i], path[i + 1], path[Math.Min(last, i + 2)]);
        return 0.5f * (2 * b + (c - a) * u + (2 * a - 5 * b + 4 * c - d) * u * u + (3 * b - a - 3 * c + d) * u * u * u);
    }
}

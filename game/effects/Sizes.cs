namespace VellowMere;

/// <summary>Growing, shrinking and popping; some of them move as well.</summary>
public static partial class VisualEffect
{
    /// <summary>In both directions alike, by speed.</summary>
    public static Steps ChangeScale(Node what, float end, float speed)
    {
        var direction = end > what.Scale.X ? 1 : -1;
        do
        {
            what.Scale += new Vector2(direction * speed * StepTime);
            yield return Step;
        } while (what.IsAlive && direction * (end - what.Scale.X) > 0);
        what.UniformScale = end;
    }

    /// <summary>The same by share.</summary>
    public static Steps ChangeScaleElastic(Node what, float start, float end, float rate) =>
        ByShare(what, start, end, rate, size => what.UniformScale = size);

    /// <summary>One side alone, by share.</summary>
    public static Steps ChangeXScale(Node what, float start, float end, float rate) => ChangeSide(what, 0, start, end, rate);
    public static Steps ChangeYScale(Node what, float start, float end, float rate) => ChangeSide(what, 1, start, end, rate);

    static Steps ChangeSide(Node what, int side, float start, float end, float rate)
    {
        SetSide(what, side, start);
        do
        {
            SetSide(what, side, Toward(what.Scale[side], end, rate));
            yield return Step;
        } while (what.IsAlive && Far(what.Scale[side], end));
        SetSide(what, side, end);
    }

    static void SetSide(Node what, int side, float size)
    {
        var scale = what.Scale;
        scale[side] = size;
        what.Scale = scale;
    }

    /// <summary>To a point of the world and a size of its own; the way alone decides when it is over.</summary>
    public static Steps ChangePosScal(Node what, Vector3 to, Vector2 scale, float rate)
    {
        do
        {
            what.Scale = Toward(what.Scale, scale, rate);
            what.WorldPosition = Toward(what.WorldPosition, to, rate);
            yield return Step;
        } while (what.IsAlive && Far(what.WorldPosition, to));
        (what.Scale, what.WorldPosition) = (scale, to);
    }

    /// <summary>The same with a turn to an angle from 0 to 360, never across 0: from 350 to 10 it goes the long way back.</summary>
    public static Steps ChangePosRotScal(Node what, Vector3 to, Vector2 scale, float turn, float rate)
    {
        do
        {
            what.Rotation += (turn - what.WorldRotation) * rate;
            what.Scale = Toward(what.Scale, scale, rate);
            what.WorldPosition = Toward(what.WorldPosition, to, rate);
            yield return Step;
        } while (what.IsAlive && Far(what.WorldPosition, to));
        what.Rotation += turn - what.WorldRotation;
        (what.Scale, what.WorldPosition) = (scale, to);
    }

    /// <summary>Swells at once and settles back to size 1.</summary>
    public static Steps Bigger(Node what, float factor, float rate)
    {
        what.Scale *= factor;
        do
        {
            what.Scale = Toward(what.Scale, Vector2.One, rate);
            yield return Step;
        } while (what.IsAlive && what.Scale.X > 1.01f);
        what.UniformScale = 1;
    }

    /// <summary>Big and normal in turn, one interval each, until stopped; then give them back size 1. The list may change meanwhile.</summary>
    public static Steps BlinkChangingListSize(IEnumerable<Node> list, float factor, float interval)
    {
        for (var big = true; ; big = !big)
        {
            yield return Seconds(interval);
            foreach (var n in list) n.UniformScale = big ? factor : 1;
        }
    }

    /// <summary>Words pop in: from large and invisible to (nearly) their size and full ink.</summary>
    public static Steps TextShrink(Label what, float startSize, float rate)
    {
        what.TextColour = what.TextColour with { A = 0 };
        what.UniformScale = startSize;
        do
        {
            what.Scale = Toward(what.Scale, Vector2.One, rate);
            what.TextColour = what.TextColour with { A = Toward(what.TextColour.A, 1, rate) };
            yield return Step;
        } while (what.IsAlive && what.Scale.X > 1.1f);
    }
}

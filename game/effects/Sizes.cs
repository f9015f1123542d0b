namespace VellowMere;

/// <summary>This part scales nodes.</summary>
public static partial class VisualEffect
{
    /// <summary>Scales a node up or down at a constant speed.</summary>
    public static Steps ChangeScale(Node node, float end, float speed)
    {
        var direction = end > node.Scale.X ? 1 : -1;
        do
        {
            node.Scale += new Vector2(direction * speed * StepTime);
            yield return Step;
        } while (node.IsAlive && direction * (end - node.Scale.X) > 0);
        node.UniformScale = end;
    }

    /// <summary>Scales a node with ease-out.</summary>
    public static Steps ChangeScaleElastic(Node node, float start, float end, float rate) =>
        EaseOut(node, start, end, rate, size => node.UniformScale = size);

    public static Steps ChangeXScale(Node node, float start, float end, float rate) => ChangeAxisScale(node, 0, start, end, rate);
    public static Steps ChangeYScale(Node node, float start, float end, float rate) => ChangeAxisScale(node, 1, start, end, rate);

    static Steps ChangeAxisScale(Node node, int axis, float start, float end, float rate)
    {
        SetAxisScale(node, axis, start);
        do
        {
            SetAxisScale(node, axis, Approach(node.Scale[axis], end, rate));
            yield return Step;
        } while (node.IsAlive && IsFar(node.Scale[axis], end));
        SetAxisScale(node, axis, end);
    }

    static void SetAxisScale(Node node, int axis, float size)
    {
        var scale = node.Scale;
        scale[axis] = size;
        node.Scale = scale;
    }

    /// <summary>Moves a node to a point in the world while scaling it, with ease-out.</summary>
    public static Steps ChangePosScal(Node node, Vector2 targetPosition, Vector2 targetScale, float rate)
    {
        do
        {
            node.Scale = Approach(node.Scale, targetScale, rate);
            node.WorldPosition = Approach(node.WorldPosition, targetPosition, rate);
            yield return Step;
        } while (node.IsAlive && IsFar(node.WorldPosition, targetPosition));
        (node.Scale, node.WorldPosition) = (targetScale, targetPosition);
    }

    /// <summary>Moves a node to a point in the world while scaling and rotating it, with ease-out. `targetRotation` is 0 to 360 degrees, never passing 0.</summary>
    public static Steps ChangePosRotScal(Node node, Vector2 targetPosition, Vector2 targetScale, float targetRotation, float rate)
    {
        do
        {
            node.Rotation += (targetRotation - node.WorldRotation) * rate;
            node.Scale = Approach(node.Scale, targetScale, rate);
            node.WorldPosition = Approach(node.WorldPosition, targetPosition, rate);
            yield return Step;
        } while (node.IsAlive && IsFar(node.WorldPosition, targetPosition));
        node.Rotation += targetRotation - node.WorldRotation;
        (node.Scale, node.WorldPosition) = (targetScale, targetPosition);
    }

    /// <summary>Enlarges a node at once by `factor`, then shrinks it to a scale of 1.</summary>
    public static Steps Bigger(Node node, float factor, float rate)
    {
        node.Scale *= factor;
        do
        {
            node.Scale = Approach(node.Scale, Vector2.One, rate);
            yield return Step;
        } while (node.IsAlive && node.Scale.X > 1.01f);
        node.UniformScale = 1;
    }

    /// <summary>Switches the scale of nodes between `factor` and 1 every `seconds`, until stopped. Set the scale to 1 afterwards.</summary>
    public static Steps BlinkChangingListSize(IEnumerable<Node> nodes, float factor, float seconds)
    {
        for (var big = true; ; big = !big)
        {
            yield return Seconds(seconds);
            foreach (var n in nodes) n.UniformScale = big ? factor : 1;
        }
    }

    /// <summary>Fades in a label while it shrinks from `startScale` to nearly 1.</summary>
    public static Steps TextShrink(Label label, float startScale, float rate)
    {
        label.TextColour = label.TextColour with { A = 0 };
        label.UniformScale = startScale;
        do
        {
            label.Scale = Approach(label.Scale, Vector2.One, rate);
            label.TextColour = label.TextColour with { A = Approach(label.TextColour.A, 1, rate) };
            yield return Step;
        } while (label.IsAlive && label.Scale.X > 1.1f);
    }
}

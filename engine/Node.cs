using System.Numerics;

namespace VellowMere.Engine;

/// <summary>Draw layers, from back to front.</summary>
public enum Layer { Background, Default, Blocks, Foreground, Windows }

/// <summary>An object in the scene tree. Its transform is relative to the parent.</summary>
public class Node
{
    protected readonly World World = World.Current;
    Vector2 position, previousPosition;
    Vector2 scale = Vector2.One, previousScale = Vector2.One;
    float rotation, previousRotation;
    long lastChangedStep = long.MinValue / 2, lastUninterpolatedStep;
    bool hasEnteredTree;

    public Node()
    {
        Children = new(this);
        lastUninterpolatedStep = World.StepCount;
    }

    public string Name { get; init; } = "";
    public Node? Parent { get; private set; }
    public NodeList Children { get; }
    public bool IsAlive { get; private set; } = true;

    // ---- life

    /// <summary>Called once when the node joins the scene tree, before its children.</summary>
    protected virtual void OnCreated() { }
    /// <summary>Called once after <see cref="OnCreated"/> of all new nodes, before anything is drawn.</summary>
    protected virtual void OnReady() { }
    internal void CallOnReady() => OnReady();

    internal void EnterTree()
    {
        if (hasEnteredTree || !IsAlive) return;
        hasEnteredTree = true;
        World.RunSafely(this, static n => n.OnCreated());
        World.EnqueueOnReady(this);
        foreach (var c in Children) c.EnterTree();
    }

    /// <summary>Removes the node and its descendants, and ends their coroutines. Later changes to them are harmless.</summary>
    public void Destroy()
    {
        if (!IsAlive) return;
        Parent?.Children.Remove(this);
        if (Parent == null) World.RemoveScene(this);
        MarkDestroyed();
    }
    void MarkDestroyed()
    {
        IsAlive = false;
        foreach (var c in Children.Span) c.MarkDestroyed();
    }

    /// <summary>Starts a coroutine that ends with this node. The code before its first `yield` runs immediately.</summary>
    public Coroutine Start(IEnumerator<Wait> steps) => World.StartCoroutine(this, steps);

    /// <summary>Stops the coroutine in `running`, if any, and replaces it with a new one.</summary>
    public Coroutine Restart(ref Coroutine? running, IEnumerator<Wait> steps)
    {
        running?.Stop();
        return running = Start(steps);
    }

    /// <summary>Stops all coroutines of this node and its descendants.</summary>
    public void StopCoroutines() => World.StopCoroutines(this);

    /// <summary>Runs an action now and after every `wait`, until the node is destroyed.</summary>
    public Coroutine RepeatEvery(Wait wait, Action action) => Start(RepeatForever(wait, action));
    static IEnumerator<Wait> RepeatForever(Wait wait, Action action)
    {
        while (true)
        {
            action();
            yield return wait;
        }
    }

    public void DestroyAfter(double seconds) => Start(WaitAndDestroy(seconds));
    IEnumerator<Wait> WaitAndDestroy(double seconds) { yield return Wait.Seconds(seconds); Destroy(); }

    // ---- tree

    /// <summary>Adds a child in front of its siblings. The child leaves its previous parent.</summary>
    public T Add<T>(T child) where T : Node
    {
        if (!child.IsAlive) return child;
        child.Parent?.Children.Remove(child);
        child.Parent = this;
        child.lastUninterpolatedStep = World.StepCount;
        Children.Append(child);
        if (!IsAlive) child.MarkDestroyed();
        else if (hasEnteredTree) child.EnterTree();
        return child;
    }

    public void AddAll(params ReadOnlySpan<Node> children)
    {
        foreach (var child in children) Add(child);
    }

    /// <summary>Finds the first node of a type: this one or a descendant.</summary>
    public T? Find<T>() where T : Node
    {
        if (this is T me) return me;
        foreach (var c in Children.Span)
            if (c.Find<T>() is { } found) return found;
        return null;
    }

    /// <summary>Finds all nodes of a type among this one and its descendants.</summary>
    public IEnumerable<T> FindAll<T>() where T : Node
    {
        if (this is T me) yield return me;
        foreach (var c in Children)
            foreach (var found in c.FindAll<T>()) yield return found;
    }

    public T? FindAncestor<T>() where T : Node
    {
        var ancestor = Parent;
        while (ancestor is not (null or T)) ancestor = ancestor.Parent;
        return ancestor as T;
    }

    /// <summary>Moves the node to another parent, but keeps its world position, rotation and scale, unless the parent's scale is 0.</summary>
    public void Reparent(Node parent)
    {
        var (worldPosition, worldRotation, worldScale) = (WorldPosition, WorldRotation, WorldScale);
        parent.Add(this);
        var parentScale = parent.WorldScale;
        if (parentScale.X != 0 && parentScale.Y != 0)
        {
            Rotation = worldRotation - parent.WorldRotation;
            Scale = worldScale / parentScale;
            WorldPosition = worldPosition;
        }
    }

    // ---- visibility

    /// <summary>Draw layer. Null inherits the parent's.</summary>
    public Layer? Layer { get; set; }
    /// <summary>Order within the layer: higher is in front. The parent's value is added.</summary>
    public int DrawOrder { get; set; }
    /// <summary>Whether the node and its descendants are invisible and receive no presses or keys.</summary>
    public bool IsHidden { get; set; }

    /// <summary>The layer of the node or of its nearest ancestor with one.</summary>
    public Layer WorldLayer => Layer ?? Parent?.WorldLayer ?? Engine.Layer.Default;
    public int WorldDrawOrder => DrawOrder + (Parent?.WorldDrawOrder ?? 0);

    // ---- transform

    /// <summary>Position in units.</summary>
    public Vector2 Position { get => position; set { SavePreviousTransform(); position = value; } }
    public Vector2 Scale { get => scale; set { SavePreviousTransform(); scale = value; } }
    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get => rotation; set { SavePreviousTransform(); rotation = value; } }

    public float X { get => position.X; set => Position = position with { X = value }; }
    public float Y { get => position.Y; set => Position = position with { Y = value }; }
    public float UniformScale { set => Scale = new(value); }

    /// <summary>Additional transform for drawing, descendants included. Hit tests and world positions ignore it.</summary>
    public Matrix3x2 RenderTransform { get; set { SavePreviousTransform(); field = value; } } = Matrix3x2.Identity;

    void SavePreviousTransform()
    {
        if (!World.IsInStep) lastUninterpolatedStep = World.StepCount; // changes made by input and menus are not interpolated
        if (lastChangedStep == World.StepCount) return;
        lastChangedStep = World.StepCount;
        (previousPosition, previousScale, previousRotation) = (position, scale, rotation);
    }

    /// <summary>Position in the world. Cannot be set while the parent has a scale of 0.</summary>
    public Vector2 WorldPosition
    {
        get => Parent == null ? position : Vector2.Transform(position, Parent.GetWorldMatrix());
        set
        {
            if (Parent == null) Position = value;
            else if (Matrix3x2.Invert(Parent.GetWorldMatrix(), out var back)) Position = Vector2.Transform(value, back);
        }
    }
    /// <summary>Degrees from 0 to 360.</summary>
    public float WorldRotation => ((rotation + (Parent?.WorldRotation ?? 0)) % 360 + 360) % 360;
    public Vector2 WorldScale => scale * (Parent?.WorldScale ?? Vector2.One);

    /// <summary>Moves the node along its own rotated axes, in world units.</summary>
    public void MoveLocal(Vector2 offset) =>
        WorldPosition += Vector2.Transform(offset, Matrix3x2.CreateRotation(WorldRotation * MathF.PI / 180));

    /// <summary>Returns the transform from local to world coordinates, without <see cref="RenderTransform"/>.</summary>
    public Matrix3x2 GetWorldMatrix()
    {
        var local = CreateMatrix(position, scale, rotation);
        return Parent == null ? local : local * Parent.GetWorldMatrix();
    }

    /// <summary>Returns the transform from local to world coordinates for drawing: interpolated, and with <see cref="RenderTransform"/>.</summary>
    public Matrix3x2 GetInterpolatedWorldMatrix()
    {
        var local = GetInterpolatedLocalMatrix();
        return Parent == null ? local : local * Parent.GetInterpolatedWorldMatrix();
    }

    internal Matrix3x2 GetInterpolatedLocalMatrix() =>
        RenderTransform.IsIdentity ? InterpolateTransform() : RenderTransform * InterpolateTransform();

    /// <summary>Interpolates between fixed steps, but not across jumps of more than 2 units.</summary>
    Matrix3x2 InterpolateTransform()
    {
        var skipsInterpolation = lastChangedStep != World.StepCount || lastUninterpolatedStep == World.StepCount
            || MathF.Abs(position.X - previousPosition.X) + MathF.Abs(position.Y - previousPosition.Y) > 2
            || scale.X == 0 != (previousScale.X == 0) || scale.Y == 0 != (previousScale.Y == 0);
        if (skipsInterpolation) return CreateMatrix(position, scale, rotation);
        var factor = World.InterpolationFactor;
        return CreateMatrix(
            Vector2.Lerp(previousPosition, position, factor),
            Vector2.Lerp(previousScale, scale, factor),
            previousRotation + WrapAngle(rotation - previousRotation) * factor);
    }

    /// <summary>Whether the transform has not changed for four steps.</summary>
    internal bool IsStill => World.StepCount - lastChangedStep > 3;

    static float WrapAngle(float degrees) => degrees - 360 * MathF.Round(degrees / 360);

    static Matrix3x2 CreateMatrix(Vector2 position, Vector2 scale, float rotation)
    {
        var matrix = Matrix3x2.CreateScale(scale);
        if (rotation != 0) matrix *= Matrix3x2.CreateRotation(rotation * MathF.PI / 180);
        matrix.Translation = position;
        return matrix;
    }

    // ---- input

    /// <summary>Rectangle that can be pressed, if any, in local coordinates.</summary>
    public Rectangle? HitArea { get; set; }
    public Action? Pressed { get; set; }
    /// <summary>Called when a press that began on this node ends, wherever the pointer is.</summary>
    public Action? Released { get; set; }
    /// <summary>Called with the notches of the mouse wheel when the player scrolls over this node. Needs <see cref="Pressed"/> or <see cref="Released"/>.</summary>
    public Action<float>? Scrolled { get; set; }
    /// <summary>Called for every key, on the frontmost node first. Return true to keep the key from other nodes.</summary>
    public Func<Key, bool>? KeyPressed { get; set; }

    /// <summary>Whether a point in the world lies in the hit area and no <see cref="Mask"/> hides it.</summary>
    public bool HitTest(Vector2 point)
    {
        if (HitArea is not { } area || !ContainsPoint(area, point)) return false;
        for (var n = Parent; n != null; n = n.Parent)
            if (n is Mask m && !n.ContainsPoint(new(m.Width, m.Height), point)) return false;
        return true;
    }
    bool ContainsPoint(Rectangle area, Vector2 point) =>
        Matrix3x2.Invert(GetWorldMatrix(), out var toLocal) && area.Contains(Vector2.Transform(point, toLocal));

    public override string ToString() => Name == "" ? GetType().Name : $"{GetType().Name} \"{Name}\"";
}

public readonly record struct Rectangle(float Width, float Height, float CentreX = 0, float CentreY = 0)
{
    public bool Contains(Vector2 point) => MathF.Abs(point.X - CentreX) <= Width / 2 && MathF.Abs(point.Y - CentreY) <= Height / 2;
}

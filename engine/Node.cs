using System.Numerics;

namespace VellowMere.Engine;

/// <summary>The layers of the picture, from back to front.</summary>
public enum Layer { Background, Default, Blocks, Foreground, Windows }

/// <summary>Anything that stands in the world. Place, turn and size are relative to the parent.</summary>
public class Node
{
    protected readonly World World = World.Current;
    Vector3 position, previousPosition;
    Vector2 scale = Vector2.One, previousScale = Vector2.One;
    float rotation, previousRotation;
    long lastChangedStep = long.MinValue / 2, lastJumpStep;
    bool hasEnteredTree;

    public Node() => (Children, lastJumpStep) = (new(this), World.StepCount);

    public string Name { get; init; } = "";
    public Node? Parent { get; private set; }
    public NodeList Children { get; }
    public bool IsAlive { get; private set; } = true;

    // ---- life

    /// <summary>Runs inside the call that makes the object, when all below it exists too.</summary>
    protected virtual void OnCreated() { }
    /// <summary>Runs at the end of the round, before anything is drawn or moves again.</summary>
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

    /// <summary>At once: this and all below it leave every look-up, and their routines are over. Writing to them is harmless.</summary>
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

    /// <summary>Goes on once a step, frame or second as the routine says, and ends with this object.</summary>
    public Coroutine Start(IEnumerator<Wait> steps) => World.Start(this, steps);

    /// <summary>Starts a routine in place of the one before, which may still run: `Restart(ref glow, Glow())`.</summary>
    public Coroutine Restart(ref Coroutine? running, IEnumerator<Wait> steps)
    {
        running?.Stop();
        return running = Start(steps);
    }

    /// <summary>Whatever runs on it and on all below it is over, and leaves things as they are.</summary>
    public void StopCoroutines() => World.StopCoroutines(this);

    /// <summary>At once and after each such wait, as long as this object lives: `Every(Step, () => hand.Turn++);`</summary>
    public Coroutine RepeatEvery(Wait wait, Action act) => Start(RepeatForever(wait, act));
    static IEnumerator<Wait> RepeatForever(Wait wait, Action act)
    {
        while (true)
        {
            act();
            yield return wait;
        }
    }

    public void DestroyAfter(double seconds) => Start(WaitAndDestroy(seconds));
    IEnumerator<Wait> WaitAndDestroy(double seconds) { yield return Wait.Seconds(seconds); Destroy(); }

    // ---- tree

    /// <summary>In front of the others; it leaves the parent that it had.</summary>
    public T Add<T>(T child) where T : Node
    {
        if (!child.IsAlive) return child;
        child.Parent?.Children.Remove(child);
        child.Parent = this;
        child.lastJumpStep = World.StepCount;
        Children.Append(child);
        if (!IsAlive) child.MarkDestroyed();
        else if (hasEnteredTree) child.EnterTree();
        return child;
    }

    /// <summary>The last one in front.</summary>
    public void AddAll(params ReadOnlySpan<Node> children)
    {
        foreach (var child in children) Add(child);
    }

    /// <summary>The first of its kind here or below.</summary>
    public T? Find<T>() where T : Node
    {
        if (this is T me) return me;
        foreach (var c in Children.Span)
            if (c.Find<T>() is { } found) return found;
        return null;
    }

    /// <summary>All of a kind here and below, from back to front.</summary>
    public IEnumerable<T> FindAll<T>() where T : Node
    {
        if (this is T me) yield return me;
        foreach (var c in Children)
            foreach (var found in c.FindAll<T>()) yield return found;
    }

    /// <summary>The nearest of a kind that it stands in.</summary>
    public T? FindAncestor<T>() where T : Node
    {
        var above = Parent;
        while (above is not (null or T)) above = above.Parent;
        return above as T;
    }

    /// <summary>Changes the parent and keeps the look on screen; under a parent without size, the relative values.</summary>
    public void Reparent(Node parent)
    {
        var (at, was, size) = (WorldPosition, WorldRotation, WorldScale);
        parent.Add(this);
        var under = parent.WorldScale;
        if (under.X != 0 && under.Y != 0)
        {
            Rotation = was - parent.WorldRotation;
            Scale = size / under;
            WorldPosition = at;
        }
    }

    // ---- drawing order and visibility: by layer, order and z; of equals, what was added later is in front

    /// <summary>Null: the parent's.</summary>
    public Layer? Layer { get; set; }
    /// <summary>Added to the parent's order, so a whole box is raised by one number.</summary>
    public int DrawOrder { get; set; }
    /// <summary>Neither drawn nor pressed, with all below it.</summary>
    public bool IsHidden { get; set; }

    public Layer WorldLayer => Layer ?? Parent?.WorldLayer ?? Engine.Layer.Default;
    public int WorldDrawOrder => DrawOrder + (Parent?.WorldDrawOrder ?? 0);

    // ---- places

    /// <summary>Smaller z is nearer.</summary>
    public Vector3 Position { get => position; set { SavePreviousTransform(); position = value; } }
    public Vector2 Scale { get => scale; set { SavePreviousTransform(); scale = value; } }
    /// <summary>In degrees, counter-clockwise.</summary>
    public float Rotation { get => rotation; set { SavePreviousTransform(); rotation = value; } }

    public float X { get => position.X; set => Position = position with { X = value }; }
    public float Y { get => position.Y; set => Position = position with { Y = value }; }
    public float UniformScale { set => Scale = new(value); }

    /// <summary>Bends what is drawn, with all below it, in its own units. Its place, size and area know nothing of that.</summary>
    public Matrix3x2 RenderTransform { get; set { SavePreviousTransform(); field = value; } } = Matrix3x2.Identity;

    void SavePreviousTransform()
    {
        if (!World.IsInStep) lastJumpStep = World.StepCount;                // what input and menus move stands where it is at once
        if (lastChangedStep == World.StepCount) return;
        lastChangedStep = World.StepCount;
        (previousPosition, previousScale, previousRotation) = (position, scale, rotation);
    }

    public Vector3 WorldPosition
    {
        get => Parent == null ? position : new(Vector2.Transform(new(position.X, position.Y), Parent.Matrix()), position.Z + Parent.WorldPosition.Z);
        set
        {
            if (Parent == null) { Position = value; return; }
            if (!Matrix3x2.Invert(Parent.Matrix(), out var back)) return;        // nothing can be placed under a parent of no size
            Position = new(Vector2.Transform(new(value.X, value.Y), back), value.Z - Parent.WorldPosition.Z);
        }
    }
    /// <summary>0 to 360.</summary>
    public float WorldRotation => ((rotation + (Parent?.WorldRotation ?? 0)) % 360 + 360) % 360;
    public Vector2 WorldScale => scale * (Parent?.WorldScale ?? Vector2.One);

    /// <summary>Moves along the object's own axes: turned, not scaled.</summary>
    public void MoveLocal(float dx, float dy)
    {
        var by = Vector2.Transform(new(dx, dy), Matrix3x2.CreateRotation(WorldRotation * MathF.PI / 180));
        WorldPosition += new Vector3(by, 0);
    }

    public Matrix3x2 Matrix() => Parent == null ? Matrix(position, scale, rotation) : Matrix(position, scale, rotation) * Parent.Matrix();

    /// <summary>Where the painter shows it: between the last two steps, unless it jumped.</summary>
    public Matrix3x2 GetInterpolatedWorldMatrix() => Parent == null ? GetInterpolatedLocalMatrix() : GetInterpolatedLocalMatrix() * Parent.GetInterpolatedWorldMatrix();

    internal Matrix3x2 GetInterpolatedLocalMatrix() => RenderTransform.IsIdentity ? InterpolateTransform() : RenderTransform * InterpolateTransform();

    Matrix3x2 InterpolateTransform()
    {
        var stands = lastChangedStep != World.StepCount || lastJumpStep == World.StepCount
            || MathF.Abs(position.X - previousPosition.X) + MathF.Abs(position.Y - previousPosition.Y) > 2
            || scale.X == 0 != (previousScale.X == 0) || scale.Y == 0 != (previousScale.Y == 0);
        if (stands) return Matrix(position, scale, rotation);
        var part = World.InterpolationFactor;
        return Matrix(Vector3.Lerp(previousPosition, position, part), Vector2.Lerp(previousScale, scale, part), previousRotation + WrapAngle(rotation - previousRotation) * part);
    }

    /// <summary>Neither moved, turned nor sized for some steps.</summary>
    internal bool IsStill => World.StepCount - lastChangedStep > 3;

    static float WrapAngle(float degrees) => degrees - 360 * MathF.Round(degrees / 360);

    static Matrix3x2 Matrix(Vector3 place, Vector2 scale, float turn)
    {
        var m = Matrix3x2.CreateScale(scale);
        if (turn != 0) m *= Matrix3x2.CreateRotation(turn * MathF.PI / 180);
        m.Translation = new(place.X, place.Y);
        return m;
    }

    // ---- pointer and keys

    /// <summary>The rectangle, in own units, that takes a press.</summary>
    public Rectangle? HitArea { get; set; }
    public Action? Pressed { get; set; }
    /// <summary>Comes to the area where the press began, wherever the pointer is now.</summary>
    public Action? Released { get; set; }
    /// <summary>The mouse's wheel was turned where a press would meet this.</summary>
    public Action<float>? Scrolled { get; set; }
    /// <summary>Offered each key that goes down, the frontmost object first; true takes it.</summary>
    public Func<Key, bool>? KeyPressed { get; set; }

    /// <summary>Whether its area is under a place, and not clipped away there.</summary>
    public bool HitTest(Vector2 at)
    {
        if (HitArea is not { } area || !ContainsPoint(area, at)) return false;
        for (var n = Parent; n != null; n = n.Parent)
            if (n is Mask m && !n.ContainsPoint(new(m.Width, m.Height), at)) return false;
        return true;
    }
    bool ContainsPoint(Rectangle box, Vector2 at) => Matrix3x2.Invert(Matrix(), out var back) && box.Contains(Vector2.Transform(at, back));

    public override string ToString() => Name == "" ? GetType().Name : $"{GetType().Name} \"{Name}\"";
}

/// <summary>A rectangle by its size and its middle.</summary>
public readonly record struct Rectangle(float Width, float Height, float CentreX = 0, float CentreY = 0)
{
    public bool Contains(Vector2 p) => MathF.Abs(p.X - CentreX) <= Width / 2 && MathF.Abs(p.Y - CentreY) <= Height / 2;
}

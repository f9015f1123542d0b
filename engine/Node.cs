using System.Numerics;

namespace VellowMere.Engine;

/// <summary>The layers of the picture, from back to front.</summary>
public enum Layer { Background, Default, Blocks, Foreground, Windows }

/// <summary>Anything that stands in the world. Place, turn and size are relative to the parent.</summary>
public class Node
{
    protected readonly World World = World.Current;
    Vector3 place, placeBefore;
    Vector2 scale = Vector2.One, scaleBefore = Vector2.One;
    float turn, turnBefore;
    long changed = long.MinValue / 2, jumped;
    bool entered;

    public Node() => (Children, jumped) = (new(this), World.Steps);

    public string Name { get; init; } = "";
    public Node? Parent { get; private set; }
    public NodeList Children { get; }
    public bool Alive { get; private set; } = true;

    // ---- life

    /// <summary>Runs inside the call that makes the object, when all below it exists too.</summary>
    protected virtual void Created() { }
    /// <summary>Runs at the end of the round, before anything is drawn or moves again.</summary>
    protected virtual void Begin() { }
    internal void BeginNow() => Begin();

    internal void Enter()
    {
        if (entered || !Alive) return;
        entered = true;
        World.Safely(this, static n => n.Created());
        World.Born(this);
        foreach (var c in Children) c.Enter();
    }

    /// <summary>At once: this and all below it leave every look-up, and their routines are over. Writing to them is harmless.</summary>
    public void Destroy()
    {
        if (!Alive) return;
        Parent?.Children.Drop(this);
        if (Parent == null) World.Gone(this);
        MarkGone();
    }
    void MarkGone()
    {
        Alive = false;
        foreach (var c in Children.Now) c.MarkGone();
    }

    /// <summary>Goes on once a step, frame or second as the routine says, and ends with this object.</summary>
    public Routine Start(IEnumerator<Wait> steps) => World.Start(this, steps);

    /// <summary>Starts a routine in place of the one before, which may still run: `Restart(ref glow, Glow())`.</summary>
    public Routine Restart(ref Routine? running, IEnumerator<Wait> steps)
    {
        running?.Stop();
        return running = Start(steps);
    }

    /// <summary>Whatever runs on it and on all below it is over, and leaves things as they are.</summary>
    public void Freeze() => World.Freeze(this);

    /// <summary>At once and after each such wait, as long as this object lives: `Every(Step, () => hand.Turn++);`</summary>
    public Routine Every(Wait wait, Action act) => Start(Again(wait, act));
    static IEnumerator<Wait> Again(Wait wait, Action act)
    {
        while (true)
        {
            act();
            yield return wait;
        }
    }

    public void DestroyAfter(double seconds) => Start(GoAfter(seconds));
    IEnumerator<Wait> GoAfter(double seconds) { yield return Wait.Seconds(seconds); Destroy(); }

    // ---- tree

    /// <summary>In front of the others; it leaves the parent that it had.</summary>
    public T Add<T>(T child) where T : Node
    {
        if (!child.Alive) return child;
        child.Parent?.Children.Drop(child);
        child.Parent = this;
        child.jumped = World.Steps;
        Children.Take(child);
        if (!Alive) child.MarkGone();
        else if (entered) child.Enter();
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
        foreach (var c in Children.Now)
            if (c.Find<T>() is { } found) return found;
        return null;
    }

    /// <summary>All of a kind here and below, from back to front.</summary>
    public IEnumerable<T> All<T>() where T : Node
    {
        if (this is T me) yield return me;
        foreach (var c in Children)
            foreach (var found in c.All<T>()) yield return found;
    }

    /// <summary>The nearest of a kind that it stands in.</summary>
    public T? Above<T>() where T : Node
    {
        var above = Parent;
        while (above is not (null or T)) above = above.Parent;
        return above as T;
    }

    /// <summary>Changes the parent and keeps the look on screen; under a parent without size, the relative values.</summary>
    public void MoveUnder(Node parent)
    {
        var (at, was, size) = (WorldPlace, WorldTurn, WorldScale);
        parent.Add(this);
        var under = parent.WorldScale;
        if (under.X != 0 && under.Y != 0)
        {
            Turn = was - parent.WorldTurn;
            Scale = size / under;
            WorldPlace = at;
        }
    }

    // ---- drawing order and visibility: by layer, order and z; of equals, what was added later is in front

    /// <summary>Null: the parent's.</summary>
    public Layer? Layer { get; set; }
    /// <summary>Added to the parent's order, so a whole box is raised by one number.</summary>
    public int Order { get; set; }
    /// <summary>Neither drawn nor pressed, with all below it.</summary>
    public bool Hidden { get; set; }

    public Layer WorldLayer => Layer ?? Parent?.WorldLayer ?? Engine.Layer.Default;
    public int WorldOrder => Order + (Parent?.WorldOrder ?? 0);

    // ---- places

    /// <summary>Smaller z is nearer.</summary>
    public Vector3 Place { get => place; set { Remember(); place = value; } }
    public Vector2 Scale { get => scale; set { Remember(); scale = value; } }
    /// <summary>In degrees, counter-clockwise.</summary>
    public float Turn { get => turn; set { Remember(); turn = value; } }

    public float X { get => place.X; set => Place = place with { X = value }; }
    public float Y { get => place.Y; set => Place = place with { Y = value }; }
    public float Size { set => Scale = new(value); }

    /// <summary>Bends what is drawn, with all below it, in its own units. Its place, size and area know nothing of that.</summary>
    public Matrix3x2 Bend { get; set { Remember(); field = value; } } = Matrix3x2.Identity;

    void Remember()
    {
        if (!World.InStep) jumped = World.Steps;                // what input and menus move stands where it is at once
        if (changed == World.Steps) return;
        changed = World.Steps;
        (placeBefore, scaleBefore, turnBefore) = (place, scale, turn);
    }

    public Vector3 WorldPlace
    {
        get => Parent == null ? place : new(Vector2.Transform(new(place.X, place.Y), Parent.Matrix()), place.Z + Parent.WorldPlace.Z);
        set
        {
            if (Parent == null) { Place = value; return; }
            if (!Matrix3x2.Invert(Parent.Matrix(), out var back)) return;        // nothing can be placed under a parent of no size
            Place = new(Vector2.Transform(new(value.X, value.Y), back), value.Z - Parent.WorldPlace.Z);
        }
    }
    /// <summary>0 to 360.</summary>
    public float WorldTurn => ((turn + (Parent?.WorldTurn ?? 0)) % 360 + 360) % 360;
    public Vector2 WorldScale => scale * (Parent?.WorldScale ?? Vector2.One);

    /// <summary>Moves along the object's own axes: turned, not scaled.</summary>
    public void MoveOwn(float dx, float dy)
    {
        var by = Vector2.Transform(new(dx, dy), Matrix3x2.CreateRotation(WorldTurn * MathF.PI / 180));
        WorldPlace += new Vector3(by, 0);
    }

    public Matrix3x2 Matrix() => Parent == null ? Matrix(place, scale, turn) : Matrix(place, scale, turn) * Parent.Matrix();

    /// <summary>Where the painter shows it: between the last two steps, unless it jumped.</summary>
    public Matrix3x2 DrawnMatrix() => Parent == null ? DrawnOwn() : DrawnOwn() * Parent.DrawnMatrix();

    internal Matrix3x2 DrawnOwn() => Bend.IsIdentity ? DrawnUnbent() : Bend * DrawnUnbent();

    Matrix3x2 DrawnUnbent()
    {
        var stands = changed != World.Steps || jumped == World.Steps
            || MathF.Abs(place.X - placeBefore.X) + MathF.Abs(place.Y - placeBefore.Y) > 2
            || scale.X == 0 != (scaleBefore.X == 0) || scale.Y == 0 != (scaleBefore.Y == 0);
        if (stands) return Matrix(place, scale, turn);
        var part = World.Blend;
        return Matrix(Vector3.Lerp(placeBefore, place, part), Vector2.Lerp(scaleBefore, scale, part), turnBefore + ShortWay(turn - turnBefore) * part);
    }

    /// <summary>Neither moved, turned nor sized for some steps.</summary>
    internal bool Rests => World.Steps - changed > 3;

    static float ShortWay(float degrees) => degrees - 360 * MathF.Round(degrees / 360);

    static Matrix3x2 Matrix(Vector3 place, Vector2 scale, float turn)
    {
        var m = Matrix3x2.CreateScale(scale);
        if (turn != 0) m *= Matrix3x2.CreateRotation(turn * MathF.PI / 180);
        m.Translation = new(place.X, place.Y);
        return m;
    }

    // ---- pointer and keys

    /// <summary>The rectangle, in own units, that takes a press.</summary>
    public Box? Area { get; set; }
    public Action? Pressed { get; set; }
    /// <summary>Comes to the area where the press began, wherever the pointer is now.</summary>
    public Action? Released { get; set; }
    /// <summary>The mouse's wheel was turned where a press would meet this.</summary>
    public Action<float>? Wheeled { get; set; }
    /// <summary>Offered each key that goes down, the frontmost object first; true takes it.</summary>
    public Func<Key, bool>? KeyPressed { get; set; }

    /// <summary>Whether its area is under a place, and not clipped away there.</summary>
    public bool Covers(Vector2 at)
    {
        if (Area is not { } area || !Within(area, at)) return false;
        for (var n = Parent; n != null; n = n.Parent)
            if (n is Mask m && !n.Within(new(m.Width, m.Height), at)) return false;
        return true;
    }
    bool Within(Box box, Vector2 at) => Matrix3x2.Invert(Matrix(), out var back) && box.Contains(Vector2.Transform(at, back));

    public override string ToString() => Name == "" ? GetType().Name : $"{GetType().Name} \"{Name}\"";
}

/// <summary>A rectangle by its size and its middle.</summary>
public readonly record struct Box(float Width, float Height, float X = 0, float Y = 0)
{
    public bool Contains(Vector2 p) => MathF.Abs(p.X - X) <= Width / 2 && MathF.Abs(p.Y - Y) <= Height / 2;
}

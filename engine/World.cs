namespace VellowMere.Engine;

/// <summary>The stage: scenes, time and step routines. One call, Advance, plays one frame and is the only thing that moves time.</summary>
public sealed class World
{
    public const double StepTime = 0.02;
    const int MostSteps = 5;

    [ThreadStatic] static World? current;
    /// <summary>The world that this thread plays.</summary>
    public static World Current => current ?? throw new InvalidOperationException("Make a World before anything that stands in it.");

    readonly List<Routine> routines = [];
    readonly List<Node> scenes = [];
    Queue<Node> fresh = new();
    double rest;
    Action<Node>? change;

    public World(int seed = 0)
    {
        current = this;
        Random = new Random(seed);
        Always = new Node { Name = "always" };
        Camera = new Node { Name = "camera" };
        scenes.Add(Always);
        Always.Enter();
        Always.Add(Camera);
        Pointer = new Pointer(this);
    }

    public Random Random { get; }
    public IAudio Audio { get; set; } = new Silence();
    public ITextMeasure Text { get; set; } = new RoughMeasure();

    // ---- time

    public long Steps { get; private set; }
    public long Frames { get; private set; }
    internal long Round { get; private set; } = 1;
    internal bool InStep { get; private set; }
    /// <summary>Game time in seconds; stands still while paused or at scale 0.</summary>
    public double Time => Steps * StepTime;
    public double RealTime { get; private set; }
    internal double FrameTime { get; private set; }
    public double TimeScale { get; set; } = 1;
    /// <summary>Beside the time scale, so that an open menu does not undo slow motion.</summary>
    public bool Paused { get; set; }
    internal bool StandsStill => Paused || TimeScale <= 0;
    /// <summary>How far the picture is between the last two steps, 0 to 1.</summary>
    public float Blend => (float)(rest / StepTime);

    // ---- scenes

    /// <summary>The scene that is always there.</summary>
    public Node Always { get; }
    /// <summary>The scene loaded last; objects without a parent belong to it.</summary>
    public Node Active => scenes[^1];
    public IReadOnlyList<Node> Scenes => scenes;
    /// <summary>Moves the whole picture; rests at (0, 0).</summary>
    public Node Camera { get; }
    public Pointer Pointer { get; }

    /// <summary>Builds a scene: all its objects exist before the first Created, all have run it before the first Begin.</summary>
    public T Load<T>(T scene) where T : Node
    {
        scenes.Add(scene);
        var others = fresh;                                     // their makers have not done with them yet
        fresh = new();
        scene.Enter();
        BeginFresh();
        fresh = others;
        return scene;
    }

    /// <summary>To the scene loaded last.</summary>
    public T Add<T>(T node) where T : Node => Active.Add(node);

    /// <summary>The one object of a kind, wherever it stands.</summary>
    public T? Find<T>() where T : Node
    {
        for (var i = scenes.Count - 1; i >= 0; i--)
            if (scenes[i].Find<T>() is { } found) return found;
        return null;
    }

    /// <summary>The only way to leave what is being played: carried out when nothing is in the middle of a step. The first to ask in a round counts.</summary>
    public void Change(Action to) => change ??= _ => to();

    internal void Born(Node n) => fresh.Enqueue(n);
    internal void Gone(Node scene) => scenes.Remove(scene);

    // ---- routines

    public Routine Start(Node host, IEnumerator<Wait> steps)
    {
        var r = new Routine(this, host, steps);
        if (!r.Running) return r;
        routines.Add(r);
        r.GoOn();
        return r;
    }

    internal void Freeze(Node n)
    {
        foreach (var r in routines.FindAll(r => r.RunsOn(n))) r.Stop();
    }

    public int RunningRoutines => routines.Count(r => r.Running);

    // ---- errors

    public List<string> Errors { get; } = [];
    public event Action<string>? Reported;

    /// <summary>Something that should not have happened goes into the log, and the game goes on.</summary>
    public void Report(string where, Exception? e = null)
    {
        var line = e == null ? where : $"Error in {where}: {e}";
        lock (Errors) Errors.Add(line);
        Reported?.Invoke(line);
    }

    internal void Safely<T>(T on, Action<T> action) where T : Node
    {
        try { action(on); }
        catch (Exception e) { Report(on.ToString(), e); }
    }

    // ---- one frame

    readonly Queue<Action<Node>> atEnd = new();
    bool inFrame;

    /// <summary>Done when the frame that is being played is over; at once between two frames.</summary>
    public void AtEndOfFrame(Action what)
    {
        if (inFrame) atEnd.Enqueue(_ => what());
        else what();
    }

    /// <summary>The input counts first, then as many steps as these seconds have room for.</summary>
    public void Advance(double seconds, Input input = default)
    {
        current = this;
        inFrame = true;
        Frames++;
        RealTime += FrameTime = seconds;
        Pointer.Take(input);
        Settle();
        if (!StandsStill)
        {
            rest = Math.Min(rest + seconds * TimeScale, MostSteps * StepTime);
            while (rest >= StepTime - 1e-9 && !StandsStill)
            {
                rest = Math.Max(0, rest - StepTime);
                Steps++;
                InStep = true;
                PlayRound();
                InStep = false;
            }
            rest = Math.Min(rest, StepTime);                    // a step that stops time stops the rest of the frame too
        }
        PlayRound();
        CloseEnded();
        inFrame = false;
        while (atEnd.TryDequeue(out var what)) Safely(Always, what);
    }

    /// <summary>However a routine ended, its `finally` blocks run before the next scene begins and before the next picture. They may end others.</summary>
    void CloseEnded()
    {
        while (routines.Exists(static r => !r.Running))
        {
            var ended = routines.FindAll(static r => !r.Running);
            routines.RemoveAll(static r => !r.Running);
            ended.ForEach(static r => r.Close());
        }
    }

    /// <summary>All that is due goes on, in the order of its start.</summary>
    void PlayRound()
    {
        for (var i = 0; i < routines.Count; i++)
            if (routines[i].IsDue()) routines[i].GoOn();
        Settle();
    }

    /// <summary>What follows at once: a change of scene, whatever is new begins, and whoever waited for what is over goes on, until nothing is left.</summary>
    void Settle()
    {
        for (var again = true; again;)
        {
            again = false;
            if (change is { } to)
            {
                change = null;
                Safely(Always, to);
                CloseEnded();
                again = true;
            }
            BeginFresh();
            for (var i = 0; i < routines.Count; i++)
                if (routines[i].IsReleased) { routines[i].GoOn(); again = true; }
        }
        Round++;
    }

    void BeginFresh()
    {
        while (fresh.TryDequeue(out var n))
            if (n.Alive) Safely(n, static n => n.BeginNow());
    }
}

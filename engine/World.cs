namespace VellowMere.Engine;

/// <summary>The stage: scenes, time and step routines. One call, Advance, plays one frame and is the only thing that moves time.</summary>
public sealed class World
{
    public const double StepTime = 0.02;
    const int MaxStepsPerFrame = 5;

    [ThreadStatic] static World? current;
    /// <summary>The world that this thread plays.</summary>
    public static World Current => current ?? throw new InvalidOperationException("Make a World before anything that stands in it.");

    readonly List<Coroutine> coroutines = [];
    readonly List<Node> scenes = [];
    Queue<Node> newNodes = new();
    double accumulatedTime;
    Action<Node>? pendingSceneChange;

    public World(int seed = 0)
    {
        current = this;
        Random = new Random(seed);
        PersistentScene = new Node { Name = "always" };
        Camera = new Node { Name = "camera" };
        scenes.Add(PersistentScene);
        PersistentScene.EnterTree();
        PersistentScene.Add(Camera);
        Input = new InputManager(this);
    }

    public Random Random { get; }
    public IAudio Audio { get; set; } = new SilentAudio();
    public ITextMeasurer TextMeasurer { get; set; } = new ApproximateTextMeasurer();

    // ---- time

    public long StepCount { get; private set; }
    public long FrameCount { get; private set; }
    internal long Round { get; private set; } = 1;
    internal bool IsInStep { get; private set; }
    /// <summary>Game time in seconds; stands still while paused or at scale 0.</summary>
    public double Time => StepCount * StepTime;
    public double RealTime { get; private set; }
    internal double FrameTime { get; private set; }
    public double TimeScale { get; set; } = 1;
    /// <summary>Beside the time scale, so that an open menu does not undo slow motion.</summary>
    public bool IsPaused { get; set; }
    internal bool IsTimeStopped => IsPaused || TimeScale <= 0;
    /// <summary>How far the picture is between the last two steps, 0 to 1.</summary>
    public float InterpolationFactor => (float)(accumulatedTime / StepTime);

    // ---- scenes

    /// <summary>The scene that is always there.</summary>
    public Node PersistentScene { get; }
    /// <summary>The scene loaded last; objects without a parent belong to it.</summary>
    public Node ActiveScene => scenes[^1];
    public IReadOnlyList<Node> Scenes => scenes;
    /// <summary>Moves the whole picture; rests at (0, 0).</summary>
    public Node Camera { get; }
    public InputManager Input { get; }

    /// <summary>Builds a scene: all its objects exist before the first Created, all have run it before the first Begin.</summary>
    public T LoadScene<T>(T scene) where T : Node
    {
        scenes.Add(scene);
        var others = newNodes;                                     // their makers have not done with them yet
        newNodes = new();
        scene.EnterTree();
        CallPendingOnReady();
        newNodes = others;
        return scene;
    }

    /// <summary>To the scene loaded last.</summary>
    public T Add<T>(T node) where T : Node => ActiveScene.Add(node);

    /// <summary>The one object of a kind, wherever it stands.</summary>
    public T? Find<T>() where T : Node
    {
        for (var i = scenes.Count - 1; i >= 0; i--)
            if (scenes[i].Find<T>() is { } found) return found;
        return null;
    }

    /// <summary>The only way to leave what is being played: carried out when nothing is in the middle of a step. The first to ask in a round counts.</summary>
    public void ChangeScene(Action to) => pendingSceneChange ??= _ => to();

    internal void EnqueueOnReady(Node n) => newNodes.Enqueue(n);
    internal void RemoveScene(Node scene) => scenes.Remove(scene);

    // ---- routines

    public Coroutine Start(Node host, IEnumerator<Wait> steps)
    {
        var r = new Coroutine(this, host, steps);
        if (!r.IsRunning) return r;
        coroutines.Add(r);
        r.Resume();
        return r;
    }

    internal void StopCoroutines(Node n)
    {
        foreach (var r in coroutines.FindAll(r => r.RunsWithin(n))) r.Stop();
    }

    public int RunningCoroutineCount => coroutines.Count(r => r.IsRunning);

    // ---- errors

    public List<string> Errors { get; } = [];
    public event Action<string>? ErrorReported;

    /// <summary>Something that should not have happened goes into the log, and the game goes on.</summary>
    public void ReportError(string where, Exception? e = null)
    {
        var line = e == null ? where : $"Error in {where}: {e}";
        lock (Errors) Errors.Add(line);
        ErrorReported?.Invoke(line);
    }

    internal void RunSafely<T>(T on, Action<T> action) where T : Node
    {
        try { action(on); }
        catch (Exception e) { ReportError(on.ToString(), e); }
    }

    // ---- one frame

    readonly Queue<Action<Node>> endOfFrameActions = new();
    bool isInFrame;

    /// <summary>Done when the frame that is being played is over; at once between two frames.</summary>
    public void RunAtEndOfFrame(Action what)
    {
        if (isInFrame) endOfFrameActions.Enqueue(_ => what());
        else what();
    }

    /// <summary>The input counts first, then as many steps as these seconds have room for.</summary>
    public void Advance(double seconds, FrameInput input = default)
    {
        current = this;
        isInFrame = true;
        FrameCount++;
        RealTime += FrameTime = seconds;
        Input.Process(input);
        ProcessPendingWork();
        if (!IsTimeStopped)
        {
            accumulatedTime = Math.Min(accumulatedTime + seconds * TimeScale, MaxStepsPerFrame * StepTime);
            while (accumulatedTime >= StepTime - 1e-9 && !IsTimeStopped)
            {
                accumulatedTime = Math.Max(0, accumulatedTime - StepTime);
                StepCount++;
                IsInStep = true;
                ResumeDueCoroutines();
                IsInStep = false;
            }
            accumulatedTime = Math.Min(accumulatedTime, StepTime);                    // a step that stops time stops the rest of the frame too
        }
        ResumeDueCoroutines();
        DisposeEndedCoroutines();
        isInFrame = false;
        while (endOfFrameActions.TryDequeue(out var what)) RunSafely(PersistentScene, what);
    }

    /// <summary>However a routine ended, its `finally` blocks run before the next scene begins and before the next picture. They may end others.</summary>
    void DisposeEndedCoroutines()
    {
        while (coroutines.Exists(static r => !r.IsRunning))
        {
            var ended = coroutines.FindAll(static r => !r.IsRunning);
            coroutines.RemoveAll(static r => !r.IsRunning);
            ended.ForEach(static r => r.DisposeIterator());
        }
    }

    /// <summary>All that is due goes on, in the order of its start.</summary>
    void ResumeDueCoroutines()
    {
        for (var i = 0; i < coroutines.Count; i++)
            if (coroutines[i].IsDue()) coroutines[i].Resume();
        ProcessPendingWork();
    }

    /// <summary>What follows at once: a change of scene, whatever is new begins, and whoever waited for what is over goes on, until nothing is left.</summary>
    void ProcessPendingWork()
    {
        for (var again = true; again;)
        {
            again = false;
            if (pendingSceneChange is { } to)
            {
                pendingSceneChange = null;
                RunSafely(PersistentScene, to);
                DisposeEndedCoroutines();
                again = true;
            }
            CallPendingOnReady();
            for (var i = 0; i < coroutines.Count; i++)
                if (coroutines[i].IsAwaitedCoroutineDone) { coroutines[i].Resume(); again = true; }
        }
        Round++;
    }

    void CallPendingOnReady()
    {
        while (newNodes.TryDequeue(out var n))
            if (n.IsAlive) RunSafely(n, static n => n.CallOnReady());
    }
}

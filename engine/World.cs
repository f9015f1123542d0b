namespace VellowMere.Engine;

/// <summary>The game world: scenes, clock and coroutines. Time passes only in <see cref="Advance"/>.</summary>
public sealed class World
{
    /// <summary>Seconds per fixed step.</summary>
    public const double StepTime = 0.02;
    /// <summary>After a longer frame, game time falls behind real time.</summary>
    const int MaxStepsPerFrame = 5;

    [ThreadStatic] static World? current;
    /// <summary>The world that this thread created or advanced last.</summary>
    public static World Current => current ?? throw new InvalidOperationException("Create a World before its nodes.");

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
    /// <summary>Number of the current pass over the coroutines, in which each resumes at most once.</summary>
    internal long CoroutinePass { get; private set; } = 1;
    /// <summary>Whether a fixed step is running. False during input.</summary>
    internal bool IsInStep { get; private set; }
    /// <summary>Game time in seconds. Stops during a pause.</summary>
    public double Time => StepCount * StepTime;
    /// <summary>Real time in seconds. Continues during a pause.</summary>
    public double RealTime { get; private set; }
    internal double FrameTime { get; private set; }
    /// <summary>Speed of game time: 1 is normal, 0 stops it.</summary>
    public double TimeScale { get; set; } = 1;
    /// <summary>Whether a pause stops game time. <see cref="TimeScale"/> keeps its value.</summary>
    public bool IsPaused { get; set; }
    internal bool IsTimeStopped => IsPaused || TimeScale <= 0;
    /// <summary>Where the drawn frame lies between the previous fixed step (0) and the latest (1).</summary>
    public float InterpolationFactor => (float)(accumulatedTime / StepTime);

    // ---- scenes

    /// <summary>Scene for everything that survives scene changes.</summary>
    public Node PersistentScene { get; }
    /// <summary>The scene loaded last.</summary>
    public Node ActiveScene => scenes[^1];
    public IReadOnlyList<Node> Scenes => scenes;
    /// <summary>Moves, rotates or zooms the view. Its neutral position is (0, 0).</summary>
    public Node Camera { get; }
    public InputManager Input { get; }

    /// <summary>Adds a scene in front of the others, and immediately runs <see cref="Node.OnReady"/> of its nodes.</summary>
    public T LoadScene<T>(T scene) where T : Node
    {
        scenes.Add(scene);
        var outerNodes = newNodes;                              // whoever created these nodes may still be setting them up
        newNodes = new();
        scene.EnterTree();
        CallPendingOnReady();
        newNodes = outerNodes;
        return scene;
    }

    /// <summary>Adds a node to the active scene.</summary>
    public T Add<T>(T node) where T : Node => ActiveScene.Add(node);

    /// <summary>Finds a node by its type, in the latest scene first.</summary>
    public T? Find<T>() where T : Node
    {
        for (var i = scenes.Count - 1; i >= 0; i--)
            if (scenes[i].Find<T>() is { } found) return found;
        return null;
    }

    /// <summary>Runs `change` when the current input handler or coroutine step has returned. Ignores further requests until then.</summary>
    public void ChangeScene(Action change) => pendingSceneChange ??= _ => change();

    internal void EnqueueOnReady(Node node) => newNodes.Enqueue(node);
    internal void RemoveScene(Node scene) => scenes.Remove(scene);

    // ---- coroutines

    public Coroutine StartCoroutine(Node host, IEnumerator<Wait> steps)
    {
        var coroutine = new Coroutine(this, host, steps);
        if (!coroutine.IsRunning) return coroutine;
        coroutines.Add(coroutine);
        coroutine.Resume();
        return coroutine;
    }

    internal void StopCoroutines(Node node)
    {
        foreach (var r in coroutines.FindAll(r => r.RunsWithin(node))) r.Stop();
    }

    public int RunningCoroutineCount => coroutines.Count(r => r.IsRunning);

    // ---- errors

    public List<string> Errors { get; } = [];
    public event Action<string>? ErrorReported;

    /// <summary>Logs an unexpected error. The game continues.</summary>
    public void ReportError(string message, Exception? exception = null)
    {
        var line = exception == null ? message : $"Error in {message}: {exception}";
        lock (Errors) Errors.Add(line);
        ErrorReported?.Invoke(line);
    }

    /// <summary>Runs an action and reports its exception instead of throwing it.</summary>
    internal void RunSafely<T>(T node, Action<T> action) where T : Node
    {
        try { action(node); }
        catch (Exception e) { ReportError(node.ToString(), e); }
    }

    // ---- one frame

    readonly Queue<Action<Node>> endOfFrameActions = new();
    bool isInFrame;

    /// <summary>Runs an action at the end of the current frame, or immediately between frames.</summary>
    public void RunAtEndOfFrame(Action action)
    {
        if (isInFrame) endOfFrameActions.Enqueue(_ => action());
        else action();
    }

    /// <summary>Plays one frame: processes the input, then runs the fixed steps that fit into these seconds of real time.</summary>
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
            accumulatedTime = Math.Min(accumulatedTime, StepTime); // no catch-up after a step that stopped time
        }
        ResumeDueCoroutines();
        DisposeEndedCoroutines();
        isInFrame = false;
        while (endOfFrameActions.TryDequeue(out var action)) RunSafely(PersistentScene, action);
    }

    /// <summary>Runs the `finally` blocks of ended coroutines, which may end others.</summary>
    void DisposeEndedCoroutines()
    {
        while (coroutines.Exists(static r => !r.IsRunning))
        {
            var ended = coroutines.FindAll(static r => !r.IsRunning);
            coroutines.RemoveAll(static r => !r.IsRunning);
            ended.ForEach(static r => r.DisposeIterator());
        }
    }

    void ResumeDueCoroutines()
    {
        for (var i = 0; i < coroutines.Count; i++)
            if (coroutines[i].IsDue()) coroutines[i].Resume();
        ProcessPendingWork();
    }

    /// <summary>Handles scene changes, new nodes and coroutines whose awaited coroutine has ended.</summary>
    void ProcessPendingWork()
    {
        for (var again = true; again;)
        {
            again = false;
            if (pendingSceneChange is { } change)
            {
                pendingSceneChange = null;
                RunSafely(PersistentScene, change);
                DisposeEndedCoroutines();
                again = true;
            }
            CallPendingOnReady();
            for (var i = 0; i < coroutines.Count; i++)
                if (coroutines[i].IsAwaitedCoroutineDone) { coroutines[i].Resume(); again = true; }
        }
        CoroutinePass++;
    }

    void CallPendingOnReady()
    {
        while (newNodes.TryDequeue(out var n))
            if (n.IsAlive) RunSafely(n, static n => n.CallOnReady());
    }
}

namespace VellowMere;

/// <summary>How to play, before the first battle: a hand does it, and the piece obeys; so do the keys beside it. Whoever tries them himself needs no hand any more.</summary>
abstract class ControlsPage : Page
{
    /// <summary>How far to each side.</summary>
    const float Room = 5;

    /// <summary>Where the hand touches: anywhere will do, so it does so on both sides.</summary>
    protected static readonly Vector2 OnLeft = new(-5, -1.6f), OnRight = new(5, -1.6f);
    protected static readonly Vector2 Home = new(0, 0.82f);

    readonly Vector2 start;
    Coroutine? trying;

    protected ControlsPage(string words, Vector2 piece) : base(words)
    {
        start = piece;
        Piece = NewPiece();
    }

    SamplePiece NewPiece() => Add(new SamplePiece { Position = new(start, 0), DrawOrder = 1 });

    protected SamplePiece Piece { get; private set; }
    protected GuidingHand Hand => field ??= Add(new GuidingHand { DrawOrder = BeforeStage });

    protected KeyCap Cap(Key key, float x, float y) => Add(new KeyCap(key) { Position = new(x, y, 0) });

    /// <summary>All that the hand does ends with it.</summary>
    public sealed override Steps Play() { yield return Hand.Start(Demonstrate()); }
    protected abstract Steps Demonstrate();

    internal override bool Take(Key key)
    {
        if (trying is not { IsRunning: true } && FindAll<KeyCap>().FirstOrDefault(cap => cap.Key == key) is { } cap)
        {
            if (Hand.IsAlive) ResetPose();                          // wherever the hand has left it
            Hand.Destroy();
            trying = Start(Obey(cap));
        }
        return key is Key.Left or Key.Right or Key.Up or Key.Down;
    }

    Steps Obey(KeyCap cap)
    {
        if (cap.Key == Key.Up) yield return Spin(cap);
        else if (cap.Key == Key.Down)
        {
            yield return Drop(cap, near: 1);
            RespawnBlocks();                                            // it can be dropped as soon as it is seen
        }
        else
        {
            cap.Start(cap.Strike(SfxId.Spin));
            Piece.X = Math.Clamp(Piece.X + (cap.Key == Key.Left ? -1 : 1), -Room, Room);
        }
    }

    /// <summary>Hand and piece go the same way.</summary>
    protected Coroutine Slide(float x, KeyCap key)
    {
        key.Start(key.Strike(SfxId.Spin, times: (int)MathF.Abs(x)));
        Hand.Swipe(x, 0);
        return Piece.Start(VisualEffect.StraightMoveElastic(Piece, Piece.WorldPosition + new Vector3(x, 0, 0), 0.1f));
    }

    protected Steps Tap(Vector2 at, KeyCap key)
    {
        yield return Hand.Start(Hand.Tap(at));
        yield return Spin(key);
    }

    Coroutine Spin(KeyCap key)
    {
        key.Start(key.Strike(SfxId.Move, "turn"));
        return Piece.Start(VisualEffect.SpinQuarter(Piece, Piece.Jewels));
    }

    /// <summary>Out of the picture, behind the foot of the stage. Whoever drops it himself need not wait until it has come to rest there.</summary>
    protected Coroutine Drop(KeyCap key, float near = 0.01f)
    {
        key.Start(key.Strike(SfxId.Bump, "land"));
        Hand.Swipe(0, -4);
        return Piece.Start(VisualEffect.StraightMoveElasticLocal(Piece, Piece.Position - new Vector3(0, 15, 0), 0.1f, near));
    }

    /// <summary>A new one, where the first one was.</summary>
    void ResetPose()
    {
        Piece.Destroy();
        Piece = NewPiece();
    }

    protected Coroutine RespawnBlocks()
    {
        ResetPose();
        return Piece.Start(VisualEffect.ChangeAlphaOfWhole(Piece, 0, 1, 0.1f));
    }
}

class MovePage : ControlsPage
{
    readonly KeyCap left, right;

    public MovePage() : base(Texts.FlickLeftOrRight, Home) => (left, right) = (Cap(Key.Left, -6.6f, Home.Y), Cap(Key.Right, 6.6f, Home.Y));

    protected override Steps Demonstrate()
    {
        while (true)
        {
            yield return Hand.Touch(OnRight);
            yield return Slide(-4, left);
            yield return Slide(4, right);
            yield return Hand.Touch(OnLeft);
            yield return Slide(4, right);
            yield return Slide(-4, left);
        }
    }
}

class SpinPage : ControlsPage
{
    readonly KeyCap turn;

    public SpinPage() : base(Texts.TapAnywhereOnThe, Home) => turn = Cap(Key.Up, -2.6f, Home.Y);

    protected override Steps Demonstrate()
    {
        while (true)
        {
            yield return Hand.Start(Tap(OnLeft, turn));
            yield return Hand.Start(Tap(OnRight, turn));
        }
    }
}

class DropPage : ControlsPage
{
    readonly KeyCap drop;

    public DropPage() : base(Texts.FlickDownToDrop, Home) => drop = Cap(Key.Down, 2.6f, Home.Y);

    protected override Steps Demonstrate()
    {
        while (true)
            foreach (var side in (Vector2[])[OnLeft, OnRight])
            {
                yield return Hand.Touch(side);
                yield return Drop(drop);
                Hand.Lift();
                yield return RespawnBlocks();
            }
    }
}

/// <summary>All of it in a row, until the piece lies as it is asked for.</summary>
class PracticePage : ControlsPage
{
    static readonly Vector2 from = new(-5, Home.Y), to = new(5, Home.Y);

    readonly KeyCap turn, right, drop;
    readonly SamplePiece target;

    public PracticePage() : base(Texts.LetSPracticeIt, from)
    {
        target = Add(new SamplePiece("stage-target", turned: 3) { Position = new(to, 0), DrawOrder = 2 });
        (turn, right, drop) = (Cap(Key.Up, -7.6f, Home.Y), Cap(Key.Right, 0, Home.Y), Cap(Key.Down, 7.6f, Home.Y));
    }

    protected override Steps Demonstrate()
    {
        target.Start(VisualEffect.FlashList(target.Jewels, 0.8f, 0.2f));
        while (true)
        {
            yield return Hand.Start(Tap(OnLeft, turn));
            yield return Hand.Start(Tap(OnLeft, turn));
            yield return Seconds(0.5);
            yield return Hand.Touch(OnLeft);
            yield return Slide(10, right);
            yield return Drop(drop);
            Hand.Lift();
            yield return RespawnBlocks();
        }
    }
}

/// <summary>Three jewels like those of the first battle, or the outline of them.</summary>
class SamplePiece : Node
{
    public SamplePiece(string picture = "red-1x1", int turned = 0)
    {
        Add(new Sprite("glow-candle", 9, 9) { DrawOrder = -2 });
        Jewels = [.. PieceShapes.Cells(BlockShape.L2x2, turned).Select(cell => new Sprite(picture, 1, 1) { Position = new(cell % 2 - 0.5f, cell / 2 - 0.5f, 0) })];
        foreach (var jewel in Jewels) Add(jewel);
    }

    public Sprite[] Jewels { get; }
}

/// <summary>An arrow key that sinks in as if it were pressed, and what is heard then.</summary>
class KeyCap(Key key) : Sprite(key == Key.Down ? "key-drop" : $"key-{key}".ToLowerInvariant(), 1.9f, 1.9f)
{
    public Key Key => key;

    double loud = Props.Softly;

    public Steps Strike(SfxId sound, string use = "", int times = 1)
    {
        for (; times > 0; times--)
        {
            SoundManager.PlaySound(sound, use, loud);
            Start(VisualEffect.ChangeScaleElastic(this, 0.8f, 1, 0.25f));
            yield return Seconds(0.12);
        }
        loud *= Page.Softer;
    }
}

namespace VellowMere;

/// <summary>Base class of the pages on controls. A hand demonstrates them until the player presses a key shown.</summary>
abstract class ControlsPage : Page
{
    const float MaxPieceX = 5;

    /// <summary>Where the hand touches the left half of the screen.</summary>
    protected static readonly Vector2 LeftTouch = new(-5, -1.6f);
    /// <summary>Where the hand touches the right half of the screen.</summary>
    protected static readonly Vector2 RightTouch = new(5, -1.6f);
    protected static readonly Vector2 PiecePosition = new(0, 0.82f);

    readonly Vector2 pieceStartPosition;
    Coroutine? playerMoveRoutine;

    protected ControlsPage(string text, Vector2 pieceStartPosition) : base(text)
    {
        this.pieceStartPosition = pieceStartPosition;
        Piece = AddPiece();
    }

    SamplePiece AddPiece() => Add(new SamplePiece { Position = pieceStartPosition, DrawOrder = 1 });

    protected SamplePiece Piece { get; private set; }
    protected GuidingHand Hand => field ??= Add(new GuidingHand { DrawOrder = FrontDrawOrder });

    protected KeyCap AddKeyCap(Key key, float x, float y) => Add(new KeyCap(key) { Position = new(x, y) });

    /// <summary>Ends when the hand is destroyed.</summary>
    public sealed override Steps Play() { yield return Hand.Start(Demonstrate()); }
    protected abstract Steps Demonstrate();

    internal override bool HandleKey(Key key)
    {
        if (playerMoveRoutine is not { IsRunning: true } && FindAll<KeyCap>().FirstOrDefault(cap => cap.Key == key) is { } cap)
        {
            if (Hand.IsAlive) ResetPose();                      // the demonstration has left it anywhere
            Hand.Destroy();
            playerMoveRoutine = Start(PerformKey(cap));
        }
        return key is Key.Left or Key.Right or Key.Up or Key.Down;
    }

    Steps PerformKey(KeyCap keyCap)
    {
        if (keyCap.Key == Key.Up) yield return Spin(keyCap);
        else if (keyCap.Key == Key.Down)
        {
            yield return Drop(keyCap, tolerance: 1);
            RespawnBlocks();                                    // without a wait: the new piece can be dropped at once
        }
        else
        {
            keyCap.Start(keyCap.PlayPress(SfxId.Spin));
            Piece.X = Math.Clamp(Piece.X + (keyCap.Key == Key.Left ? -1 : 1), -MaxPieceX, MaxPieceX);
        }
    }

    /// <summary>Demonstrates a move of the piece by `distance` units, to the left if negative.</summary>
    protected Coroutine Slide(float distance, KeyCap keyCap)
    {
        keyCap.Start(keyCap.PlayPress(SfxId.Spin, count: (int)MathF.Abs(distance)));
        Hand.Swipe(distance, 0);
        return Piece.Start(VisualEffect.StraightMoveElastic(Piece, Piece.WorldPosition + new Vector2(distance, 0), 0.1f));
    }

    /// <summary>Demonstrates a turn of the piece: the hand taps at `position`.</summary>
    protected Steps Tap(Vector2 position, KeyCap keyCap)
    {
        yield return Hand.Start(Hand.Tap(position));
        yield return Spin(keyCap);
    }

    Coroutine Spin(KeyCap keyCap)
    {
        keyCap.Start(keyCap.PlayPress(SfxId.Move, "turn"));
        return Piece.Start(VisualEffect.SpinQuarter(Piece, Piece.Jewels));
    }

    /// <summary>Drops the piece out of the view. Ends `tolerance` units before the piece comes to rest.</summary>
    protected Coroutine Drop(KeyCap keyCap, float tolerance = 0.01f)
    {
        keyCap.Start(keyCap.PlayPress(SfxId.Bump, "land"));
        Hand.Swipe(0, -4);
        return Piece.Start(VisualEffect.StraightMoveElasticLocal(Piece, Piece.Position - new Vector2(0, 15), 0.1f, tolerance));
    }

    /// <summary>Replaces the piece by a new one at the start position.</summary>
    void ResetPose()
    {
        Piece.Destroy();
        Piece = AddPiece();
    }

    /// <summary>Replaces the piece by a new one, which fades in.</summary>
    protected Coroutine RespawnBlocks()
    {
        ResetPose();
        return Piece.Start(VisualEffect.ChangeSubtreeAlpha(Piece, 0, 1, 0.1f));
    }
}

class MovePage : ControlsPage
{
    readonly KeyCap leftKey, rightKey;

    public MovePage() : base(Texts.FlickLeftOrRight, PiecePosition)
    {
        leftKey = AddKeyCap(Key.Left, -6.6f, PiecePosition.Y);
        rightKey = AddKeyCap(Key.Right, 6.6f, PiecePosition.Y);
    }

    protected override Steps Demonstrate()
    {
        while (true)
        {
            yield return Hand.Touch(RightTouch);
            yield return Slide(-4, leftKey);
            yield return Slide(4, rightKey);
            yield return Hand.Touch(LeftTouch);
            yield return Slide(4, rightKey);
            yield return Slide(-4, leftKey);
        }
    }
}

class SpinPage : ControlsPage
{
    readonly KeyCap turnKey;

    public SpinPage() : base(Texts.TapAnywhereOnThe, PiecePosition) => turnKey = AddKeyCap(Key.Up, -2.6f, PiecePosition.Y);

    protected override Steps Demonstrate()
    {
        while (true)
        {
            yield return Hand.Start(Tap(LeftTouch, turnKey));
            yield return Hand.Start(Tap(RightTouch, turnKey));
        }
    }
}

class DropPage : ControlsPage
{
    readonly KeyCap dropKey;

    public DropPage() : base(Texts.FlickDownToDrop, PiecePosition) => dropKey = AddKeyCap(Key.Down, 2.6f, PiecePosition.Y);

    protected override Steps Demonstrate()
    {
        while (true)
            foreach (var side in (Vector2[])[LeftTouch, RightTouch])
            {
                yield return Hand.Touch(side);
                yield return Drop(dropKey);
                Hand.Lift();
                yield return RespawnBlocks();
            }
    }
}

/// <summary>Lesson page: turn, move and drop a piece so that it fits a flashing outline.</summary>
class PracticePage : ControlsPage
{
    static readonly Vector2 leftPosition = new(-5, PiecePosition.Y), rightPosition = new(5, PiecePosition.Y);

    readonly KeyCap turnKey, rightKey, dropKey;
    readonly SamplePiece target;

    public PracticePage() : base(Texts.LetSPracticeIt, leftPosition)
    {
        target = Add(new SamplePiece("stage-target", orientation: 3) { Position = rightPosition, DrawOrder = 2 });
        turnKey = AddKeyCap(Key.Up, -7.6f, PiecePosition.Y);
        rightKey = AddKeyCap(Key.Right, 0, PiecePosition.Y);
        dropKey = AddKeyCap(Key.Down, 7.6f, PiecePosition.Y);
    }

    protected override Steps Demonstrate()
    {
        target.Start(VisualEffect.FlashList(target.Jewels, 0.8f, 0.2f));
        while (true)
        {
            yield return Hand.Start(Tap(LeftTouch, turnKey));
            yield return Hand.Start(Tap(LeftTouch, turnKey));
            yield return Seconds(0.5);
            yield return Hand.Touch(LeftTouch);
            yield return Slide(10, rightKey);
            yield return Drop(dropKey);
            Hand.Lift();
            yield return RespawnBlocks();
        }
    }
}

/// <summary>A piece of three jewels for demonstrations, or its outline.</summary>
class SamplePiece : Node
{
    public SamplePiece(string picture = "red-1x1", int orientation = 0)
    {
        Add(new Sprite("glow-candle", 9, 9) { DrawOrder = -2 });
        Jewels = [.. PieceShapes.GetCells(BlockShape.L2x2, orientation).Select(cell =>
            new Sprite(picture, 1, 1) { Position = new(cell % 2 - 0.5f, cell / 2 - 0.5f) })];
        foreach (var jewel in Jewels) Add(jewel);
    }

    public Sprite[] Jewels { get; }
}

/// <summary>Picture of a key that is pressed in a demonstration.</summary>
class KeyCap(Key key) : Sprite(key == Key.Down ? "key-drop" : $"key-{key}".ToLowerInvariant(), 1.9f, 1.9f)
{
    public Key Key => key;

    double volume = PageElements.StartVolume;

    public Steps PlayPress(SfxId sound, string variant = "", int count = 1)
    {
        for (; count > 0; count--)
        {
            SoundManager.PlaySound(sound, variant, volume);
            Start(VisualEffect.ChangeScaleElastic(this, 0.8f, 1, 0.25f));
            yield return Seconds(0.12);
        }
        volume *= Page.VolumeDecay;
    }
}

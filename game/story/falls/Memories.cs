namespace VellowMere;

/// <summary>What pours out of a portrait when he takes its memory. Behind the hall is a void; in it words race up, hair, beard or plume grows out of the frame and closes round him, and pictures fly at him.</summary>
public class Memories : Node
{
    /// <summary>Behind the hall's wall; on it; before all that hangs there.</summary>
    const int BehindHall = -10, OnWall = -1, BeforeHall = 5;

    const float StripHeight = 20.25f, StripTop = 2, StripSpeed = 70;
    static readonly Vector3 resetPosition = new(0, StripTop - StripHeight, 0);

    /// <summary>Where the pictures fly: at him. They are so many times as large when they are there.</summary>
    static readonly Vector3 target = new(0, -6, 0);
    const float FlightSpeed = 10, Largest = 6;

    static readonly Vector3 stands = new(0, -4.6f, 0), sunk = new(0, -13, 0);

    readonly HallWall wall;
    readonly PortraitFigure portrait;
    readonly Sprite space;
    readonly Node[] strips, memoryPictures;
    readonly Strand[] strands;
    readonly Node near = new() { DrawOrder = BeforeHall + 3 };
    readonly Node man = new() { Position = sunk, DrawOrder = BeforeHall + 2, IsHidden = true };
    readonly Sprite calm = new("man-behind", 6, 7.29f) { Y = -1 }, screams = new("man-screams", 11.5f, 7.84f);
    bool suffers;
    Coroutine? scroll;
    Coroutine[] memoryRoutines = [];

    public Memories(HallWall wall, PortraitFigure portrait)
    {
        (this.wall, this.portrait) = (wall, portrait);
        space = Add(new Sprite($"void-{portrait.Person}", 48, 48) { Y = -60, DrawOrder = BehindHall });       // out of sight, and painted in time
        strips = [Strip(), Strip()];
        Add(new Node { Scale = new(1, 1.3f), DrawOrder = OnWall, Children = { strips[0], strips[1] } });
        var far = Add(new Node { DrawOrder = BeforeHall });
        memoryPictures = [.. Looks(portrait.Who).Select(look => Add(new Node { UniformScale = 0, DrawOrder = BeforeHall + 1, Children = { Memory(look) } }))];
        Add(man);
        man.Add(calm);
        man.Add(screams);
        Add(near);
        strands = [.. Outgrowth.Of(portrait.Who, near: false).Select(far.Add), .. Outgrowth.Of(portrait.Who, near: true).Select(near.Add)];
    }

    protected override void OnCreated() => Start(VisualEffect.Spin(space, 2 * (float)World.StepTime));

    // ---- the hall

    /// <summary>All that hangs in the hall, but for the portrait, goes with the wall from now on. From a distance, that is a picture with a gilt frame.</summary>
    public void HangOnWall()
    {
        wall.StaysBehind = true;
        foreach (var (rim, colour) in new[] { (1.2f, Palette.Ink), (1, Palette.Bronze), (0.35f, Palette.Gold) })
            wall.Add(new Sprite("", 32 + rim, 18 + rim) { Tint = colour, DrawOrder = HallWall.Behind - 1 });
        foreach (var other in wall.Parent!.Children)
            if (other != wall && other != portrait) other.Reparent(wall);
    }

    /// <summary>Into the portrait, which stays where it is.</summary>
    public Coroutine FoldHall(float rate)
    {
        SoundManager.PlaySound(SfxId.Mystic);
        space.WorldPosition = portrait.WorldPosition;
        var folding = Start(VisualEffect.ChangePosRotScal(wall, portrait.WorldPosition, Vector2.Zero, 0, rate));
        Start(Stand());
        return folding;
    }

    public Coroutine UnfoldHall()
    {
        Rain.HearFromInside();
        return Start(VisualEffect.ChangePosRotScal(wall, Viewport.Centre, Vector2.One, 0, 0.03f));
    }

    // ---- the words

    static Sprite Strip() => new("memory-script", 28.5f, StripHeight) { Position = resetPosition, Alpha = 0.14f };

    public void WordsRace() => scroll = Start(StripScroll(strips[0], strips[1]));

    public void WordsStop()
    {
        scroll?.Stop();
        foreach (var strip in strips) strip.UniformScale = 0;
        FlyBack();
        suffers = false;
    }

    /// <summary>One rises ahead; then both follow each other without end.</summary>
    static Steps StripScroll(Node first, Node second)
    {
        const float by = StripSpeed * (float)World.StepTime;
        do
        {
            first.Y += by;
            yield return Step;
        } while (first.Y < StripTop);
        for (; ; (first, second) = (second, first))
        {
            do
            {
                first.Y += by;
                second.Y += by;
                yield return Step;
            } while (second.Y < StripTop);
            first.Position = resetPosition;
        }
    }

    // ---- the pictures

    /// <summary>How a memory is called, where it flies past him, how large it is there, and how it leans. What all of them remember comes last.</summary>
    readonly record struct Look(string Name, float X, float Y, float Width, float Turn);

    static Look[] Looks(PortraitId who) => who switch
    {
        PortraitId.Old => [new("eye", -3.6f, 1.4f, 1.2f, -10), new("old-clock", 4, 1.2f, 1.9f, 12), new("hands", -5.6f, -1, 2.7f, -14), new("old-books", 7, -0.6f, 3.2f, 8), new("corridor", 11.2f, -2.6f, 4.6f, -9), new("table", -10.2f, -1.6f, 4.3f, 10)],
        PortraitId.Knight => [new("eye", 4.2f, 2.3f, 1.2f, 10), new("knight-hill", 1.9f, 2.9f, 1.9f, -12), new("hands", 4.2f, -0.4f, 2.6f, -8), new("knight-gate", -2.2f, 2, 3, 9), new("corridor", -6.2f, -0.6f, 4.4f, 8), new("table", 8.4f, -3.4f, 4.3f, -9)],
        _ => [new("eye", -4.2f, 2.3f, 1.2f, -10), new("lady-mask", -1.9f, 2.9f, 1.9f, 12), new("hands", -4.2f, -0.4f, 2.6f, 8), new("lady-glass", 2.2f, 2, 3, -9), new("corridor", 6.2f, -0.6f, 4.4f, -8), new("table", -8.4f, -3.4f, 4.3f, 9)],
    };

    static Sprite Memory(Look look) => new($"memory-{look.Name}", 1.35f * look.Width / Largest, 1.35f * look.Width / Largest) { Position = (new Vector3(look.X, look.Y, 0) - target) / Largest, Rotation = look.Turn };

    /// <summary>He stands in the midst of it.</summary>
    public void LaunchMemories()
    {
        Grow();
        suffers = true;
        memoryRoutines = [.. memoryPictures.Select((picture, i) => Start(Fly(picture, portrait.WorldPosition - WorldPosition, i * 0.1)))];
    }

    public void PicturesStop()
    {
        foreach (var flight in memoryRoutines) flight.Stop();
        foreach (var picture in memoryPictures) picture.UniformScale = 0;
    }

    /// <summary>At him, slower and slower and larger and larger, again and again.</summary>
    static Steps Fly(Node picture, Vector3 from, double delay)
    {
        const float speed = FlightSpeed * (float)World.StepTime;
        yield return Seconds(delay);
        picture.Position = from;
        var (size, memory) = (picture.Scale, (Sprite)picture.Children[0]);
        while (true)
        {
            var way = (target - picture.Position) * speed;
            picture.MoveLocal(way.X, way.Y);
            picture.Scale += new Vector2(speed);
            memory.Alpha = Math.Clamp((Largest - picture.Scale.X) * 1.2f, 0, 1);
            if (Vector3.Distance(picture.Position, target) < 0.01f) (picture.Position, picture.Scale) = (from, size);
            yield return Step;
        }
    }

    // ---- what grows, and he

    /// <summary>Each lock a moment after the one before.</summary>
    void Grow()
    {
        for (var i = 0; i < strands.Length; i++) strands[i].Start(strands[i].Grow(1, 0.1 * i, 0.8));
    }

    /// <summary>At once, and first what has no root in the frame.</summary>
    void FlyBack()
    {
        foreach (var strand in strands) strand.Start(strand.Grow(0, 0, strand.Parent == near ? 0.1 : 0.3));
    }

    /// <summary>He stands before the portrait until the hall is back and somebody has something to say, and trembles while it all comes at him. Whoever speaks or strikes is seen otherwise, and not here.</summary>
    Steps Stand()
    {
        var manor = World.Find<Manor>()!;
        man.IsHidden = false;
        for (var stays = true; stays || man.Y > sunk.Y + 0.1f;)
        {
            var (speaks, strikes) = (false, false);
            foreach (var part in Parent!.Children) (speaks, strikes) = (speaks || part is Speech, strikes || part is Fist);
            stays &= wall.Scale.X < 1 || !speaks;
            man.Position = strikes ? sunk : Vector3.Lerp(man.Position, stays && !speaks ? stands : sunk, 0.15f);
            calm.IsHidden = suffers;
            screams.IsHidden = !suffers;
            if (suffers) screams.Position = 0.05f * new Vector3(World.Random.NextSingle(), World.Random.NextSingle(), 0);
            manor.Instruments.IsHidden = wall.Scale.X < 0.97f;
            yield return Step;
        }
        man.IsHidden = true;
    }
}

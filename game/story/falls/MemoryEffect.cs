namespace VellowMere;

/// <summary>The effect while the hero takes a portrait's memories: the hall shrinks into the portrait, hair grows out of it, and pictures fly at the hero.</summary>
public class MemoryEffect : Node
{
    const int BehindHallOrder = -10, OnWallOrder = -1, InFrontOfHallOrder = 5;

    const float StripHeight = 20.25f, StripTop = 2, StripSpeed = 70;
    static readonly Vector2 resetPosition = new(0, StripTop - StripHeight);

    static readonly Vector2 pictureTarget = new(0, -6);
    const float FlightSpeed = 10, MaxPictureScale = 6;

    static readonly Vector2 heroPosition = new(0, -4.6f), hiddenHeroPosition = new(0, -13);

    readonly HallWall wall;
    readonly PortraitFigure portrait;
    readonly Sprite voidSprite;
    readonly Node[] textStrips, memoryPictures;
    readonly HairStrand[] strands;
    readonly Node frontStrands = new() { DrawOrder = InFrontOfHallOrder + 3 };
    readonly Node hero = new() { Position = hiddenHeroPosition, DrawOrder = InFrontOfHallOrder + 2, IsHidden = true };
    readonly Sprite calmHero = new("man-behind", 6, 7.29f) { Y = -1 }, screamingHero = new("man-screams", 11.5f, 7.84f);
    bool isHeroScreaming;
    Coroutine? stripRoutine;
    Coroutine[] memoryRoutines = [];

    public MemoryEffect(HallWall wall, PortraitFigure portrait)
    {
        (this.wall, this.portrait) = (wall, portrait);
        // below the view, where this large picture is drawn in time
        voidSprite = Add(new Sprite($"void-{portrait.PictureName}", 48, 48) { Y = -60, DrawOrder = InFrontOfHallOrder });
        textStrips = [CreateTextStrip(), CreateTextStrip()];
        Add(new Node { Scale = new(1, 1.3f), DrawOrder = OnWallOrder, Children = { textStrips[0], textStrips[1] } });
        var backStrands = Add(new Node { DrawOrder = InFrontOfHallOrder });
        memoryPictures = [.. GetPictureLayouts(portrait.PortraitId).Select(layout => Add(new Node
        {
            UniformScale = 0,
            DrawOrder = InFrontOfHallOrder + 1,
            Children = { CreatePicture(layout) },
        }))];
        Add(hero);
        hero.Add(calmHero);
        hero.Add(screamingHero);
        Add(frontStrands);
        strands =
        [
            .. PortraitHair.CreateStrands(portrait.PortraitId, inFrontOfHero: false).Select(backStrands.Add),
            .. PortraitHair.CreateStrands(portrait.PortraitId, inFrontOfHero: true).Select(frontStrands.Add),
        ];
    }

    protected override void OnCreated() => Start(VisualEffect.Spin(voidSprite, 2 * (float)World.StepTime));

    // ---- the hall

    /// <summary>Attaches everything in the hall but the portrait to the wall, to shrink with it. Also frames the wall.</summary>
    public void AttachHallToWall()
    {
        wall.IsLightningBehindPortraits = true;
        foreach (var (rim, colour) in new[] { (1.2f, Palette.Ink), (1, Palette.Bronze), (0.35f, Palette.Gold) })
            wall.Add(new Sprite("", 32 + rim, 18 + rim) { Tint = colour, DrawOrder = HallWall.WallDrawOrder - 1 });
        foreach (var other in wall.Parent!.Children)
            if (other != wall && other != portrait) other.Reparent(wall);
    }

    /// <summary>Shrinks the hall into the portrait and shows the hero. Each step covers the share `rate` of the remaining way.</summary>
    public Coroutine ShrinkHall(float rate)
    {
        SoundManager.PlaySound(SfxId.Mystic);
        (voidSprite.WorldPosition, voidSprite.DrawOrder) = (portrait.WorldPosition, BehindHallOrder);
        var shrinking = Start(VisualEffect.ChangePosRotScal(wall, portrait.WorldPosition, Vector2.Zero, 0, rate));
        Start(ShowHero());
        return shrinking;
    }

    /// <summary>Enlarges the hall to its normal size again.</summary>
    public Coroutine RestoreHall()
    {
        Rain.PlayIndoorSound();
        return Start(VisualEffect.ChangePosRotScal(wall, Viewport.Centre, Vector2.One, 0, 0.03f));
    }

    // ---- the scrolling text

    static Sprite CreateTextStrip() => new("memory-script", 28.5f, StripHeight) { Position = resetPosition, Alpha = 0.14f };

    /// <summary>Lets faint handwriting scroll up behind the portrait.</summary>
    public void StartScrollingText() => stripRoutine = Start(StripScroll(textStrips[0], textStrips[1]));

    /// <summary>Hides the handwriting, pulls the portrait's hair back and calms the hero. The pictures stay until <see cref="HidePictures"/>.</summary>
    public void EndMemories()
    {
        stripRoutine?.Stop();
        foreach (var strip in textStrips) strip.UniformScale = 0;
        RetractStrands();
        isHeroScreaming = false;
    }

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

    /// <summary>A picture of a memory: its file's name, and its position, width and angle when it flies past the hero.</summary>
    readonly record struct PictureLayout(string Name, float X, float Y, float Width, float Rotation);

    static PictureLayout[] GetPictureLayouts(PortraitId portraitId) => portraitId switch
    {
        PortraitId.Old =>
        [
            new("eye", -3.6f, 1.4f, 1.2f, -10),
            new("old-clock", 4, 1.2f, 1.9f, 12),
            new("hands", -5.6f, -1, 2.7f, -14),
            new("old-books", 7, -0.6f, 3.2f, 8),
            new("corridor", 11.2f, -2.6f, 4.6f, -9),
            new("table", -10.2f, -1.6f, 4.3f, 10),
        ],
        PortraitId.Knight =>
        [
            new("eye", 4.2f, 2.3f, 1.2f, 10),
            new("knight-hill", 1.9f, 2.9f, 1.9f, -12),
            new("hands", 4.2f, -0.4f, 2.6f, -8),
            new("knight-gate", -2.2f, 2, 3, 9),
            new("corridor", -6.2f, -0.6f, 4.4f, 8),
            new("table", 8.4f, -3.4f, 4.3f, -9),
        ],
        _ =>
        [
            new("eye", -4.2f, 2.3f, 1.2f, -10),
            new("lady-mask", -1.9f, 2.9f, 1.9f, 12),
            new("hands", -4.2f, -0.4f, 2.6f, 8),
            new("lady-glass", 2.2f, 2, 3, -9),
            new("corridor", 6.2f, -0.6f, 4.4f, -8),
            new("table", -8.4f, -3.4f, 4.3f, 9),
        ],
    };

    static Sprite CreatePicture(PictureLayout layout)
    {
        var size = 1.35f * layout.Width / MaxPictureScale;
        var position = (new Vector2(layout.X, layout.Y) - pictureTarget) / MaxPictureScale;
        return new($"memory-{layout.Name}", size, size) { Position = position, Rotation = layout.Rotation };
    }

    /// <summary>Lets the portrait's hair grow and pictures of its memories fly past. The hero screams until <see cref="EndMemories"/>.</summary>
    public void LaunchMemories()
    {
        GrowStrands();
        isHeroScreaming = true;
        memoryRoutines = [.. memoryPictures.Select((picture, i) =>
            Start(MemoryFlight(picture, portrait.WorldPosition - WorldPosition, i * 0.1)))];
    }

    public void HidePictures()
    {
        foreach (var flight in memoryRoutines) flight.Stop();
        foreach (var picture in memoryPictures) picture.UniformScale = 0;
    }

    static Steps MemoryFlight(Node picture, Vector2 startPosition, double delay)
    {
        const float speed = FlightSpeed * (float)World.StepTime;
        yield return Seconds(delay);
        picture.Position = startPosition;
        var size = picture.Scale;
        var memory = (Sprite)picture.Children[0];
        while (true)
        {
            var way = (pictureTarget - picture.Position) * speed;
            picture.MoveLocal(way);
            picture.Scale += new Vector2(speed);
            memory.Alpha = Math.Clamp((MaxPictureScale - picture.Scale.X) * 1.2f, 0, 1);
            if (Vector2.Distance(picture.Position, pictureTarget) < 0.01f) (picture.Position, picture.Scale) = (startPosition, size);
            yield return Step;
        }
    }

    // ---- the hair and the hero

    void GrowStrands()
    {
        for (var i = 0; i < strands.Length; i++) strands[i].Start(strands[i].Grow(1, 0.1 * i, 0.8));
    }

    void RetractStrands()
    {
        foreach (var strand in strands) strand.Start(strand.Grow(0, 0, strand.Parent == frontStrands ? 0.1 : 0.3));
    }

    /// <summary>Shows the hero from behind, except during speeches and punches. Ends with the first speech in the restored hall.</summary>
    Steps ShowHero()
    {
        var manor = World.Find<ManorScene>()!;
        hero.IsHidden = false;
        for (var stays = true; stays || hero.Y > hiddenHeroPosition.Y + 0.1f;)
        {
            var isSpeaking = false;
            var isPunching = false;
            foreach (var part in Parent!.Children)
            {
                isSpeaking |= part is SpeechBox;
                isPunching |= part is Fist;
            }
            stays &= wall.Scale.X < 1 || !isSpeaking;
            var goal = stays && !isSpeaking ? heroPosition : hiddenHeroPosition;
            hero.Position = isPunching ? hiddenHeroPosition : Vector2.Lerp(hero.Position, goal, 0.15f);
            calmHero.IsHidden = isHeroScreaming;
            screamingHero.IsHidden = !isHeroScreaming;
            if (isHeroScreaming) screamingHero.Position = 0.05f * new Vector2(World.Random.NextSingle(), World.Random.NextSingle());
            manor.Hud.IsHidden = wall.Scale.X < 0.97f;
            yield return Step;
        }
        hero.IsHidden = true;
    }
}

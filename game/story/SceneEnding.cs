namespace VellowMere;

/// <summary>The last victory. He takes back his name and all the rest, and with it the portrait's place in the frame. Then somebody wakes up who has no memory.</summary>
public class SceneEnding : StoryScene
{
    /// <summary>The hall, when it hangs on his frame.</summary>
    const int BehindFrame = -30;
    const string FullName = "Jonathan Quentley";

    readonly Hall hall;
    /// <summary>The records forget who it was as soon as the new run begins.</summary>
    readonly PortraitFigure beaten;
    readonly Memories memories;
    /// <summary>In its canvas.</summary>
    readonly Mask holes = new(0.77f * PortraitFigure.HungWidth, 1.07f * PortraitFigure.HungWidth);
    readonly Vector3[] rowPositions = [.. HallWall.Nails.Select(nail => Viewport.Centre + nail)];

    readonly Node front = new() { DrawOrder = BeforeAll };
    readonly Cover cover = new() { IsHidden = true };
    readonly LightBox flash = new() { IsHidden = true };
    readonly NameShadow name = new() { IsHidden = true, DrawOrder = 6 };
    readonly Label caption = new() { TextColour = Palette.Parchment, LineHeight = 1.15f, Position = new(-3.6f, 4.1f, 0), DrawOrder = 6 };

    readonly Title title = new() { Position = default, IsHidden = true };
    readonly Node credit = new() { IsHidden = true };

    public SceneEnding()
    {
        hall = Add(new Hall());
        beaten = hall.Beaten;
        beaten.Add(holes);
        memories = Add(new Memories(hall.Wall, beaten));
        Add(front);
        front.AddAll(cover, flash, name, caption, title, credit);
        credit.Add(new Sprite("studio-mark", 5, 4.25f) { Y = 2.6f });
        credit.Add(new Label(Texts.AllPlannedAndDeveloped, 0.8f) { TextColour = Palette.Gold, Y = -1 });
        credit.Add(new Label(Texts.DeveloperName, 1.4f) { Font = Font.Title, TextColour = Palette.Parchment, Y = -2.8f });
    }

    public override Steps Play()
    {
        yield return hall.PortraitHall(ending: true);

        // the run is over, whatever happens from here on
        RunEnd.WinRun();
        SoundManager.FadeOutMusic();
        Start(VisualEffect.Flash(beaten, 0.1f));
        Start(VisualEffect.Shake(beaten, beaten.Position, 1.5f, 0.2f));
        yield return Seconds(2);
        yield return Say(Texts.NoNoNoNo);
        CameraShake.ShakeCamera(3, 0.4f);
        yield return Start(ExplosionBurst());
        SoundManager.PlaySound(SfxId.Explosion);
        yield return flash.Light(0.1);
        cover.IsHidden = false;
        var rags = TearOut();
        yield return Seconds(0.36);
        yield return flash.Light(0.12);
        cover.IsHidden = true;
        yield return Seconds(Burst(beaten.WorldPosition, Bursts.Rags, 2).TotalDuration);

        // all three
        yield return StandInRow();
        rags.Destroy();
        yield return Seconds(1.5);
        SoundManager.PlayBgm(BgmId.Scary);
        yield return Seconds(1);
        CameraShake.ShakeCamera(25, 0.3f);
        yield return Say(Texts.Finally, seconds: 2);
        yield return Seconds(2);
        yield return Say(Texts.IHaveToEndure, seconds: 2);
        memories.HangOnWall();
        memories.FoldHall(0.04f);
        memories.WordsRace();
        memories.LaunchMemories();
        yield return Say(Texts.ArrrrrrrIMGonna, seconds: 4);

        // he remembers
        (cover.IsHidden, cover.Tint) = (false, Palette.Parchment);
        yield return Start(VisualEffect.ChangeAlphaElastic(cover, 1, 0, 1));
        Start(name.Glimmer());
        yield return Start(VisualEffect.ChangeAlphaElastic(cover, 0, 1, 0.01f));
        memories.PicturesStop();
        memories.WordsStop();
        SoundManager.FadeOutMusic();
        yield return Seconds(1);
        Start(Heartbeats(10, 1.5, name.Beat));
        yield return Seconds(1);
        Write(Texts.IRememberMyName.Replace(FullName, $"<size=135>{FullName}</size>"));
        name.Appear();
        SoundManager.PlaySound(SfxId.Magical);
        Start(VisualEffect.ChangeScale(caption, 1.1f, 0.05f));
        yield return Start(VisualEffect.ChangeTextColorElastic(caption, Palette.Parchment, Palette.Ink, 0.05f));
        yield return Seconds(2);
        yield return Start(VisualEffect.ChangeTextColorElastic(caption, Palette.Ink, Palette.Parchment, 0.05f));
        Write(Texts.IAlsoRememberWho);
        yield return Start(VisualEffect.ChangeTextColorElastic(caption, Palette.Parchment, Palette.Ink, 0.05f));
        yield return Seconds(2);
        yield return Start(VisualEffect.ChangeTextColorElastic(caption, Palette.Ink, DarkRed, 0.05f));
        yield return Seconds(2);
        caption.Text = "";
        name.IsHidden = true;
        yield return Start(VisualEffect.ChangeColorElastic(cover, Palette.Parchment, Palette.Ink, 1));

        // somebody wakes up, and the hall comes out of the picture
        var frame = ChangePlaces();
        memories.Destroy();
        yield return Seconds(5);
        var somebody = Add(new SpeakingHero());
        somebody.ChangeHumanSprite(beaten.Who, GameManager.PortNameData[(int)beaten.Who].FullName);
        yield return somebody.SpeakingMode(Texts.OhMyHead);
        var wall = frame.Find<HallWall>()!;
        wall.IsHidden = false;
        Start(VisualEffect.ChangePosRotScal(frame, rowPositions[(int)beaten.Who], Vector2.One, 0, 0.03f));
        yield return Start(VisualEffect.ChangeAlphaElastic(cover, 1, 0, 0.02f));
        SoundManager.PlaySound(SfxId.Strange);
        Start(frame.FadeEyeLight(1, 0.1f));
        yield return Seconds(1);
        SoundManager.PlayBgm(BgmId.Intro);
        var listener = Add(new ManFromBehind { Picture = $"{beaten.Person}-behind" });
        listener.Rise();
        yield return Seconds(2);
        wall.Reparent(this);
        listener.Listen();
        frame.Add(new Locket { Position = new(0.75f, -2.5f, 0) });
        var speaker = Add(new SpeakingPort());
        yield return speaker.SpeakingModeOpen(frame, Texts.YouLookConfused);
        foreach (var gone in (Node[])[speaker, listener, frame]) gone.Destroy();
        yield return Start(VisualEffect.ChangeAlphaElastic(cover, 0, 1, 1));
        yield return Seconds(2.5);

        // who has told it, and what it was worth
        yield return Start(ComeAndGo(title));
        yield return Seconds(1);
        yield return Start(ComeAndGo(credit));
        yield return Start(front.Add(new RecordStone(won: true)).BeRead());
        (caption.Position, caption.UniformScale, caption.TextColour) = (new(-7.2f, 1.2f, 0), 1, Palette.Parchment);
        Write($"<color=red><size=150>{Texts.Week(Game.RecSv.Round)}</size></color>\n\n{Texts.TheManorWillBe}");
        var manor = front.Add(new AwakeManor { Position = new(-1, 0.6f, 0) });
        Start(manor.Wake());
        yield return Start(VisualEffect.ChangeAlphaElastic(caption, 0, 1, 0.05f));
        yield return Seconds(1.5);
        yield return Start(VisualEffect.ChangeAlphaElastic(caption, 1, 0, 0.05f));
        manor.PutOutTheLight();
        yield return SoundManager.FadeOutMusic();
        yield return Seconds(0.8);
        Start(VisualEffect.ChangeAlphaOfWhole(manor, 1, 0, 0.05f));
        yield return Seconds(1.2);
        StageOutcomes.ResetGame();
    }

    void Write(string text, float width = 12.5f)
    {
        caption.Text = text;
        caption.ShrinkToFit(1.5f, width);
    }

    /// <summary>Out of the black and into it again.</summary>
    Steps ComeAndGo(Node page)
    {
        page.IsHidden = false;
        Start(VisualEffect.ChangeAlphaOfWhole(page, 0, 1, 0.08f));
        yield return Seconds(4);
        yield return Start(VisualEffect.FadeAway(page, 0.08f));
    }

    /// <summary>Ten of them, on whole places round the middle. Each leaves a hole in the canvas, larger than the last.
    /// They come fast, so that their light must not fill the picture.</summary>
    Steps ExplosionBurst()
    {
        for (var i = 0; i < 10; i++)
        {
            var size = 1.2f + 0.2f * i;
            var at = VisualEffect.Around(beaten.WorldPosition, 2, 2);
            at = new((int)at.X, (int)at.Y, 0);
            Burst(at, Bursts.FlashRing, size);
            Burst(at, Bursts.Flashbang, 2);
            Burst(at, Bursts.PaintChips, size);
            SoundManager.PlaySound(SfxId.Bump, "blast");
            holes.Add(new Sprite("blow-hole", size, size) { Rotation = 100 * size }).WorldPosition = at;
            yield return Seconds(0.3);
        }
    }

    /// <summary>Behind the black: rags are left in its frame.</summary>
    PortraitFigure TearOut()
    {
        holes.Destroy();
        beaten.IsHidden = true;
        return beaten.Parent!.Add(new PortraitFigure(beaten.Who) { Awake = true, Crack = 4, Position = beaten.Position, DrawOrder = -1 });
    }

    /// <summary>It comes out of the frame, with the two that it had taken in, and each goes to its place. Over when the last one is there.</summary>
    Coroutine StandInRow()
    {
        SoundManager.PlaySound(SfxId.Mystic, pitch: 0.7);                   // as when it took them in
        Start(VisualEffect.Flash(beaten, 0.05f));
        (beaten.Awake, beaten.Crack, beaten.DrawOrder) = (false, 0, 1);
        foreach (var plate in beaten.Parent!.Children.OfType<HallPlate>()) plate.Destroy();
        return hall.Portraits.Select(portrait =>
        {
            portrait.IsHidden = false;
            portrait.WorldPosition = beaten.WorldPosition;
            Start(VisualEffect.ChangeScaleElastic(portrait, 0.2f, 1, 0.1f));
            return Start(VisualEffect.StraightMoveElastic(portrait, rowPositions[(int)portrait.Who], 0.1f));
        }).ToArray()[^1];
    }

    /// <summary>Behind the black. He hangs in the free place of an everyday hall, which hangs on his frame, and that fills the picture.</summary>
    PortraitFigure ChangePlaces()
    {
        hall.Wall.UniformScale = 1;
        var frame = Add(new PortraitFigure("man") { Position = rowPositions[(int)beaten.Who] - WorldPosition });
        var wall = Add(new HallWall { IsHidden = true });
        wall.Add(new Sprite("hall-gap", frame.Width, frame.Height) { Position = frame.Position });
        foreach (var other in hall.Portraits.Where(portrait => portrait != beaten))
        {
            (other.Crack, other.Tint) = (0, Colour.White);
            other.WorldPosition = rowPositions[(int)other.Who];
            other.Reparent(wall);
        }
        hall.Destroy();
        wall.Reparent(frame);
        wall.DrawOrder = BehindFrame;
        (frame.UniformScale, frame.WorldPosition) = (5, Viewport.Centre);
        return frame;
    }
}

/*
 * Plays the whole ending as one long coroutine over a hall, a memory effect and an overlay drawn
 * above them. Play breaks the beaten portrait, lines up the portraits, floods the view with
 * memories, puts the hero in the frame, and ends with credits, results and a reset of the game.
 * The shared cover hides the larger changes of scenery: nodes are swapped while it is opaque, then
 * it fades. Nodes are destroyed as the story moves on, so the steps depend on their order and the
 * scene can be played only once.
 */
namespace VellowMere;

/// <summary>The ending: the hero remembers his name and takes the last portrait's place in the frame. The portrait wakes up as a human without a memory.</summary>
public class SceneEnding : StoryScene
{
    const int BehindFrameOrder = -30;
    const string HeroName = "Jonathan Quentley";

    readonly Hall hall;
    /// <summary>The last opponent. Stored, because the end of the run resets <see cref="Hall.BeatenPortrait"/>.</summary>
    readonly PortraitFigure beatenPortrait;
    readonly MemoryEffect memories;
    /// <summary>
    /// A child of the beaten portrait, measured in fractions of its default width, height included.
    /// ExplosionBurst adds the holes and TearCanvas destroys it.
    /// </summary>
    readonly Mask canvasHoles = new(0.77f * PortraitFigure.DefaultWidth, 1.07f * PortraitFigure.DefaultWidth);
    /// <summary>
    /// World positions of the places on the wall, indexed by PortraitId. They are computed once, so
    /// they can still be used after the hall has been destroyed.
    /// </summary>
    readonly Vector2[] rowPositions = [.. HallWall.PortraitPositions.Select(position => Viewport.Centre + position)];

    readonly Node overlay = new() { DrawOrder = OverlayDrawOrder };
    readonly ScreenCover cover = new() { IsHidden = true };
    readonly LightBox flash = new() { IsHidden = true };
    readonly HeroWithShadow nameShadow = new() { IsHidden = true, DrawOrder = 6 };
    readonly Label caption = new() { TextColour = Palette.Parchment, LineHeight = 1.15f, Position = new(-3.6f, 4.1f), DrawOrder = 6 };

    readonly TitleLogo title = new() { Position = default, IsHidden = true };
    readonly Node credit = new() { IsHidden = true };

    public SceneEnding()
    {
        hall = Add(new Hall());
        beatenPortrait = hall.BeatenPortrait;
        beatenPortrait.Add(canvasHoles);
        memories = Add(new MemoryEffect(hall.Wall, beatenPortrait));
        Add(overlay);
        overlay.AddAll(cover, flash, nameShadow, caption, title, credit);
        credit.Add(new Sprite("studio-mark", 5, 4.25f) { Y = 2.6f });
        credit.Add(new Label(Texts.AllPlannedAndDeveloped, 0.8f) { TextColour = Palette.Gold, Y = -1 });
        credit.Add(new Label(Texts.DeveloperName, 1.4f) { Font = Font.Title, TextColour = Palette.Parchment, Y = -2.8f });
    }

    public override Steps Play()
    {
        yield return hall.PortraitHall(isEnding: true);

        // saved now: the run is won even if the game is closed from here on
        RunEnd.WinRun();
        SoundManager.FadeOutMusic();
        Start(VisualEffect.Flash(beatenPortrait, 0.1f));
        Start(VisualEffect.Shake(beatenPortrait, beatenPortrait.Position, 1.5f, 0.2f));
        yield return Seconds(2);
        yield return Say(Texts.NoNoNoNo);
        CameraShake.ShakeCamera(3, 0.4f);
        yield return Start(ExplosionBurst());
        SoundManager.PlaySound(SfxId.Explosion);
        yield return flash.PlayFlash(0.1);
        // The cover stays up while the torn copy takes the portrait's place, and the second flash
        // masks its removal.
        cover.IsHidden = false;
        var tornPortrait = TearCanvas();
        yield return Seconds(0.36);
        yield return flash.PlayFlash(0.12);
        cover.IsHidden = true;
        yield return Seconds(AddParticles(beatenPortrait.WorldPosition, Particles.PaintExplosion, 2).TotalDuration);

        yield return LineUpPortraits();
        // The torn copy was drawn behind the restored portrait (order -1 against 1) and goes only
        // after the line-up.
        tornPortrait.Destroy();
        yield return Seconds(1.5);
        SoundManager.PlayBgm(BgmId.Scary);
        yield return Seconds(1);
        CameraShake.ShakeCamera(25, 0.3f);
        yield return Say(Texts.Finally, seconds: 2);
        yield return Seconds(2);
        yield return Say(Texts.IHaveToEndure, seconds: 2);
        memories.AttachHallToWall();
        memories.ShrinkHall(0.04f);
        memories.StartScrollingText();
        memories.LaunchMemories();
        yield return Say(Texts.ArrrrrrrIMGonna, seconds: 4);

        // the hero remembers
        cover.IsHidden = false;
        cover.Tint = Palette.Parchment;
        // The last argument is the speed: at 1 the cover clears quickly, at 0.01 below it closes
        // slowly over the memories.
        yield return Start(VisualEffect.ChangeAlphaElastic(cover, 1, 0, 1));
        Start(nameShadow.ShowHeart());
        yield return Start(VisualEffect.ChangeAlphaElastic(cover, 0, 1, 0.01f));
        memories.HidePictures();
        memories.EndMemories();
        SoundManager.FadeOutMusic();
        yield return Seconds(1);
        // Not yielded, so the heart keeps beating under the captions that follow.
        Start(PlayHeartbeats(10, 1.5, nameShadow.PlayHeartbeat));
        yield return Seconds(1);
        // If the text does not contain the name in exactly this spelling, Replace changes nothing
        // and the caption has one size throughout.
        ShowCaption(Texts.IRememberMyName.Replace(HeroName, $"<size=135>{HeroName}</size>"));
        nameShadow.ShowHero();
        SoundManager.PlaySound(SfxId.Magical);
        Start(VisualEffect.ChangeScale(caption, 1.1f, 0.05f));
        // Parchment is also the cover's tint, so the text emerges from the background here and
        // sinks back into it before the next caption.
        yield return Start(VisualEffect.ChangeTextColorElastic(caption, Palette.Parchment, Palette.Ink, 0.05f));
        yield return Seconds(2);
        yield return Start(VisualEffect.ChangeTextColorElastic(caption, Palette.Ink, Palette.Parchment, 0.05f));
        ShowCaption(Texts.IAlsoRememberWho);
        yield return Start(VisualEffect.ChangeTextColorElastic(caption, Palette.Parchment, Palette.Ink, 0.05f));
        yield return Seconds(2);
        yield return Start(VisualEffect.ChangeTextColorElastic(caption, Palette.Ink, DarkRed, 0.05f));
        yield return Seconds(2);
        caption.Text = "";
        nameShadow.IsHidden = true;
        yield return Start(VisualEffect.ChangeColorElastic(cover, Palette.Parchment, Palette.Ink, 1));

        // the portrait wakes up as a human, and the view zooms out from the hero in the frame
        var frame = PutHeroInFrame();
        memories.Destroy();
        yield return Seconds(5);
        var speech = Add(new SpeakingHero());
        speech.ChangeHumanSprite(beatenPortrait.PortraitId, GameManager.PortNameData[(int)beatenPortrait.PortraitId].FullName);
        yield return speech.SpeakingMode(Texts.OhMyHead);
        var wall = frame.Find<HallWall>()!;
        // The wall stayed hidden during the speech. It shows as the cover clears, and shrinks
        // together with the frame, whose child it is, from scale 5 to 1.
        wall.IsHidden = false;
        Start(VisualEffect.ChangePosRotScal(frame, rowPositions[(int)beatenPortrait.PortraitId], Vector2.One, 0, 0.03f));
        yield return Start(VisualEffect.ChangeAlphaElastic(cover, 1, 0, 0.02f));
        SoundManager.PlaySound(SfxId.Strange);
        Start(frame.FadeEyeBrightness(1, 0.1f));
        yield return Seconds(1);
        SoundManager.PlayBgm(BgmId.Intro);
        var listener = Add(new HeroFromBehind { Picture = $"{beatenPortrait.PictureName}-behind" });
        listener.RiseInCentre();
        yield return Seconds(2);
        // Taken out of the frame, because the frame is handed to the speaker and then destroyed,
        // while the wall has to remain until the cover closes.
        wall.Reparent(this);
        listener.RiseAtSide();
        frame.Add(new Locket { Position = new(0.75f, -2.5f) });
        var speaker = Add(new SpeakingPort());
        yield return speaker.SpeakingModeOpen(frame, Texts.YouLookConfused);
        foreach (var gone in (Node[])[speaker, listener, frame]) gone.Destroy();
        yield return Start(VisualEffect.ChangeAlphaElastic(cover, 0, 1, 1));
        yield return Seconds(2.5);

        // the credits, the results and a warning of the next run
        yield return Start(FadeInAndOut(title));
        yield return Seconds(1);
        yield return Start(FadeInAndOut(credit));
        yield return Start(overlay.Add(new RunResults(hasWon: true)).Play());
        (caption.Position, caption.UniformScale) = (new(-7.2f, 1.2f), 1);
        caption.TextColour = Palette.Parchment;
        ShowCaption($"<color=red><size=150>{Texts.Week(Game.RecSv.Round)}</size></color>\n\n{Texts.TheManorWillBe}");
        var manor = overlay.Add(new AwakeManor { Position = new(-1, 0.6f) });
        Start(manor.OpenEyes());
        yield return Start(VisualEffect.ChangeAlphaElastic(caption, 0, 1, 0.05f));
        yield return Seconds(1.5);
        yield return Start(VisualEffect.ChangeAlphaElastic(caption, 1, 0, 0.05f));
        manor.PutOutTowerLight();
        yield return SoundManager.FadeOutMusic();
        yield return Seconds(0.8);
        Start(VisualEffect.ChangeSubtreeAlpha(manor, 1, 0, 0.05f));
        yield return Seconds(1.2);
        SceneDirector.ResetGame();
    }

    void ShowCaption(string text, float maxWidth = 12.5f)
    {
        caption.Text = text;
        caption.ShrinkToFit(1.5f, maxWidth);
    }

    /// <summary>
    /// The four seconds include the fade-in. The node is destroyed at the end, so it cannot be
    /// shown again.
    /// </summary>
    Steps FadeInAndOut(Node node)
    {
        node.IsHidden = false;
        Start(VisualEffect.ChangeSubtreeAlpha(node, 0, 1, 0.08f));
        yield return Seconds(4);
        yield return Start(VisualEffect.FadeOutAndDestroy(node, 0.08f));
    }

    /// <summary>Blows ten holes into the canvas. The explosions are small, as quick flashes of the whole view could harm the player.</summary>
    Steps ExplosionBurst()
    {
        for (var i = 0; i < 10; i++)
        {
            // Sizes grow from 1.2 to 3 over the ten rounds. The rotation follows from the size,
            // 120 to 300 in steps of 20, so no two holes lie alike.
            var size = 1.2f + 0.2f * i;
            var at = VisualEffect.GetRandomPointNear(beatenPortrait.WorldPosition, 2, 2);
            // The casts cut toward zero, so blasts land on whole units: (2.7, -1.4) becomes (2,
            // -1).
            at = new((int)at.X, (int)at.Y);
            AddParticles(at, Particles.FlashRing, size);
            AddParticles(at, Particles.Flashbang, 2);
            AddParticles(at, Particles.PaintChips, size);
            SoundManager.PlaySound(SfxId.Bump, "blast");
            canvasHoles.Add(new Sprite("blow-hole", size, size) { Rotation = 100 * size }).WorldPosition = at;
            yield return Seconds(0.3);
        }
    }

    /// <summary>Replaces the beaten portrait with a torn copy, and returns the copy.</summary>
    PortraitFigure TearCanvas()
    {
        // The holes go with the old canvas. The beaten portrait is only hidden, because
        // LineUpPortraits works on it again and later steps read its id and picture name.
        canvasHoles.Destroy();
        beatenPortrait.IsHidden = true;
        return beatenPortrait.Parent!.Add(new PortraitFigure(beatenPortrait.PortraitId)
        {
            IsAwakened = true,
            CrackSize = 4,
            Position = beatenPortrait.Position,
            DrawOrder = -1,
        });
    }

    /// <summary>Moves the three portraits to their places on the wall, out of the beaten one, which had absorbed the others.</summary>
    Coroutine LineUpPortraits()
    {
        SoundManager.PlaySound(SfxId.Mystic, pitch: 0.7);       // as when the last portrait absorbed the others
        Start(VisualEffect.Flash(beatenPortrait, 0.05f));
        beatenPortrait.IsAwakened = false;
        beatenPortrait.CrackSize = 0;
        beatenPortrait.DrawOrder = 1;
        foreach (var plate in beatenPortrait.Parent!.Children.OfType<HallNamePlate>()) plate.Destroy();
        // ToArray runs the lazy Select for all portraits, so their moves start together. The
        // caller waits for the move of the last one in the list.
        return hall.Portraits.Select(portrait =>
        {
            portrait.IsHidden = false;
            portrait.WorldPosition = beatenPortrait.WorldPosition;
            Start(VisualEffect.ChangeScaleElastic(portrait, 0.2f, 1, 0.1f));
            return Start(VisualEffect.StraightMoveElastic(portrait, rowPositions[(int)portrait.PortraitId], 0.1f));
        }).ToArray()[^1];
    }

    /// <summary>Hangs a portrait of the hero in the beaten one's place, and returns it. The wall is its child, so that both zoom out together.</summary>
    PortraitFigure PutHeroInFrame()
    {
        hall.Wall.UniformScale = 1;
        // Row positions are world positions, so the scene's own is subtracted to get a local one.
        var frame = Add(new PortraitFigure("man") { Position = rowPositions[(int)beatenPortrait.PortraitId] - WorldPosition });
        var wall = Add(new HallWall { IsHidden = true });
        wall.Add(new Sprite("hall-gap", frame.Width, frame.Height) { Position = frame.Position });
        foreach (var other in hall.Portraits.Where(portrait => portrait != beatenPortrait))
        {
            other.CrackSize = 0;
            other.Tint = Colour.White;
            other.WorldPosition = rowPositions[(int)other.PortraitId];
            // Moved to the new wall before the hall is destroyed, or they would go with it.
            other.Reparent(wall);
        }
        hall.Destroy();
        // The wall joins the frame while both have normal size. Enlarging the frame to 5 then
        // enlarges the wall too, and the wall fits again when Play brings the frame back to 1.
        wall.Reparent(frame);
        wall.DrawOrder = BehindFrameOrder;
        (frame.UniformScale, frame.WorldPosition) = (5, Viewport.Centre);
        return frame;
    }
}

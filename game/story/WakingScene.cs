/*
 * Tells the start of the game in two halves: a dark room lit by lightning, then the hall with the
 * lady's portrait. The order of adding in the constructor puts cover between the two. Play is the
 * main timeline; it waits where steps must follow each other and starts LightningLoop, LeaveChair
 * and LightCandles beside itself. It changes halves in the dark: it stops the storm, blackens and
 * destroys the room, builds the wall while cover is still up, and only then fades cover out.
 */
namespace VellowMere;

/// <summary>The first scene of a new game: the hero wakes up without a memory, finds only locked doors, and meets the lady's portrait.</summary>
public class WakingScene : StoryScene
{
    /// <summary>
    /// Both holders are empty at first but fix the place of what Play adds later: the wall goes
    /// into hall, before all other parts, and the glow into glowBehindLady, after the overlay and
    /// before the lady.
    /// </summary>
    readonly Node hall = new(), glowBehindLady = new() { Position = HallWall.PortraitPositions[1] };
    readonly ScreenCover darkOverlay = new(0.6f);
    readonly PortraitFigure lady = new(PortraitId.Chris) { Position = HallWall.PortraitPositions[1] };
    readonly HeroFromBehind hero = new();
    readonly ScreenCover cover = new();
    readonly Sprite[] roomPictures = [new("prologue-dark"), new("prologue-panes")];
    readonly Rain rain = new() { Position = new(0, -2.6f), IsHidden = true };
    readonly Sprite lightning = new("prologue-flash"), watchers = new("prologue-watchers");

    public WakingScene()
    {
        AddAll(hall, darkOverlay, glowBehindLady, lady, hero, cover, roomPictures[0]);
        // Only the rain is a child of the mask, so it is bounded by this area while the pictures
        // are not.
        Add(new Mask(5.94f, 10.84f) { Position = new(-1.72f, 2.58f), Children = { rain } });
        AddAll(roomPictures[1], lightning, watchers);
        foreach (var part in roomPictures) part.Alpha = 0;      // the room is black until lightning shows it
        lightning.Alpha = watchers.Alpha = 0;
    }

    public override Steps Play()
    {
        SoundManager.FadeOutMusic(0.01f);
        SoundManager.PlaySound(SfxId.Sigh);
        yield return Say(Texts.WhereAmI);
        yield return Seconds(0.5);
        SoundManager.PlaySound(SfxId.Thunder);
        yield return Seconds(1);
        SoundManager.PlaySound(SfxId.Thunder);
        yield return Seconds(0.5);
        // After this first flash the room goes back to black. During the second one, below, the
        // pictures come up, so that the room stays visible when the flash fades.
        yield return Start(VisualEffect.ChangeAlphaElastic(lightning, 0, 1, 1));
        yield return Seconds(0.1);
        yield return Start(VisualEffect.ChangeAlphaElastic(lightning, 1, 0, 1));
        yield return Seconds(0.9);
        watchers.Alpha = 1;                                     // the portraits watch the hero in this flash only
        yield return Start(VisualEffect.ChangeAlphaElastic(lightning, 0, 1, 1));
        foreach (var part in roomPictures) Start(VisualEffect.ChangeColor(part, Colour.Black, Colour.White, 0.1f));
        yield return Seconds(0.1);
        watchers.Alpha = 0;
        yield return Start(VisualEffect.ChangeAlphaElastic(lightning, 1, 0, 0.1f));
        SoundManager.PlaySound(SfxId.Rain);
        rain.IsHidden = false;
        Start(VisualEffect.ChangeSubtreeAlpha(rain, 0, 1, 0.03f));
        var storm = Start(LightningLoop());
        yield return Seconds(4);
        yield return Think(Texts.IWokeUpIn);
        yield return Seconds(1);
        yield return Say(Texts.ArrWhatHappenedTo);
        yield return Seconds(1);
        Start(LeaveChair());
        yield return Think(Texts.ILookedAroundTo);
        yield return Seconds(1);
        SoundManager.PlaySound(SfxId.Locked);
        yield return Seconds(1);
        SoundManager.PlaySound(SfxId.Locked);
        yield return Seconds(1);
        yield return Say(Texts.ThisDoorIsAlso);
        SoundManager.PlaySound(SfxId.Footstep);
        yield return Seconds(3);
        // Must come before the sprites are destroyed, as the loop would go on changing lightning.
        storm.Stop();
        SoundManager.FadeOutSounds(0.03f);                      // the hall's walls keep out the sound of the storm
        // The length of the speeches decides where the loop is cut. If that is in its 0.1 seconds
        // at full light, the flash is taken down here.
        if (lightning.Alpha == 1) Start(VisualEffect.ChangeAlphaElastic(lightning, 1, 0, 0.1f));
        rain.IsHidden = true;
        Start(VisualEffect.ChangeColor(roomPictures[1], Colour.White, Colour.Black, 0.5f));
        // Both pictures darken by the same setting, so waiting for this one covers the other.
        yield return Start(VisualEffect.ChangeColor(roomPictures[0], Colour.White, Colour.Black, 0.5f));
        foreach (var part in (Node[])[.. roomPictures, lightning, watchers, rain]) part.Destroy();
        var wall = hall.Add(new HallWall { CandleBrightness = 0 });
        yield return Start(VisualEffect.ChangeAlphaElastic(cover, 1, 0, 0.05f));
        Rain.PlayIndoorSound();
        yield return Seconds(1);
        yield return Start(ShowQuestionMarks(lady));
        hero.RiseInCentre();
        yield return Seconds(1);
        yield return Think(Texts.ThereIsADark);
        hero.Sink();
        yield return Say(Texts.WeirdLooksAlive);
        hero.RiseInCentre();
        // Waits 1.5 seconds, so that the shake, the embers and the red light come together with
        // the strike.
        yield return PlayThunder();
        CameraShake.ShakeCamera(1, 0.3f);
        var embers = glowBehindLady.Add(new ParticleEmitter(Particles.AwakeningEmbers));
        Start(VisualEffect.ChangeAlphaElastic(glowBehindLady.Add(new Sprite("glow-red", 17, 17)), 0, 0.8f, 0.05f));
        lady.DevilLightOnOff(true);
        yield return Seconds(embers.Settings.EmissionDuration / 2);
        embers.Stop();
        yield return Seconds(1);
        SoundManager.PlayBgm(BgmId.Intro);
        hero.Sink();
        yield return Seconds(1);
        yield return LadySays(Texts.AndYouLookConfused);
        yield return Say(Texts.WhatTheWhoAre);
        yield return LadySays(Texts.ANameIsVery);
        yield return Say(Texts.WhatAreYouTalking);
        yield return LadySays(Texts.TalkativeILlAnswer);
        Start(LightCandles(wall));
        yield return Seconds(1);
        lady.DevilLightOnOff(false);
    }

    Steps LightningLoop()
    {
        while (true)
        {
            // The first flash of the loop comes 5.5 seconds after its start (4 + 1.5). It has no
            // end of its own and runs until storm.Stop() or the end of the scene.
            yield return Seconds(4);
            yield return PlayThunder();
            yield return Start(VisualEffect.ChangeAlphaElastic(lightning, 0, 1, 1));
            yield return Seconds(0.1);
            yield return Start(VisualEffect.ChangeAlphaElastic(lightning, 1, 0, 0.1f));
        }
    }

    /// <summary>Empties the hero's chair while the text of his thoughts covers it.</summary>
    Steps LeaveChair()
    {
        // After this wait the room and the flash change together, or the next lightning would show
        // the hero in his chair again.
        yield return Seconds(0.4);
        (roomPictures[0].Picture, lightning.Picture) = ("prologue-dark-empty", "prologue-flash-empty");
    }

    /// <summary>
    /// Runs beside the last second of Play. The overlay fades from its current alpha, but the glow
    /// from a fixed 0.8, the value Play raised it to, so a change there needs the same change here.
    /// The sconces light one by one: with five of them the last would come at 0.8 seconds, before
    /// Play ends.
    /// </summary>
    Steps LightCandles(HallWall wall)
    {
        Start(VisualEffect.ChangeAlphaElastic(darkOverlay, darkOverlay.Alpha, 0, 0.06f));
        Start(VisualEffect.ChangeSubtreeAlpha(glowBehindLady, 0.8f, 0, 0.06f));
        var namePosition = lady.Position - new Vector2(0, HallNamePlate.DistanceBelowPortrait);
        var namePlate = hall.Add(new HallNamePlate(PortraitId.Chris) { Position = namePosition });
        Start(VisualEffect.ChangeSubtreeAlpha(namePlate, 0, 1, 0.06f));
        foreach (var sconce in wall.Sconces)
        {
            sconce.Brightness = 1;
            yield return Seconds(0.2);
        }
    }

    Coroutine LadySays(string[] texts) => Start(LadySaysSteps(texts));

    /// <summary>
    /// The hero rises at the side, not in the centre, and sinks only when the lady has finished,
    /// before his own answer begins.
    /// </summary>
    Steps LadySaysSteps(string[] texts)
    {
        hero.RiseAtSide();
        yield return Say(lady, texts);
        hero.Sink();
    }
}

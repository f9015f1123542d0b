/*
 * Plays the waking in two places with one set of nodes. The constructor adds the parts of the hall
 * first, then the cover dark, then the storm room after it, so the room can be shown and destroyed
 * while the hall waits beneath. Play drives everything in order; LightningLoop, GetUp and
 * LightCandles run beside it as coroutines, while each Telling is waited for. Play and the loop
 * both change the lightning sprite, so the loop must be stopped before the room is destroyed.
 */
namespace VellowMere;

/// <summary>A run begins: the man wakes in a dark room, finds no way out, and a portrait that answers him.</summary>
public class Waking : StoryScene
{
    /// <summary>
    /// hall is an empty holder added first, so that the wall, created only later in Play, still
    /// comes before the other parts. behindHer does the same for the glow and the embers: it shares
    /// the lady's place but is added before her.
    /// </summary>
    readonly Node hall = new(), behindHer = new() { Position = HallWall.Nails[1] };
    readonly Cover veil = new(0.6f);
    readonly PortraitFigure lady = new(PortraitId.Chris) { Position = HallWall.Nails[1] };
    readonly ManFromBehind man = new();
    readonly Cover dark = new();
    readonly Sprite[] room = [new("prologue-dark"), new("prologue-panes")];
    readonly Rain rain = new() { Position = new(0, -2.6f, 0), IsHidden = true };
    readonly Sprite lightning = new("prologue-flash"), watchers = new("prologue-watchers");

    public Waking()
    {
        AddAll(hall, veil, behindHer, lady, man, dark, room[0]);
        // The rain's place is relative to the mask: 2.58 - 2.6 puts it at -0.02, almost at the
        // scene's middle in height.
        Add(new Mask(5.94f, 10.84f) { Position = new(-1.72f, 2.58f, 0), Children = { rain } });
        AddAll(room[1], lightning, watchers);
        foreach (var part in room) part.Alpha = 0;                  // the dark is the one from before, until there is light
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
        yield return Start(VisualEffect.ChangeAlphaElastic(lightning, 0, 1, 1));
        yield return Seconds(0.1);
        yield return Start(VisualEffect.ChangeAlphaElastic(lightning, 1, 0, 1));
        yield return Seconds(0.9);
        watchers.Alpha = 1;                                     // only now, and never again
        yield return Start(VisualEffect.ChangeAlphaElastic(lightning, 0, 1, 1));
        // The room brightens while the flash stands at its full, so it is already there when the
        // flash fades; after the first flash the dark came back.
        foreach (var part in room) Start(VisualEffect.ChangeColor(part, Colour.Black, Colour.White, 0.1f));
        yield return Seconds(0.1);
        watchers.Alpha = 0;
        yield return Start(VisualEffect.ChangeAlphaElastic(lightning, 1, 0, 0.1f));
        SoundManager.PlaySound(SfxId.Rain);
        rain.IsHidden = false;
        Start(VisualEffect.ChangeAlphaOfWhole(rain, 0, 1, 0.03f));
        var storm = Start(LightningLoop());
        yield return Seconds(4);
        yield return Think(Texts.IWokeUpIn);
        yield return Seconds(1);
        yield return Say(Texts.ArrWhatHappenedTo);
        yield return Seconds(1);
        Start(GetUp());
        yield return Think(Texts.ILookedAroundTo);
        yield return Seconds(1);
        SoundManager.PlaySound(SfxId.Locked);
        yield return Seconds(1);
        SoundManager.PlaySound(SfxId.Locked);
        yield return Seconds(1);
        yield return Say(Texts.ThisDoorIsAlso);
        SoundManager.PlaySound(SfxId.Footstep);
        yield return Seconds(3);
        storm.Stop();
        SoundManager.FadeOutSounds(0.03f);                             // the walls are thick
        // The loop may have been stopped in its 0.1 seconds of hold, when the flash stands at 1
        // and the loop can no longer take it down.
        if (lightning.Alpha == 1) Start(VisualEffect.ChangeAlphaElastic(lightning, 1, 0, 0.1f));
        rain.IsHidden = true;
        Start(VisualEffect.ChangeColor(room[1], Colour.White, Colour.Black, 0.5f));
        yield return Start(VisualEffect.ChangeColor(room[0], Colour.White, Colour.Black, 0.5f));
        foreach (var part in (Node[])[..room, lightning, watchers, rain]) part.Destroy();
        // The dark cover still hides the hall here, so the wall can appear unlit without being
        // seen.
        var wall = hall.Add(new HallWall { Light = 0 });
        yield return Start(VisualEffect.ChangeAlphaElastic(dark, 1, 0, 0.05f));
        Rain.HearFromInside();
        yield return Seconds(1);
        yield return Start(QuestionMarks(lady));
        man.Rise();
        yield return Seconds(1);
        yield return Think(Texts.ThereIsADark);
        man.Sink();
        yield return Say(Texts.WeirdLooksAlive);
        man.Rise();
        yield return Thunder();
        CameraShake.ShakeCamera(1, 0.3f);
        var embers = behindHer.Add(new ParticleEmitter(Bursts.Awakening));
        Start(VisualEffect.ChangeAlphaElastic(behindHer.Add(new Sprite("glow-red", 17, 17)), 0, 0.8f, 0.05f));
        lady.DevilLightOnOff(true);
        // Emission is cut at half of its set time: a duration of 4 would give 2 seconds here.
        yield return Seconds(embers.Settings.EmissionDuration / 2);
        embers.Stop();
        yield return Seconds(1);
        SoundManager.PlayBgm(BgmId.Intro);
        man.Sink();
        yield return Seconds(1);
        yield return Tell(Texts.AndYouLookConfused);
        yield return Say(Texts.WhatTheWhoAre);
        yield return Tell(Texts.ANameIsVery);
        yield return Say(Texts.WhatAreYouTalking);
        yield return Tell(Texts.TalkativeILlAnswer);
        Start(LightCandles(wall));
        yield return Seconds(1);
        lady.DevilLightOnOff(false);
    }

    /// <summary>Thunder, and the room in its light, again and again until it is stopped.</summary>
    Steps LightningLoop()
    {
        while (true)
        {
            yield return Seconds(4);
            yield return Thunder();
            yield return Start(VisualEffect.ChangeAlphaElastic(lightning, 0, 1, 1));
            yield return Seconds(0.1);
            yield return Start(VisualEffect.ChangeAlphaElastic(lightning, 1, 0, 0.1f));
        }
    }

    /// <summary>Behind his thoughts, the chair is left.</summary>
    Steps GetUp()
    {
        // Gives the thought time to appear. Then both pictures change together, because the loop
        // goes on flashing and its picture has to match the room.
        yield return Seconds(0.4);
        (room[0].Picture, lightning.Picture) = ("prologue-dark-empty", "prologue-flash-empty");
    }

    /// <summary>The house is ready for the game.</summary>
    Steps LightCandles(HallWall wall)
    {
        Start(VisualEffect.ChangeAlphaElastic(veil, veil.Alpha, 0, 0.06f));
        // Starts from 0.8 because that is where Play brought the glow; the two numbers must change
        // together.
        Start(VisualEffect.ChangeAlphaOfWhole(behindHer, 0.8f, 0, 0.06f));
        Start(VisualEffect.ChangeAlphaOfWhole(hall.Add(new HallPlate(PortraitId.Chris) { Position = lady.Position - new Vector3(0, HallPlate.Below, 0) }), 0, 1, 0.06f));
        foreach (var sconce in wall.Sconces)
        {
            // The sconces light at 0, 0.2, 0.4 seconds and so on, while Play has only one second
            // left before the scene ends.
            sconce.Light = 1;
            yield return Seconds(0.2);
        }
    }

    /// <summary>She speaks, and he stands before her.</summary>
    Coroutine Tell(string[] texts) => Start(Telling(texts));

    /// <summary>
    /// The man sinks only after the speech is over. Tell turns these steps into one coroutine, so
    /// that Play can wait for the whole of it with a single yield.
    /// </summary>
    Steps Telling(string[] texts)
    {
        man.Listen();
        yield return Say(lady, texts);
        man.Sink();
    }
}

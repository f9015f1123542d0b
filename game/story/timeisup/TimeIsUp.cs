/*
 * Plays the end of a lost run as one coroutine, Play, which awaits one act after another: the last
 * word in the flooded hall, the falling drop, the meeting at night with its offer, and the record
 * stone. The run is ended in the first step, and the progress this returns is handed down to
 * OfferProgressRestore, which can give it back. The red drop is passed from act to act, while the
 * cover named dark hides the changes of scenery.
 */
namespace VellowMere;

/// <summary>The seven days are over. One of the portraits has the last word; but then somebody catches the last drop.</summary>
public class TimeIsUp : StoryScene
{
    /// <summary>How many of the portraits had.</summary>
    readonly int fallen = Game.ProSv.Demise;
    /// <summary>
    /// Built with the scene, so that it reads the progress before Play ends the run.
    /// </summary>
    readonly FloodedHall hall = new();
    readonly Cover dark = new(0) { DrawOrder = 30 };

    public TimeIsUp()
    {
        Add(hall);
        Add(dark);
    }

    protected override bool InGameOver => true;
    protected override void PageTurned()
    {
        // The meeting by night has pages, too, and by then the hall is destroyed.
        if (hall.IsAlive) hall.Rise();
    }

    public override Steps Play()
    {
        var before = RunEnd.EndRun();                           // whatever happens from here on, it stands in the records
        // Started before the sound fades, so that picture and sound go together. It is awaited
        // below, because Flood changes the hall at once and needs full black.
        var dusk = Start(VisualEffect.ChangeAlphaElastic(dark, 0, 1, 0.05f));
        yield return SoundManager.FadeOutMusic();
        yield return SoundManager.FadeOutSounds();
        yield return dusk;
        hall.Flood();
        SoundManager.PlaySound(SfxId.Strange);
        yield return Start(VisualEffect.ChangeAlphaElastic(dark, 1, 0, 0.05f));
        yield return Start(HearTheLastWord());
        yield return Seconds(1);
        var last = Add(new LastDrop { DrawOrder = 20 });
        yield return last.Fall();
        yield return Seconds(1);
        yield return last.Fade();
        hall.Destroy();
        yield return Start(MeetTheStranger(last, before));
        yield return Start(Add(new RecordStone { DrawOrder = 31 }).BeRead());
    }

    Steps HearTheLastWord()
    {
        // Uses the count from before EndRun. 0 and 1 share a set of texts, and 3 falls to the last
        // one.
        var (verdict, answer, farewell) = fallen switch
        {
            < 2 => (Texts.TimeIsUpYou, Texts.ItWasYouI, Texts.TooLate),
            2 => (Texts.TimeIsUpSo, Texts.NoNoNoNo2, Texts.EnjoyTheRestOf2),
            _ => (Texts.TimeIsUpYour, Texts.ThisIsUnfairI, Texts.EnjoyTheRestOf),
        };
        yield return Say(hall.Speaker, verdict);
        yield return Start(Answer(hall.Man, answer));
        yield return Say(hall.Speaker, farewell);
    }

    /// <summary>He is seen from the front while he speaks.</summary>
    Steps Answer(Listener man, string[] words)
    {
        // Neither this nor Return is awaited: the words begin without waiting for him to leave,
        // and the scene goes on without waiting for his return.
        man.Leave();
        yield return Say(words);
        man.Return();
    }

    Steps MeetTheStranger(LastDrop last, LocalSaveProg before)
    {
        var drop = last.Drop;
        var night = Add(new StrangersNight(drop));
        dark.Alpha = 1;
        // The drop changes its parent before last is destroyed, so that it outlives it. Its draw
        // order of 40 keeps it in sight above dark (30) while all else is black.
        drop.Reparent(this);
        drop.DrawOrder = 40;
        last.Destroy();
        Start(VisualEffect.StraightMoveElasticLocal(drop, StrangersNight.Hand, 0.06f, 0.02f));
        Start(VisualEffect.ChangeScaleElastic(drop, 1, StrangersNight.DropWidth / drop.Width, 0.06f));
        Start(VisualEffect.ChangeAlphaElastic(dark, 1, 0, 0.05f));
        yield return Seconds(1);
        yield return Whisper(night, Texts.Wait);
        yield return Start(Answer(night.Man, Texts.ArghWhatTheWho));
        yield return Whisper(night, Texts.WellWellWellIt);
        yield return Start(Answer(night.Man, Texts.WhatAreYouTalking2));
        night.Man.Sink();
        yield return Seconds(1);
        yield return Start(OfferProgressRestore(drop, before));

        yield return Thunder();
        night.Lightning(on: true, gone: false);
        yield return Seconds(0.1);
        night.Lightning(on: false, gone: false);
        yield return Seconds(0.1);
        night.Lightning(on: true, gone: true);
        yield return Seconds(0.1);
        night.Destroy();
        dark.Alpha = 1;
    }

    Coroutine Whisper(StrangersNight night, string[] words) =>
        Add(new SpeakingPort { InGameOver = true, Mouth = new(1.4f, 4.9f), Away = 1.5f }).SpeakingModeOn(night.Stranger, words);

    /// <summary>What the run's end took can be had back for blue fragments: the drop seals it, or falls into the mere.</summary>
    Steps OfferProgressRestore(Sprite drop, LocalSaveProg before)
    {
        // Owning exactly the price is enough. With less, the accepting button gets an empty label.
        var yes = Game.MonSv.BlueFrag >= RunEnd.RestorePrice ? Texts.Continue : "";
        var letter = Add(new MsgBox(RunEnd.RestoreQuestion, yes, Texts.NoThanks, escape: 1) { PlaysSound = true, IsYesGuarded = true });
        letter.Paper.Picture = "box-stranger";
        yield return letter.Ask();
        Game.LostRun = null;
        if (letter.SaysYes)
        {
            RunEnd.RestoreProgress(before);
            (drop.Layer, drop.DrawOrder) = (Engine.Layer.Windows, 90);
            // The point is given in the coordinates of the paper, so its world matrix turns it
            // into the place in the world where the drop has to land.
            var seal = Vector2.Transform(new(0, 4.78f), letter.Paper.GetWorldMatrix());
            Start(VisualEffect.ChangeScaleElastic(drop, drop.Scale.X, 0.3f, 0.1f));
            Start(VisualEffect.StraightMoveElastic(drop, new(seal, 0), 0.12f));
            yield return Seconds(0.6);
            SoundManager.PlaySound(SfxId.Magical, "won");
            letter.Paper.Picture = "box";
            drop.IsHidden = true;
            yield return Seconds(0.5);
        }
        else Start(FallIntoTheMere(drop));
        yield return letter.Close();
    }

    /// <summary>
    /// Started without being awaited, so the letter closes while the drop is still falling.
    /// </summary>
    Steps FallIntoTheMere(Sprite drop)
    {
        yield return Start(VisualEffect.Fall(drop, -5));
        SoundManager.PlaySound(SfxId.HeartBeat);
        drop.Destroy();
    }
}

/*
 * Hangs the portraits on a wall and plays a conversation that is broken twice by a flickering
 * thought, then the falling drop, and finally sets the end time and shows the clock. Play runs the
 * dialogue in order, while Flicker starts captions and heartbeats side by side and returns the
 * last heartbeat to wait for. The end time is set only in the final step, so a scene broken off
 * earlier has not set it.
 */
namespace VellowMere;

/// <summary>After the third victory: what they have taken will not last, and neither will his time.</summary>
public class SevenDays : StoryScene
{
    /// <summary>
    /// The nails are looked up by PortraitId, and Play takes entries 0 and 1 by position, so the
    /// order of the ids matters here.
    /// </summary>
    readonly PortraitFigure[] portraits = [.. Enum.GetValues<PortraitId>().Select(who => new PortraitFigure(who) { Position = HallWall.Nails[(int)who] })];
    readonly Caption caption = new() { Layer = Engine.Layer.Foreground };
    readonly SevenDrops days = new() { IsHidden = true, Layer = Engine.Layer.Foreground };
    readonly LightBox flash = new() { IsHidden = true };

    public SevenDays()
    {
        Add(new HallWall());
        AddAll([.. portraits, caption, days, flash, new Cover { DrawOrder = 50, Lifts = true }]);
    }

    public override Steps Play()
    {
        var (lady, old) = (portraits[0], portraits[1]);
        SoundManager.PlayBgm(BgmId.Intro);
        foreach (var portrait in portraits) portrait.DevilLightOnOff(true);
        foreach (var portrait in portraits) LetterReveal.ShowPortraitName(portrait);
        BankFragments();
        yield return Seconds(1);
        yield return Say(Texts.NowWhoHasTaken);
        yield return Say(lady, Texts.NotSoFastDo);
        yield return Say(Texts.WhoeverOfYouStole);
        yield return Say(old, Texts.PreciselyAndHurryIf);
        yield return Say(Texts.What7Days);
        caption.Grow();
        SoundManager.LetMusicStepBack(0.25f);
        yield return Flicker(Texts.WhoHasTakenMy, 2.5, 2);
        yield return Seconds(3);
        SoundManager.LetMusicStepBack(1);
        yield return Say(lady, Texts.ThisIsGoodWe);
        yield return Say(Texts.WhyShouldIJust);
        caption.Grow();
        SoundManager.LetMusicStepBack(0.25f);
        yield return Flicker(Texts.IHaveOnly7, 2, 1);
        yield return Seconds(1.5);
        SoundManager.LetMusicStepBack(1);
        yield return Say(old, Texts.LikeWeSaidYou);
        foreach (var portrait in portraits) portrait.DevilLightOnOff(false);
        SoundManager.FadeOutMusic(0.02f);
        caption.Grow();                                         // however long he has listened
        caption.ShowCaption(Texts.IHaveOnly7);
        Start(Heartbeats(1, 0, caption.Tremble));
        Start(Heartbeats(3, 1, caption.Tremble));
        yield return Seconds(3);
        caption.Empty();
        yield return Seconds(2);
        days.IsHidden = false;
        yield return Seconds(1.5);
        days.LastOneFalls();
        yield return Thunder();
        days.Title.IsHidden = true;
        yield return flash.Light(0.12);
        yield return Seconds(0.12);
        // The light comes on again and stays, and gets one step before the time limit is set.
        flash.IsHidden = false;
        yield return Step;
        Game.ProSv.EndTime = TimeLimit.InSevenDays;
        Manor.Clock.ShowTimer();
    }

    /// <summary>The thought flickers up three times and then stands, to two heartbeats; over with the second.</summary>
    Coroutine Flicker(string text, double delay, double hold)
    {
        // Flickers at 1, 1.1 and 1.5 s, the last until 1.7 s, so a delay under 1.7 would overlap
        // them. With delay 2.5 and hold 2 the thought stands until 4.5 s, and the caller's 3 s
        // after the heartbeat at 2.5 outlast it.
        Start(caption.Flash(text, 1, 0.05));
        Start(caption.Flash(text, 1.1, 0.05));
        Start(caption.Flash(text, 1.5, 0.2));
        Start(Heartbeats(1, 1.5, caption.Tremble));
        Start(caption.Flash(text, delay, hold));
        return Start(Heartbeats(1, 2.5, caption.Tremble));
    }
}

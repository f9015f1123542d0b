/*
 * Leads from a conversation with the portraits to the start of the time limit. Play yields the
 * lines one by one and twice lowers the music for FlickerCaption, whose captions and heartbeats
 * run side by side on the shared caption node. After the last talk the music fades out, a drop
 * falls with thunder and light, and only then is Game.ProSv.EndTime set and the timer shown.
 */
namespace VellowMere;

/// <summary>The scene after the third victory: the hero learns that he has seven days to win his memory back. Then the clock starts.</summary>
public class SevenDaysScene : StoryScene
{
    /// <summary>
    /// Enum.GetValues sorts by value, so the entries stand in the order of their ids. Play relies
    /// on this when it takes entries 0 and 1.
    /// </summary>
    readonly PortraitFigure[] portraits = [.. Enum.GetValues<PortraitId>().Select(who =>
        new PortraitFigure(who) { Position = HallWall.PortraitPositions[(int)who] })];
    readonly ThoughtCaption caption = new() { Layer = Engine.Layer.Foreground };
    readonly SevenDaysCard sevenDrops = new() { IsHidden = true, Layer = Engine.Layer.Foreground };
    readonly LightBox flash = new() { IsHidden = true };

    public SevenDaysScene()
    {
        Add(new HallWall());
        AddAll([.. portraits, caption, sevenDrops, flash, new ScreenCover { DrawOrder = 50, FadesOut = true }]);
    }

    public override Steps Play()
    {
        var (lady, old) = (portraits[0], portraits[1]);
        SoundManager.PlayBgm(BgmId.Intro);
        foreach (var portrait in portraits) portrait.DevilLightOnOff(true);
        foreach (var portrait in portraits) VictoryReveal.ShowPortraitName(portrait);
        ShowEarnedFragments();
        yield return Seconds(1);
        yield return Say(Texts.NowWhoHasTaken);
        yield return Say(lady, Texts.NotSoFastDo);
        yield return Say(Texts.WhoeverOfYouStole);
        yield return Say(old, Texts.PreciselyAndHurryIf);
        yield return Say(Texts.What7Days);
        caption.GrowText();
        // The music goes on at a quarter during the thought, until FadeMusicTo(1) restores it.
        SoundManager.FadeMusicTo(0.25f);
        yield return FlickerCaption(Texts.WhoHasTakenMy, 2.5, 2);
        yield return Seconds(3);
        SoundManager.FadeMusicTo(1);
        yield return Say(lady, Texts.ThisIsGoodWe);
        yield return Say(Texts.WhyShouldIJust);
        caption.GrowText();
        SoundManager.FadeMusicTo(0.25f);
        // Here the caption stands from 2 to 3 s. The call ends at 2.5 s with the second heartbeat,
        // and the 1.5 s below lead on to 4 s, so the music rises after the caption has gone.
        yield return FlickerCaption(Texts.IHaveOnly7, 2, 1);
        yield return Seconds(1.5);
        SoundManager.FadeMusicTo(1);
        yield return Say(old, Texts.LikeWeSaidYou);
        foreach (var portrait in portraits) portrait.DevilLightOnOff(false);
        SoundManager.FadeOutMusic(0.02f);
        caption.GrowText();                                     // restarts, because the text has grown while the player was reading
        caption.ShowCaption(Texts.IHaveOnly7);
        // Neither run is yielded, so the beats shake the caption during the three seconds before
        // its content is hidden.
        Start(PlayHeartbeats(1, 0, caption.ShakeBeams));
        Start(PlayHeartbeats(3, 1, caption.ShakeBeams));
        yield return Seconds(3);
        caption.HideContent();
        yield return Seconds(2);
        sevenDrops.IsHidden = false;
        yield return Seconds(1.5);
        sevenDrops.PlayLastDrop();
        yield return PlayThunder();
        sevenDrops.Title.IsHidden = true;
        yield return flash.PlayFlash(0.12);
        yield return Seconds(0.12);
        // PlayFlash has ended, so the light is switched on once more and left on; one yielded step
        // comes before the clock is started.
        flash.IsHidden = false;
        yield return Step;
        Game.ProSv.EndTime = RunClock.NewEndTime;
        Manor.TimeLimit.ShowTimer();
    }

    /// <summary>Flickers a caption three times within 1.7 s, then shows it for `hold` seconds, beginning `delay` seconds after the call. Ends after 2.5 s, even if the caption still shows.</summary>
    Coroutine FlickerCaption(string text, double delay, double hold)
    {
        Start(caption.Flash(text, 1, 0.05));
        Start(caption.Flash(text, 1.1, 0.05));
        Start(caption.Flash(text, 1.5, 0.2));
        Start(PlayHeartbeats(1, 1.5, caption.ShakeBeams));
        Start(caption.Flash(text, delay, hold));
        return Start(PlayHeartbeats(1, 2.5, caption.ShakeBeams));
    }
}

namespace VellowMere;

/// <summary>After the third victory: what they have taken will not last, and neither will his time.</summary>
public class SevenDays : StoryScene
{
    readonly PortraitFigure[] portraits = [.. Enum.GetValues<PortraitId>().Select(who => new PortraitFigure(who) { Position = HallWall.Nails[(int)who] })];
    readonly BigThought thought = new() { Layer = Engine.Layer.Foreground };
    readonly SevenDrops days = new() { IsHidden = true, Layer = Engine.Layer.Foreground };
    readonly FlashLight flash = new() { IsHidden = true };

    public SevenDays()
    {
        Add(new HallWall());
        AddAll([.. portraits, thought, days, flash, new Cover { DrawOrder = 50, Lifts = true }]);
    }

    public override Steps Play()
    {
        var (lady, old) = (portraits[0], portraits[1]);
        Sound.PlayMusic(BgmId.Intro);
        foreach (var portrait in portraits) portrait.DevilLightOnOff(true);
        foreach (var portrait in portraits) LetterReveal.ShowPortraitName(portrait);
        BankFragments();
        yield return Seconds(1);
        yield return Say(Texts.NowWhoHasTaken);
        yield return Say(lady, Texts.NotSoFastDo);
        yield return Say(Texts.WhoeverOfYouStole);
        yield return Say(old, Texts.PreciselyAndHurryIf);
        yield return Say(Texts.What7Days);
        thought.Grow();
        Sound.LetMusicStepBack(0.25f);
        yield return Flicker(Texts.WhoHasTakenMy, 2.5, 2);
        yield return Seconds(3);
        Sound.LetMusicStepBack(1);
        yield return Say(lady, Texts.ThisIsGoodWe);
        yield return Say(Texts.WhyShouldIJust);
        thought.Grow();
        Sound.LetMusicStepBack(0.25f);
        yield return Flicker(Texts.IHaveOnly7, 2, 1);
        yield return Seconds(1.5);
        Sound.LetMusicStepBack(1);
        yield return Say(old, Texts.LikeWeSaidYou);
        foreach (var portrait in portraits) portrait.DevilLightOnOff(false);
        Sound.FadeOutMusic(0.02f);
        thought.Grow();                                         // however long he has listened
        thought.Show(Texts.IHaveOnly7);
        Start(Heartbeats(1, 0, thought.Tremble));
        Start(Heartbeats(3, 1, thought.Tremble));
        yield return Seconds(3);
        thought.Empty();
        yield return Seconds(2);
        days.IsHidden = false;
        yield return Seconds(1.5);
        days.LastOneFalls();
        yield return Thunder();
        days.Title.IsHidden = true;
        yield return flash.Light(0.12);
        yield return Seconds(0.12);
        flash.IsHidden = false;
        yield return Step;
        Game.ProSv.EndTime = TimeLimit.InSevenDays;
        Manor.Clock.ShowTimer();
    }

    /// <summary>The thought flickers up three times and then stands, to two heartbeats; over with the second.</summary>
    Coroutine Flicker(string text, double delay, double hold)
    {
        Start(thought.Flash(text, 1, 0.05));
        Start(thought.Flash(text, 1.1, 0.05));
        Start(thought.Flash(text, 1.5, 0.2));
        Start(Heartbeats(1, 1.5, thought.Tremble));
        Start(thought.Flash(text, delay, hold));
        return Start(Heartbeats(1, 2.5, thought.Tremble));
    }
}

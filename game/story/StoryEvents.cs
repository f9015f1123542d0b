/*
 * Holds the short talks as data: small factory methods wrap a speech, thought, pause or sound in a
 * Cue, and two tables bind lists of cues to a total number of victories. GetCues picks the talks
 * for one number and joins them into one flat array. Nothing is shown or heard until a caller
 * invokes a cue with its scene and the beaten portrait; it must do so in order and wait for what
 * each one returns. The class keeps no state, so it does not record whether a talk has been
 * played.
 */
namespace VellowMere;

/// <summary>The short talks between the hero and the portrait that he has just beaten.</summary>
public static class StoryEvents
{
    /// <summary>Starts one step of a talk (a speech, a thought, a sound or a pause) and returns what to wait for.</summary>
    public delegate Wait Cue(DialogueScene scene, PortraitFigure beaten);

    /// <summary>
    /// The texts are bound when the table is built, the scene only when the cue is invoked. The
    /// portrait is ignored, because Say without a speaker is used for the hero's own words.
    /// </summary>
    static Cue HeroSays(string[] texts) => (scene, _) => scene.Say(texts);
    static Cue PortraitSays(string[] texts) => (scene, beaten) => scene.Say(beaten, texts);
    static Cue HeroThinks(string text) => (scene, _) => scene.Think(text);
    static Cue Pause(double seconds) => (_, _) => Seconds(seconds);
    /// <summary>
    /// The sound is started and the cue returns at once with the default Wait, not a timed one. A
    /// talk that wants time after a sound adds a Pause, as the one with Footstep does with 1.5
    /// seconds.
    /// </summary>
    static Cue PlaySound(SfxId sound) => (_, _) =>
    {
        SoundManager.PlaySoundAndDuckMusic(sound);
        return default;
    };

    /// <summary>The talks, and the total number of victories after which each one plays. Of two talks with the same number, only the first plays.</summary>
    static (int Victories, Cue[] Talk)[] Events =>
    [
        (Thresholds.StartAllLvlRelic, [HeroSays(Texts.SoThisJunkAllows), PortraitSays(Texts.NothingBecomesOutdatedIn), HeroThinks(Texts.ICanNotHold)]),
        (4, [HeroSays(Texts.Huh), PortraitSays(Texts.EllipsisCrackEvent), HeroSays(Texts.YourFaceJustCracked), PortraitSays(Texts.Nothing), HeroThinks(Texts.SomethingIsDefinitelyGoing)]),
        (Thresholds.StartAllLvlTimeAwaken, [PortraitSays(Texts.WeUnderestimatedYou), HeroSays(Texts.WhatDoesThatMean), PortraitSays(Texts.EveryHourOneOf), HeroSays(Texts.ThatSUnfair), PortraitSays(Texts.NotThatUnfairWhen), HeroThinks(Texts.ItSBetterTo)]),
        (Thresholds.EventRedfrag, [HeroThinks(Texts.WheneverIBreakA), HeroThinks(Texts.InterestingTheyAreMysteriously), PortraitSays(Texts.WhatAreYouDoing), HeroSays(Texts.WhatNothing), HeroThinks(Texts.JunkNoBetterTo)]),
        (Thresholds.StartAllLvlStones, [HeroThinks(Texts.TheSmallRedFragments), HeroSays(Texts.Wow), PortraitSays(Texts.ItSeemsLikeYou), HeroSays(Texts.IMJustGetting)]),
        (Thresholds.StartAllLvlMedi, [HeroThinks(Texts.WheneverIWinThe), HeroThinks(Texts.IfIStayThe), HeroThinks(Texts.ItSAboutMentality)]),
        (Thresholds.EventGuessName, [HeroSays(Texts.WellIGuessI), PortraitSays(Texts.StillYouDonT), HeroSays(Texts.ThePersonWhoDon), PortraitSays(Texts.ThisGameMeansEverything), HeroThinks(Texts.WhyDoTheyObsess)]),
        (Thresholds.EventScare, [HeroThinks(Texts.SuddenlyIRealizeSomething), HeroThinks(Texts.AmICrazyOr), PlaySound(SfxId.HeartBeat), HeroThinks(Texts.IThinkMyHeart), HeroThinks(Texts.ThereMustBeA)]),
        (Thresholds.EventLose, [HeroSays(Texts.WhatIfTimeIs), PortraitSays(Texts.YouWillNotRemember), HeroSays(Texts.NoWayThisIs), PlaySound(SfxId.Laugh), PortraitSays(Texts.SoYouReallyWant), HeroThinks(Texts.WhatIsItTalking)]),
        (Thresholds.EventWhoYouAre, [PlaySound(SfxId.Locked), HeroThinks(Texts.WhereIsItsVoice), PortraitSays(Texts.DonTTouchIt), HeroSays(Texts.WhatOnEarthAre), PortraitSays(Texts.WeHaveAlwaysBelonged), HeroSays(Texts.SpeakingPortraitComeOn), PortraitSays(Texts.ThisPortraitIsJust)]),
        (Thresholds.EventWhoIam, [HeroSays(Texts.BeforeLosingMyMemory), PortraitSays(Texts.AtLeastYouWere), HeroSays(Texts.IWasSoClever), PortraitSays(Texts.YouCanNotControl)]),
        (Thresholds.EventSomebodyHere, [PlaySound(SfxId.Footstep), Pause(1.5), HeroThinks(Texts.JustNowIHeard), HeroSays(Texts.HeyIMHere), PortraitSays(Texts.ItSeemsLikeYou2), HeroThinks(Texts.ILookedAroundAgain)]),
        (Thresholds.EventScribble, [PlaySound(SfxId.Strange), HeroThinks(Texts.IFoundOutSome), HeroThinks(Texts.TheRestOfThem), HeroThinks(Texts.WhoAreTheyProbably), HeroThinks(Texts.WhatIsForSure)]),
        (Thresholds.EventCoat, [PlaySound(SfxId.Rain), HeroThinks(Texts.IHadNotRealized), HeroThinks(Texts.ItIsStillRainy), HeroThinks(Texts.ItLooksLikeI), HeroThinks(Texts.BeforeILostMy)]),
        (Thresholds.EventYouWillLose, [PortraitSays(Texts.WellYouAreNot), HeroSays(Texts.YouSayWhat), PortraitSays(Texts.ConsideringTheRemainingTime), HeroThinks(Texts.ItSNotOver)]),
        (Thresholds.EventSoftHat, [HeroThinks(Texts.IMTakingA), PlaySound(SfxId.Strange), HeroThinks(Texts.HuhOutsideOfThe), HeroSays(Texts.HeyHelpOverHere), HeroThinks(Texts.HeGesturesShushAt), HeroThinks(Texts.ItSObviousThat)]),
        (Thresholds.EventPromise, [HeroSays(Texts.SeemsLikeIAlmost), HeroSays(Texts.IfIWinThis), PortraitSays(Texts.IMDifferentFrom)]),
        (Thresholds.EventWhenEnd, [HeroThinks(Texts.HowMuchLongerDo), PortraitSays(Texts.KjhagkJfkdSkjfigJk), HeroSays(Texts.WhatAreYouSaying), PortraitSays(Texts.DfkljklsjRkjEjjjjjj), HeroThinks(Texts.LooksLikeHeCan)]),
    ];

    /// <summary>The talk about relics that crack. One of the <see cref="Events"/> may follow it.</summary>
    static (int Victories, Cue[] Talk) RelicEvent =>
        (Thresholds.StartAllLvlRelic + 2, [HeroSays(Texts.YouSaidThatI), PortraitSays(Texts.RightItCouldCrack), HeroSays(Texts.WhatYouLiedTo), PortraitSays(Texts.EvenIfYourRelic), HeroThinks(Texts.EverythingInThisManor), Pause(1)]);

    /// <summary>Returns the talk that plays after this many victories over all portraits together. Usually empty.</summary>
    public static Cue[] GetCues(int victoryCount)
    {
        // Only an exact match counts, not a number that has been passed: a talk set to 4 plays
        // after the fourth victory, and not after the third or the fifth.
        bool IsNow((int Victories, Cue[]) talk) => talk.Victories == victoryCount;
        // Take(1) applies to Events alone, so the relic talk does not use up the single place
        // there. If StartAllLvlRelic were 5, the relic talk would match 7; an entry of Events with
        // 7 would follow it, and a second entry with 7 would be dropped, so table order decides
        // between equals. No match gives an empty array, not null. Both tables are properties that
        // build their cues anew on each call.
        return [.. new[] { RelicEvent }.Where(IsNow).Concat(Events.Where(IsNow).Take(1)).SelectMany(now => now.Talk)];
    }
}

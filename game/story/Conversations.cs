/*
 * Turns a count of victories into a list of cues, which the caller runs in order. The
 * conversations are rows of a table, each keyed by an exact count and built from small factories
 * that wrap a text, a sound or a time in a delegate. After picks the rows whose count matches and
 * joins their cues; nothing is said or played until a cue is called with the scene and the beaten
 * portrait. Afterwards does that, yielding what each cue returns before it calls the next. No
 * state is kept here, so the same count gives the same talk again.
 */
namespace VellowMere;

/// <summary>What they talk about between the battles: a few words after some victories, by how many there have been over all three.
/// "It" is the portrait that has just been beaten, whichever that is.</summary>
public static class Conversations
{
    /// <summary>One thing that is said, heard or waited for.</summary>
    public delegate Wait Cue(SpeakingScene scene, PortraitFigure beaten);

    /// <summary>
    /// The words are read from Texts when the row is built, and the returned cue only holds on to
    /// them.
    /// </summary>
    static Cue Man(string[] words) => (scene, _) => scene.Say(words);
    /// <summary>
    /// The portrait comes in when the cue is called, so one row serves whichever portrait was
    /// beaten.
    /// </summary>
    static Cue It(string[] words) => (scene, beaten) => scene.Say(beaten, words);
    /// <summary>
    /// Takes a single string where Man and It take an array, so a text has to be of the right type
    /// for its cue.
    /// </summary>
    static Cue Thought(string words) => (scene, _) => scene.Think(words);
    static Cue Pause(double seconds) => (_, _) => Seconds(seconds);
    /// <summary>
    /// The sound starts when the cue is called, not when the table is built.
    /// </summary>
    static Cue Heard(SfxId sound) => (_, _) =>
    {
        SoundManager.PlayAlone(sound);
        // Gives back neither a speech nor a time to wait for; where a silence has to follow, the
        // row adds a Pause, as after the footsteps.
        return default;
    };

    /// <summary>In the language of the moment. Where two come together, the first one counts.</summary>
    static (int Victories, Cue[] Talk)[] Table =>
    [
        (Thresholds.StartAllLvlRelic, [Man(Texts.SoThisJunkAllows), It(Texts.NothingBecomesOutdatedIn), Thought(Texts.ICanNotHold)]),
        (4, [Man(Texts.Huh), It(Texts.EllipsisCrackEvent), Man(Texts.YourFaceJustCracked), It(Texts.Nothing), Thought(Texts.SomethingIsDefinitelyGoing)]),
        (Thresholds.StartAllLvlTimeAwaken, [It(Texts.WeUnderestimatedYou), Man(Texts.WhatDoesThatMean), It(Texts.EveryHourOneOf), Man(Texts.ThatSUnfair), It(Texts.NotThatUnfairWhen), Thought(Texts.ItSBetterTo)]),
        (Thresholds.EventRedfrag, [Thought(Texts.WheneverIBreakA), Thought(Texts.InterestingTheyAreMysteriously), It(Texts.WhatAreYouDoing), Man(Texts.WhatNothing), Thought(Texts.JunkNoBetterTo)]),
        (Thresholds.StartAllLvlStones, [Thought(Texts.TheSmallRedFragments), Man(Texts.Wow), It(Texts.ItSeemsLikeYou), Man(Texts.IMJustGetting)]),
        (Thresholds.StartAllLvlMedi, [Thought(Texts.WheneverIWinThe), Thought(Texts.IfIStayThe), Thought(Texts.ItSAboutMentality)]),
        (Thresholds.EventGuessName, [Man(Texts.WellIGuessI), It(Texts.StillYouDonT), Man(Texts.ThePersonWhoDon), It(Texts.ThisGameMeansEverything), Thought(Texts.WhyDoTheyObsess)]),
        (Thresholds.EventScare, [Thought(Texts.SuddenlyIRealizeSomething), Thought(Texts.AmICrazyOr), Heard(SfxId.HeartBeat), Thought(Texts.IThinkMyHeart), Thought(Texts.ThereMustBeA)]),
        (Thresholds.EventLose, [Man(Texts.WhatIfTimeIs), It(Texts.YouWillNotRemember), Man(Texts.NoWayThisIs), Heard(SfxId.Laugh), It(Texts.SoYouReallyWant), Thought(Texts.WhatIsItTalking)]),
        (Thresholds.EventWhoYouAre, [Heard(SfxId.Locked), Thought(Texts.WhereIsItsVoice), It(Texts.DonTTouchIt), Man(Texts.WhatOnEarthAre), It(Texts.WeHaveAlwaysBelonged), Man(Texts.SpeakingPortraitComeOn), It(Texts.ThisPortraitIsJust)]),
        (Thresholds.EventWhoIam, [Man(Texts.BeforeLosingMyMemory), It(Texts.AtLeastYouWere), Man(Texts.IWasSoClever), It(Texts.YouCanNotControl)]),
        (Thresholds.EventSomebodyHere, [Heard(SfxId.Footstep), Pause(1.5), Thought(Texts.JustNowIHeard), Man(Texts.HeyIMHere), It(Texts.ItSeemsLikeYou2), Thought(Texts.ILookedAroundAgain)]),
        (Thresholds.EventScribble, [Heard(SfxId.Strange), Thought(Texts.IFoundOutSome), Thought(Texts.TheRestOfThem), Thought(Texts.WhoAreTheyProbably), Thought(Texts.WhatIsForSure)]),
        (Thresholds.EventCoat, [Heard(SfxId.Rain), Thought(Texts.IHadNotRealized), Thought(Texts.ItIsStillRainy), Thought(Texts.ItLooksLikeI), Thought(Texts.BeforeILostMy)]),
        (Thresholds.EventYouWillLose, [It(Texts.WellYouAreNot), Man(Texts.YouSayWhat), It(Texts.ConsideringTheRemainingTime), Thought(Texts.ItSNotOver)]),
        (Thresholds.EventSoftHat, [Thought(Texts.IMTakingA), Heard(SfxId.Strange), Thought(Texts.HuhOutsideOfThe), Man(Texts.HeyHelpOverHere), Thought(Texts.HeGesturesShushAt), Thought(Texts.ItSObviousThat)]),
        (Thresholds.EventPromise, [Man(Texts.SeemsLikeIAlmost), Man(Texts.IfIWinThis), It(Texts.IMDifferentFrom)]),
        (Thresholds.EventWhenEnd, [Thought(Texts.HowMuchLongerDo), It(Texts.KjhagkJfkdSkjfigJk), Man(Texts.WhatAreYouSaying), It(Texts.DfkljklsjRkjEjjjjjj), Thought(Texts.LooksLikeHeCan)]),
    ];

    /// <summary>Once he has used a relic; whatever else there is to say comes after it.</summary>
    static (int Victories, Cue[] Talk) OfRelics =>
        (Thresholds.StartAllLvlRelic + 2, [Man(Texts.YouSaidThatI), It(Texts.RightItCouldCrack), Man(Texts.WhatYouLiedTo), It(Texts.EvenIfYourRelic), Thought(Texts.EverythingInThisManor), Pause(1)]);

    /// <summary>Nothing after most victories.</summary>
    public static Cue[] After(int victories)
    {
        // The count must match exactly: a talk whose number has been passed is not made up for
        // later.
        bool IsNow((int Victories, Cue[]) talk) => talk.Victories == victories;
        // Take(1) limits the table alone, so the relic talk can come on top of a row, and before
        // it. If StartAllLvlRelic were 2, four victories would give the six relic cues and then
        // the five of row 4. If it were 4, two rows would match and only the upper one would be
        // told. Without a match the array is empty, and the caller's loop does nothing.
        return [.. new[] { OfRelics }.Where(IsNow).Concat(Table.Where(IsNow).Take(1)).SelectMany(now => now.Talk)];
    }
}

/*
 * Gives the texts of the game members whose names are also their IDs in TextTable. A member calls
 * Pages, Text or Fill, which get that name from the compiler through CallerMemberName and look it
 * up in the language of the current world. No text is kept here, so a change of Language shows at
 * the next read, while a string already handed out stays as it was. A new text needs a member and
 * an entry of exactly the same name in a text file; the compiler does not compare them, and
 * reading a member without an entry throws.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace VellowMere;

/// <summary>All texts in the current language, named after their first English words. Arrays have one entry per page.
/// assets/texts/ says who speaks a text, and where.</summary>
public static class Texts
{
    /// <summary>Codes of the languages in the text files.</summary>
    public const string Korean = "KOR", English = "ENG", German = "GER", Japanese = "JPN";

    /// <summary>Languages to choose from, in the order of the saved setting. Japanese is not translated yet.</summary>
    public static readonly string[] Languages = [Korean, English, German];

    /// <summary>
    /// The keys are held weakly, so a world that is no longer used can be collected together with
    /// its language. Worlds are told apart by reference, not by equality.
    /// </summary>
    static readonly ConditionalWeakTable<World, string> languagesByWorld = [];

    /// <summary>One of <see cref="Languages"/>. Each world has its own, at first English.</summary>
    public static string Language
    {
        // Asks the table at each read, so two worlds can run side by side in different languages:
        // German set in one leaves another, where nothing was set, in English. World.Current must
        // not be null, as the table accepts no null key.
        get => languagesByWorld.TryGetValue(World.Current, out var language) ? language : English;
        // Replaces an earlier choice of the same world. The code is not checked against Languages:
        // one that the text files lack is stored as well, and GetPages then answers with the
        // single page "error", or an empty one for Japanese.
        set => languagesByWorld.AddOrUpdate(World.Current, value);
    }

    /// <summary>
    /// The compiler fills in id with the name of the calling member: WhereAmI =&gt; Pages() asks
    /// for the entry WhereAmI. The array is a copy made for this call, so a caller may change it
    /// without spoiling the table, but should not read the property anew for each page of a loop.
    /// It has at least one page, since a missing translation gets a substitute page.
    /// </summary>
    static string[] Pages([CallerMemberName] string id = "") => TextTable.GetPages(id, Language);
    /// <summary>
    /// Takes the first page only. If a text gets a second page in its file, its member has to
    /// become a string[] that calls Pages, or the new page is not shown.
    /// </summary>
    static string Text([CallerMemberName] string id = "") => TextTable.GetPages(id, Language)[0];

    /// <summary>
    /// The id is passed on to Text by hand; otherwise Text would take the name of its own caller
    /// and look for an entry called Fill. The values replace {0}, {1} and so on. A text that asks
    /// for more values than it gets throws a FormatException, surplus values are ignored, and a
    /// literal brace has to be doubled. Where the translation is missing, the result is just
    /// "error", without the values.
    /// </summary>
    static string Fill(object[] values, [CallerMemberName] string id = "") =>
        string.Format(CultureInfo.InvariantCulture, Text(id), values);

    // title.txt
    public static string Accept => Text();
    /// <summary>
    /// Evaluated at each read, not once at the start. A label that keeps the string has to read it
    /// again after the language changes.
    /// </summary>
    public static string Quit => Text();
    public static string PleaseUseHeadphonesFor => Text();
    public static string YouNeedToUse => Text();
    public static string Presents => Text();
    public static string Vellow => Text();
    public static string Mere => Text();

    // prologue.txt
    public static string[] WhereAmI => Pages();
    public static string IWokeUpIn => Text();
    /// <summary>
    /// A page is one line of its language in the text file: two lines that start with GER give two
    /// pages, in the order of the file. The characters \n inside a line only break the line within
    /// its page.
    /// </summary>
    public static string[] ArrWhatHappenedTo => Pages();
    public static string ILookedAroundTo => Text();
    public static string[] ThisDoorIsAlso => Pages();
    public static string ThereIsADark => Text();
    public static string[] WeirdLooksAlive => Pages();
    public static string[] AndYouLookConfused => Pages();
    public static string[] WhatTheWhoAre => Pages();
    public static string[] ANameIsVery => Pages();
    public static string[] WhatAreYouTalking => Pages();
    public static string[] TalkativeILlAnswer => Pages();
    public static string[] NowAnswerMeWhere => Pages();
    public static string[] MyNameStartsWith => Pages();
    public static string[] AndThatSAll => Pages();
    public static string[] InHereYourName => Pages();
    /// <summary>
    /// The spelling is the ID. Correcting it here alone would make the look-up throw, so the header
    /// in the text file has to change with it.
    /// </summary>
    public static string[] RidiclousYouDonT => Pages();
    public static string[] Scene001Ellipsis => Pages();
    public static string SeemsLikeIHave => Text();
    public static string[] StopPlayingWithMe => Pages();
    public static string[] WhyShouldIBut => Pages();
    public static string[] WaitIDonT => Pages();
    public static string[] YeeesSomebodyHasKnown => Pages();
    public static string[] Holy => Pages();
    public static string[] OneVictoryOneAnswer => Pages();
    public static string[] NowWhoHasTaken => Pages();
    public static string[] NotSoFastDo => Pages();
    public static string[] WhoeverOfYouStole => Pages();
    public static string[] PreciselyAndHurryIf => Pages();
    public static string[] What7Days => Pages();
    public static string WhoHasTakenMy => Text();
    public static string[] ThisIsGoodWe => Pages();
    public static string[] WhyShouldIJust => Pages();
    public static string IHaveOnly7 => Text();
    public static string[] LikeWeSaidYou => Pages();

    // events.txt
    public static string[] Huh => Pages();
    /// <summary>
    /// The file names above the groups only sort this list. All files are read into one dictionary,
    /// so an ID must be unique across them, and a text may move to another file without a change to
    /// its member.
    /// </summary>
    public static string[] EllipsisCrackEvent => Pages();
    public static string[] YourFaceJustCracked => Pages();
    public static string[] Nothing => Pages();
    public static string SomethingIsDefinitelyGoing => Text();
    public static string WheneverIBreakA => Text();
    public static string InterestingTheyAreMysteriously => Text();
    public static string[] WhatAreYouDoing => Pages();
    public static string[] WhatNothing => Pages();
    public static string JunkNoBetterTo => Text();
    public static string TheSmallRedFragments => Text();
    public static string[] Wow => Pages();
    public static string[] ItSeemsLikeYou => Pages();
    public static string[] IMJustGetting => Pages();
    public static string WheneverIWinThe => Text();
    public static string IfIStayThe => Text();
    public static string ItSAboutMentality => Text();
    public static string[] SoThisJunkAllows => Pages();
    public static string[] NothingBecomesOutdatedIn => Pages();
    public static string ICanNotHold => Text();
    public static string[] YouSaidThatI => Pages();
    public static string[] RightItCouldCrack => Pages();
    public static string[] WhatYouLiedTo => Pages();
    public static string[] EvenIfYourRelic => Pages();
    public static string EverythingInThisManor => Text();
    public static string[] WeUnderestimatedYou => Pages();
    public static string[] WhatDoesThatMean => Pages();
    public static string[] EveryHourOneOf => Pages();
    public static string[] ThatSUnfair => Pages();
    public static string[] NotThatUnfairWhen => Pages();
    public static string ItSBetterTo => Text();
    public static string SuddenlyIRealizeSomething => Text();
    public static string AmICrazyOr => Text();
    public static string IThinkMyHeart => Text();
    public static string ThereMustBeA => Text();
    public static string[] WhatIfTimeIs => Pages();
    public static string[] YouWillNotRemember => Pages();
    public static string[] NoWayThisIs => Pages();
    public static string[] SoYouReallyWant => Pages();
    public static string WhatIsItTalking => Text();
    public static string WhereIsItsVoice => Text();
    public static string[] DonTTouchIt => Pages();
    public static string[] WhatOnEarthAre => Pages();
    public static string[] WeHaveAlwaysBelonged => Pages();
    public static string[] SpeakingPortraitComeOn => Pages();
    public static string[] ThisPortraitIsJust => Pages();
    public static string[] BeforeLosingMyMemory => Pages();
    public static string[] AtLeastYouWere => Pages();
    public static string[] IWasSoClever => Pages();
    public static string[] YouCanNotControl => Pages();
    public static string[] WellIGuessI => Pages();
    public static string[] StillYouDonT => Pages();
    public static string[] ThePersonWhoDon => Pages();
    public static string[] ThisGameMeansEverything => Pages();
    public static string WhyDoTheyObsess => Text();
    public static string JustNowIHeard => Text();
    public static string[] HeyIMHere => Pages();
    /// <summary>
    /// A text of its own, not a later page of ItSeemsLikeYou. The digit belongs to the ID and keeps
    /// two texts with the same first words apart; a second entry with an equal ID would stop the
    /// whole table from loading.
    /// </summary>
    public static string[] ItSeemsLikeYou2 => Pages();
    public static string ILookedAroundAgain => Text();
    public static string IFoundOutSome => Text();
    public static string TheRestOfThem => Text();
    public static string WhoAreTheyProbably => Text();
    public static string WhatIsForSure => Text();
    public static string[] WellYouAreNot => Pages();
    public static string[] YouSayWhat => Pages();
    public static string[] ConsideringTheRemainingTime => Pages();
    public static string ItSNotOver => Text();
    public static string IHadNotRealized => Text();
    public static string ItIsStillRainy => Text();
    public static string ItLooksLikeI => Text();
    public static string BeforeILostMy => Text();
    public static string IMTakingA => Text();
    public static string HuhOutsideOfThe => Text();
    public static string[] HeyHelpOverHere => Pages();
    public static string HeGesturesShushAt => Text();
    public static string ItSObviousThat => Text();
    public static string[] SeemsLikeIAlmost => Pages();
    public static string[] IfIWinThis => Pages();
    public static string[] IMDifferentFrom => Pages();
    public static string HowMuchLongerDo => Text();
    public static string[] KjhagkJfkdSkjfigJk => Pages();
    public static string[] WhatAreYouSaying => Pages();
    public static string[] DfkljklsjRkjEjjjjjj => Pages();
    public static string LooksLikeHeCan => Text();

    // demise.txt
    public static string[] Finally2 => Pages();
    public static string[] Aaaaaaaaaaaaaaaaaaaaaaaagh => Pages();
    public static string TremendousAmountOfMemories => Text();
    /// <summary>
    /// Differs from the longer cry above just in the number of letters. The look-up compares each
    /// character and its case, so copy such names instead of typing them.
    /// </summary>
    public static string[] Aaaaaaaaaaagh => Pages();
    public static string Think => Text();
    public static string[] Argh2 => Pages();
    public static string IPunchedThePortrait => Text();
    public static string[] Ahh => Pages();
    public static string ItWasnTA => Text();
    public static string[] YouStoppedTheProcedure => Pages();
    public static string IDidnTSee => Text();
    public static string[] TheMemoryWasSomething => Pages();
    public static string[] AndYouUsedViolence => Pages();
    public static string SoOneOfRemaining => Text();
    public static string[] GettingTheWholeMemory => Pages();
    public static string[] ICanDoThis => Pages();
    public static string[] ItSComingAaaaaaaaaaaaagh => Pages();
    public static string ThisPortraitHasAges => Text();
    public static string[] Argh => Pages();
    public static string[] Arrrr => Pages();
    public static string[] SoItWasYou => Pages();
    public static string[] YouDonTRemember => Pages();
    public static string[] WhatStopPlayingWith => Pages();
    public static string[] YouAreGoingTo => Pages();
    public static string[] NoNoNoAaaagh => Pages();
    public static string[] YouMayHurtYour => Pages();
    public static string IHadToBreak => Text();
    public static string BeforeILostMy2 => Text();
    public static string[] AtLastIMade => Pages();
    public static string[] WaitThatTimerStill => Pages();
    public static string[] NowWhat => Pages();
    public static string[] YouFinallyFoundOut => Pages();
    public static string[] IAlreadyManagedTo => Pages();
    public static string[] AsYouSayThis => Pages();
    public static string YouReallyThinkIt => Text();
    public static string[] WhoWhatAreYou => Pages();
    public static string[] EllipsisLastDemise => Pages();

    // ending.txt
    public static string[] NoNoNoNo => Pages();
    public static string[] Finally => Pages();
    public static string[] IHaveToEndure => Pages();
    public static string[] ArrrrrrrIMGonna => Pages();
    public static string IRememberMyName => Text();
    public static string IAlsoRememberWho => Text();
    public static string[] OhMyHead => Pages();
    public static string[] YouLookConfused => Pages();
    public static string AllPlannedAndDeveloped => Text();
    public static string DeveloperName => Text();
    public static string TheManorWillBe => Text();
    /// <summary>
    /// The first of three sets from which TimeIsUpScene.ShowVerdict picks by the number of fallen
    /// portraits: verdict, the hero's answer, farewell. This one, up to TooLate, is for 0 or 1.
    /// </summary>
    public static string[] TimeIsUpYou => Pages();
    public static string[] ItWasYouI => Pages();
    public static string[] TooLate => Pages();
    /// <summary>
    /// For exactly two fallen portraits, up to EnjoyTheRestOf2. The digits at the end of the names
    /// have nothing to do with that number.
    /// </summary>
    public static string[] TimeIsUpSo => Pages();
    public static string[] NoNoNoNo2 => Pages();
    public static string[] EnjoyTheRestOf2 => Pages();
    /// <summary>
    /// For three or more, the remaining case of the switch.
    /// </summary>
    public static string[] TimeIsUpYour => Pages();
    public static string[] ThisIsUnfairI => Pages();
    public static string[] EnjoyTheRestOf => Pages();
    /// <summary>
    /// GameOverCard reads this when it is built. GameOver in the battle group is another entry, so
    /// a change to one leaves the other as it is.
    /// </summary>
    public static string GameOver2 => Text();
    /// <summary>
    /// This and the next three are spoken in turn by the stranger and the hero at the lake, the
    /// stranger first.
    /// </summary>
    public static string[] Wait => Pages();
    public static string[] ArghWhatTheWho => Pages();
    public static string[] WellWellWellIt => Pages();
    public static string[] WhatAreYouTalking2 => Pages();
    /// <summary>
    /// The amount owned goes into {0} and the price into {1}. Both are objects, so the compiler
    /// would not notice if they were swapped. A translation may name them in either order, as the
    /// numbers in the braces decide.
    /// </summary>
    public static string YouHaveBlueFragments(object owned, object price) => Fill([owned, price]);
    /// <summary>
    /// Label of the accepting button in OfferProgressRestore, if the player has enough blue
    /// fragments. Continue2 also builds this text into its own, so a change of wording shows in
    /// both.
    /// </summary>
    public static string Continue => Text();
    public static string YourFragmentsUnlockedRed => Text();

    // hall.txt
    public static string[] APromiseIsA => Pages();
    public static string EnjoyingTheGamePlease => Text();
    public static string RateIt => Text();
    public static string EnjoyingTheGameTell => Text();
    public static string CopyALine => Text();
    public static string YouEarnedRedFragments(object earned, object more) => Fill([earned, more]);
    public static string Confirmed => Text();
    public static string MoreRedFragments => Text();
    public static string NothingForHalfAShow => Text();

    // corridor.txt
    public static string Corridor => Text();
    public static string Day => Text();
    public static string Days => Text();
    public static string Week(object number) => Fill([number]);
    public static string DailyBonus(object amount) => Fill([amount]);
    public static string ChooseYourNextEnemy => Text();
    public static string TouchThePortraitBelow => Text();
    public static string PressTheRedButton => Text();
    public static string CheckOutNewMenu => Text();
    public static string NoResponseHmmI => Text();
    public static string[] WaitWaitWaitI => Pages();
    public static string[] HereWeGo => Pages();
    public static string StepsMoreToThe(object steps) => Fill([steps]);
    /// <summary>
    /// Takes the same value as StepsMoreToThe but reads another entry. The caller chooses between
    /// the two by name; the value has no part in it.
    /// </summary>
    public static string StepsMoreToThe2(object steps) => Fill([steps]);

    // battle.txt
    public static string ThePortrait => Text();
    public static string Vellow2 => Text();
    public static string NoRelic => Text();
    public static string NextAttack => Text();
    public static string WarningTheRagingPortrait => Text();
    public static string SpinDropTheBlocks => Text();
    public static string GatherSmallRedJewels => Text();
    public static string BigJewelsAreDestroyable => Text();
    public static string TouchItOnceAgain => Text();
    public static string EveryFlashingBlocksWill => Text();
    public static string IfAGrayBlock => Text();
    public static string LightningIndicatesWhereThe => Text();
    public static string TheJewelsWithinIts => Text();
    public static string StrongerOrMoreExplosions => Text();
    public static string TheRedNumberOn => Text();
    public static string ExplosiveRange => Text();
    public static string TotalDamage(object damage) => Fill([damage]);
    public static string TotalDamage2(object damage) => Fill([damage]);
    public static string Faint => Text();
    public static string Hesitation => Text();
    public static string[] WellINeedSome => Pages();
    public static string[] EverythingTurnsToThe => Pages();
    public static string[] GiveMeMoreBlood => Pages();
    public static string[] IFeelMuchBetter => Pages();
    public static string[] ICanHearThe => Pages();
    public static string[] ICouldUseA => Pages();
    public static string[] SomeOfThoseStones => Pages();
    public static string[] ItSAllToo => Pages();
    public static string[] YouReWastingMy => Pages();
    public static string[] Gotcha => Pages();
    public static string[] YouThinkYouCan => Pages();
    public static string[] Stuffy => Pages();
    public static string[] WhatAreYouLooking => Pages();
    public static string[] ItSMyMistake => Pages();
    public static string[] YouAreNothing => Pages();
    public static string LeaveSomeOfThe => Text();
    public static string YouWin => Text();
    public static string Defeated => Text();
    public static string ContinueWatchTheAd(object health) => Fill([health]);
    /// <summary>
    /// The text of Continue is read first, under its own ID, and then put into {0} of the entry
    /// Continue2. Both look-ups use the current language. If Continue is not translated, its
    /// "error" ends up inside this text.
    /// </summary>
    public static string Continue2 => Fill([Continue]);
    public static string GameOver => Text();
    public static string TheStageWillNotCount => Text();
    public static string YouDidnTWatch => Text();

    // tutorial.txt
    public static string FlickLeftOrRight => Text();
    public static string TapAnywhereOnThe => Text();
    public static string FlickDownToDrop => Text();
    public static string LetSPracticeIt => Text();
    public static string TheEnemiesHealthGauge => Text();
    public static string FromNowOnThe => Text();
    public static string SmallGrayStonesWill => Text();
    public static string YourLifeGaugeIs => Text();
    public static string WheneverYouDropThe => Text();
    public static string ThisEnemyUsesA => Text();
    public static string TouchTheBigPurple => Text();
    public static string ThisEnemyUsesA2 => Text();
    public static string ThisEnemyUsesA3 => Text();
    public static string OnceYouUnlockBigger => Text();
    public static string IfYouSpendRed => Text();

    // relics.txt
    public static string DustyDiary => Text();
    /// <summary>
    /// The portrait in the member's name comes first, in {0}, and the other one in {1}. Which one
    /// is second changes from relic to relic: the elder here, the knight in VsTheLadyPortrait2.
    /// Check the order at each call, because a wrong one still compiles and shows the percentages
    /// for the wrong portraits.
    /// </summary>
    public static string VsTheLadyPortrait3(object ladyPercent, object elderPercent) => Fill([ladyPercent, elderPercent]);
    public static string RedRing => Text();
    public static string VsTheElderPortrait(object elderPercent, object knightPercent) => Fill([elderPercent, knightPercent]);
    public static string OldWatch => Text();
    public static string VsTheKnightPortrait3(object knightPercent, object ladyPercent) => Fill([knightPercent, ladyPercent]);
    public static string LuckyCoin => Text();
    /// <summary>
    /// Of the three Vs names that end in 2, the second value is the knight for the lady, the elder
    /// for the knight and the lady for the elder. In those with a 3 or no digit it is the elder,
    /// the lady and the knight, in the same order.
    /// </summary>
    public static string VsTheLadyPortrait2(object ladyPercent, object knightPercent) => Fill([ladyPercent, knightPercent]);
    public static string DevilStatue => Text();
    public static string VsTheKnightPortrait2(object knightPercent, object elderPercent) => Fill([knightPercent, elderPercent]);
    public static string BrokenDagger => Text();
    public static string VsTheElderPortrait2(object elderPercent, object ladyPercent) => Fill([elderPercent, ladyPercent]);
    public static string Gauntlet => Text();
    public static string VsTheLadyPortrait(object ladyPercent, object elderPercent) => Fill([ladyPercent, elderPercent]);
    public static string GlassBall => Text();
    public static string VsTheElderPortrait3(object elderPercent, object knightPercent) => Fill([elderPercent, knightPercent]);
    public static string RedCandle => Text();
    public static string VsTheKnightPortrait(object knightPercent, object ladyPercent) => Fill([knightPercent, ladyPercent]);
    public static string Inventory => Text();
    public static string Empty => Text();
    public static string New => Text();
    public static string SelectTheRelicYou2 => Text();
    public static string Start => Text();
    public static string SelectTheRelicYou => Text();
    public static string Repair => Text();
    public static string YouFoundSomethingOn => Text();
    public static string TheBagIsFull => Text();
    public static string DropIt => Text();
    public static string YourRelicGotDamaged => Text();
    public static string TheDefeatMakesIt => Text();
    /// <summary>
    /// The four texts from TheDefeatMakesIt to TheDefeatMakesIt4 are separate entries. Nothing here
    /// ties them to a number or a state, so the caller has to pick one by name.
    /// </summary>
    public static string TheDefeatMakesIt2 => Text();
    public static string TheDefeatMakesIt3 => Text();
    public static string TheDefeatMakesIt4 => Text();
    public static string TheLadySCruelty => Text();
    public static string TheElderPortraitS => Text();
    public static string TheKnightPortraitS => Text();

    // meditation.txt
    public static string Meditation => Text();
    public static string ChooseTheAbilityTo => Text();
    public static string Upgrade => Text();
    public static string Upgrading => Text();
    public static string FinishUpgradeNow => Text();
    public static string Max => Text();
    public static string YouCanOnlyDo => Text();
    /// <summary>
    /// Here and in the similar texts below, current fills {0} and next fills {1}. Fill formats in
    /// the invariant culture, so a float of 1.5 keeps its point even in German. To get 1,5, pass
    /// the string that NumberMarkup.ToLocalString returns; strings are inserted unchanged.
    /// </summary>
    public static string YourHealthPointsIncrease(object current, object next) => Fill([current, next]);
    public static string YourBulletDamageIncreases(object current, object next) => Fill([current, next]);
    public static string WhenClearingTheStage(object current, object next) => Fill([current, next]);
    public static string TheMeditationSkillUpgrade(object current, object next) => Fill([current, next]);
    public static string ThePurpleStoneS(object current, object next) => Fill([current, next]);
    public static string TheBlackStoneS(object current, object next) => Fill([current, next]);
    public static string IncreasesTheChanceThat(object current, object next) => Fill([current, next]);
    public static string TheRelicUpgradeCost(object current, object next) => Fill([current, next]);
    public static string TheComboDamageMultipler(object current, object next) => Fill([current, next]);
    public static string TheAdditionalHealthPoints(object current, object next) => Fill([current, next]);
    public static string IncreasesTheChanceOf(object current, object next) => Fill([current, next]);
    public static string ReducesYourEnemyS(object current, object next) => Fill([current, next]);

    // shop.txt
    public static string Stones => Text();
    public static string UnlockBiggerBlocksTo => Text();
    public static string Unlock => Text();
    public static string Shop => Text();
    public static string RedFragments => Text();
    public static string BlueFragments => Text();
    /// <summary>
    /// Puts the text of BlueFragments, in the current language, into {0} of its own entry, so that
    /// a new name for the fragments has to be entered just once for both.
    /// </summary>
    public static string BlueFragments2 => Fill([BlueFragments]);
    public static string WatchingAVideoAd2 => Text();
    public static string YouCanHaveRed(object amount) => Fill([amount]);
    public static string WatchingAVideoAd => Text();
    public static string NoAdvertisementAvailable => Text();

    // menu.txt
    public static string MusicOn => Text();
    public static string MusicOff => Text();
    public static string SoundOn => Text();
    public static string SoundOff => Text();
    public static string VirtualKeypadOn => Text();
    public static string VirtualKeypadOff => Text();
    public static string LanguageEnglish => Text();
    public static string CloudSignIn => Text();
    public static string CloudSignOut => Text();
    public static string CloudSave => Text();
    public static string CloudLoad => Text();
    public static string ShareTheAppWith => Text();
    public static string FeedbackBugReport => Text();
    public static string CreditLicense => Text();
    public static string CouponCode => Text();
    public static string Surrender => Text();
    public static string LookWhatIPlay => Text();
    public static string Copied => Text();
    public static string LogIsThere => Text();
    public static string BestRoundRecord => Text();
    public static string LastRoundRecord => Text();
    public static string Complete(object percent) => Fill([percent]);
    /// <summary>
    /// Whatever stands round the number comes from the entry, so each language can space it in its
    /// own way. The caller has to scale the number: 0.5 is written as 0.5, not as 50.
    /// </summary>
    public static string Percent(object number) => Fill([number]);
    public static string PlayingTime => Text();
    public static string GameProgress => Text();
    public static string ProgressRewards => Text();
    /// <summary>
    /// {0} is the amount and {1} the text of BlueFragments. The latter is read here, so the caller
    /// passes a single value although the entry can use two.
    /// </summary>
    public static string BlueFragmentReward(object amount) => Fill([amount, BlueFragments]);
    /// <summary>
    /// A DateTime passed as it is would be written in the pattern of the invariant culture, month
    /// first, in each language. A caller that wants another form has to pass a finished string.
    /// </summary>
    public static string SavedTimeOnCloud(object time) => Fill([time]);
    public static string NoSavedDataOn => Text();
    public static string RemainingTimeWillBe => Text();
    public static string YourCurrentProgressWill => Text();
    public static string CloudIsDamaged => Text();
    public static string SavedInTheCloud => Text();
    public static string NoCloudFolder(object folder) => Fill([folder]);
    public static string CloudIsClosed(object folder) => Fill([folder]);
    public static string CloudIsSilent(object folder) => Fill([folder]);
    /// <summary>
    /// Braces within the reason are shown as they are, because string.Format looks for placeholders
    /// in the text and not in the values. A null reason leaves its place empty.
    /// </summary>
    public static string CloudHasFailed(object reason) => Fill([reason]);
    public static string Loading => Text();
    public static string YouReceivedCouponReward => Text();
    public static string YouWantToQuit => Text();
    public static string Ok => Text();
    public static string Back => Text();
    public static string NoThanks => Text();
    public static string TryAgain => Text();
    public static string CannotBeReadNow => Text();
    public static string CannotBeSavedNow => Text();
    /// <summary>
    /// The brackets make an array with one element, so the argument fills {0} even if it is an
    /// array or a list. It would then show as the name of its type; join several file names into
    /// one string first.
    /// </summary>
    public static string MakesNoSense(object files) => Fill([files]);
    public static string FileAndLine(object file, object line) => Fill([file, line]);
    public static string IsOpenElsewhere(object folder) => Fill([folder]);
}

/*
 * Builds one hall with its portraits and name plates, and lets a chosen speaker talk in it. Most
 * entry points go through Show, which loads the scene before anything is said; Hall instead writes
 * records and shows silent portraits. Texts for single boxes come from Longest, which ranks the
 * distinct pages of matching speakers by length without markup.
 */
namespace VellowMere;

/// <summary>The three boxes that speak, in a hall with three portraits. The level picks the text: 1 is the longest there is, 2 the next.</summary>
sealed class SpeechShow : SpeakingScene
{
    /// <summary>
    /// Filled in enum order, so a portrait is found by its id cast to int.
    /// </summary>
    readonly PortraitFigure[] portraits;

    SpeechShow()
    {
        Add(new Sprite("hall-wall", 32, 18) { Position = Viewport.Centre });
        portraits = [.. Enum.GetValues<PortraitId>().Select(who => Add(new PortraitFigure(who) { Position = Viewport.Centre + HallWall.Nails[(int)who] }))];
        foreach (var portrait in portraits) Add(new HallPlate(portrait.Who) { Position = portrait.Position - new Vector3(0, HallPlate.Below, 0) });
    }

    /// <summary>
    /// The level is a victory count here, not a text rank. Level 30 gives [33, 30, 30] and counts
    /// Chris alone as fallen; above 30 all fall, Knight last. Records come first, because
    /// LookAsRecorded reads them.
    /// </summary>
    public static void Hall(ShowOptions o)
    {
        Game.ProSv.PortNameLvl = [o.Level + 3, o.Level, o.Level];
        if (o.Level > 30) Shows.AllFall(PortraitId.Knight);
        else if (o.Level == 30) Demise.Count(PortraitId.Chris);
        var scene = new SpeechShow();
        foreach (var portrait in scene.portraits) portrait.LookAsRecorded();
        World.Current.LoadScene(scene);
    }

    /// <summary>A short conversation, to try by hand.</summary>
    public static void Talk(ShowOptions o) => Show(scene => scene.Start(scene.Converse(scene.portraits[(int)o.Portrait])));

    /// <summary>
    /// Yields one speech at a time, so the lines follow one another instead of starting together.
    /// </summary>
    Steps Converse(PortraitFigure portrait)
    {
        yield return Think(Texts.ThereIsADark);
        yield return Say(portrait, Texts.AndYouLookConfused);
        yield return Say(Texts.WhatTheWhoAre);
        yield return Say(portrait, Texts.ANameIsVery);
        yield return Say(Texts.WhatAreYouTalking);
    }

    /// <summary>
    /// The rank starts at 1, and a level below 1 or beyond the number of matching pages throws.
    /// Thoughts are not filtered for portraits.
    /// </summary>
    public static void Portrait(ShowOptions o) => Show(scene => scene.Say(scene.portraits[(int)o.Portrait], Longest(o.Level, speaker => speaker != "man")));
    public static void Man(ShowOptions o) => Show(scene => scene.Say(Longest(o.Level, speaker => speaker == "man", thoughts: false)));
    public static void Thought(ShowOptions o) => Show(scene => scene.Think(Longest(o.Level, speaker => speaker == "man", thoughts: true)));

    /// <summary>
    /// Uses a separate box of its own with a fixed text, so the level has no effect; the portrait
    /// decides the picture and the full name.
    /// </summary>
    public static void Waking(ShowOptions o) => Show(scene =>
    {
        var box = scene.Add(new SpeakingHero());
        box.ChangeHumanSprite(o.Portrait, GameManager.PortNameData[(int)o.Portrait].FullName);
        box.SpeakingMode(Texts.OhMyHead);
    });

    static void Show(Action<SpeechShow> speak)
    {
        var scene = new SpeechShow();
        World.Current.LoadScene(scene);
        speak(scene);
    }

    /// <summary>His thoughts begin with a blank.</summary>
    static string Longest(int rank, Predicate<string> speaks, bool? thoughts = null) =>
        Moods.Lines().Where(line => speaks(line.Speaker)).SelectMany(line => TextTable.Find(line.Text, Texts.Language)).Distinct()
            .Where(page => thoughts == null || page.StartsWith(' ') == thoughts).OrderByDescending(page => Markup.StripTags(page).Length).ElementAt(rank - 1);
}

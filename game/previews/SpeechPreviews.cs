namespace VellowMere;

/// <summary>Previews of speech and thoughts. `Level`: 1 for the longest text, 2 for the next.</summary>
sealed class SpeechPreviews : DialogueScene
{
    readonly PortraitFigure[] portraits;

    SpeechPreviews()
    {
        Add(new Sprite("hall-wall", 32, 18) { Position = Viewport.Centre });
        portraits = [.. Enum.GetValues<PortraitId>().Select(who => Add(new PortraitFigure(who)
        {
            Position = Viewport.Centre + HallWall.PortraitPositions[(int)who],
        }))];
        foreach (var portrait in portraits)
        {
            var position = portrait.Position - new Vector2(0, HallNamePlate.DistanceBelowPortrait);
            Add(new HallNamePlate(portrait.PortraitId) { Position = position });
        }
    }

    /// <summary>Shows the hall while nobody speaks. `Level`: victories over each portrait, plus three over the lady.</summary>
    public static void LoadHall(PreviewOptions options)
    {
        Game.ProSv.PortNameLvl = [options.Level + 3, options.Level, options.Level];
        if (options.Level > 30) Previews.DefeatAllPortraits(PortraitId.Knight);
        else if (options.Level == 30) StageOutcomes.RecordFall(PortraitId.Chris);
        var scene = new SpeechPreviews();
        foreach (var portrait in scene.portraits) portrait.ShowSavedProgress();
        World.Current.LoadScene(scene);
    }

    /// <summary>Plays a short conversation between the hero and a portrait.</summary>
    public static void LoadTalk(PreviewOptions options) => Load(scene => scene.Start(scene.Converse(scene.portraits[(int)options.PortraitId])));

    Steps Converse(PortraitFigure portrait)
    {
        yield return Think(Texts.ThereIsADark);
        yield return Say(portrait, Texts.AndYouLookConfused);
        yield return Say(Texts.WhatTheWhoAre);
        yield return Say(portrait, Texts.ANameIsVery);
        yield return Say(Texts.WhatAreYouTalking);
    }

    public static void LoadPortraitSpeech(PreviewOptions options) => Load(scene =>
        scene.Say(scene.portraits[(int)options.PortraitId], FindLongText(options.Level, speaker => speaker != "man")));
    public static void LoadHeroSpeech(PreviewOptions options) => Load(scene =>
        scene.Say(FindLongText(options.Level, speaker => speaker == "man", areThoughts: false)));
    public static void LoadThought(PreviewOptions options) => Load(scene =>
        scene.Think(FindLongText(options.Level, speaker => speaker == "man", areThoughts: true)));

    /// <summary>Shows a portrait in human form speaking, as in the ending.</summary>
    public static void LoadEndingSpeech(PreviewOptions options) => Load(scene =>
    {
        var box = scene.Add(new SpeakingHero());
        box.ChangeHumanSprite(options.PortraitId, GameManager.PortNameData[(int)options.PortraitId].FullName);
        box.SpeakingMode(Texts.OhMyHead);
    });

    static void Load(Action<SpeechPreviews> speak)
    {
        var scene = new SpeechPreviews();
        World.Current.LoadScene(scene);
        speak(scene);
    }

    /// <summary>Returns the longest text of a speaker, or the second longest for `rank` 2. `areThoughts` null: speech and thoughts.</summary>
    static string FindLongText(int rank, Predicate<string> isSpeaker, bool? areThoughts = null) =>
        Moods.ReadTable()
            .Where(line => isSpeaker(line.Speaker))
            .SelectMany(line => TextTable.GetPages(line.Text, Texts.Language))
            .Distinct()
            .Where(page => areThoughts == null || page.StartsWith(' ') == areThoughts)
            .OrderByDescending(page => Markup.StripTags(page).Length)
            .ElementAt(rank - 1);
}

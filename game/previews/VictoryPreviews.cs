/*
 * Writes the progress of a run just after a victory into the shared Game state, then shows the
 * hall in one of two ways. SetProgress comes first in both: LoadAfterVictory goes on to prepare
 * the aftermath and adds a SceneDirector, while LoadTalk plays only the conversation.
 */
namespace VellowMere;

/// <summary>Previews of the hall after a victory. `Level`: victories over the portrait.</summary>
static class VictoryPreviews
{
    public static void LoadAfterVictory(PreviewOptions options)
    {
        SetProgress(options);
        StageOutcomes.PrepareAftermath(hasWon: true, options.PortraitId);
        World.Current.PersistentScene.Add(new SceneDirector(SceneEntryMode.Next));
    }

    /// <summary>Plays the conversation after a victory. `Level`: victories over all portraits together.</summary>
    public static void LoadTalk(PreviewOptions options)
    {
        SetProgress(options with { Level = 9 });
        // Has to follow SetProgress, which sets this flag to true.
        Game.PortPrevCrack = false;
        StoryPreviews.Play(new TalkScene(options.Level));
    }

    sealed class TalkScene(int victoryCount) : StoryScene
    {
        public override Steps Play()
        {
            var hall = Add(new Hall());
            yield return Seconds(1);
            foreach (var cue in StoryEvents.GetCues(victoryCount)) yield return cue(this, hall.BeatenPortrait);
        }
    }

    static void SetProgress(PreviewOptions options)
    {
        Game.ProSv.EndTime = Game.Tm.GetTimeAfter(new(5, 12, 40, 31));
        // Level 12 gives [11, 8, 7], and the next line then sets the chosen portrait to 12. The
        // lower limits matter at small levels: level 1 gives [3, 0, 0].
        Game.ProSv.PortNameLvl = [Math.Max(3, options.Level - 1), Math.Max(0, options.Level - 4), Math.Max(0, options.Level - 5)];
        Game.ProSv.PortNameLvl[(int)options.PortraitId] = options.Level;
        if (options.Level > (options.PortraitId == PortraitId.Chris ? 33 : 30)) Previews.DefeatAllPortraits(options.PortraitId);
        (Game.ProSv.PrevPort, Game.PortPrevCrack) = (options.PortraitId, true);
        (Game.MonSv.RedFrag, Game.StageRedFrag, Game.CorRedfragMulti) = (1280, 24, 1.2f);
    }
}

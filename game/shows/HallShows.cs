namespace VellowMere;

/// <summary>The hall after a victory over the portrait, which has been beaten as often as the level says, and what follows.</summary>
static class HallShows
{
    public static void Afterwards(ShowOptions o)
    {
        Records(o);
        World.Current.PersistentScene.Add(new SceneDirector(SceneEntryMode.Next));
    }

    /// <summary>What is said after so many victories over all three.</summary>
    public static void Talk(ShowOptions o)
    {
        Records(o with { Level = 9 });
        Game.PortPrevCrack = false;
        StoryShows.Play(new TalkScene(o.Level));
    }

    sealed class TalkScene(int victories) : StoryScene
    {
        public override Steps Play()
        {
            var hall = Add(new Hall());
            yield return Seconds(1);
            foreach (var cue in Conversations.After(victories)) yield return cue(this, hall.Beaten);
        }
    }

    static void Records(ShowOptions o)
    {
        Game.ProSv.EndTime = Game.Tm.In(new(5, 12, 40, 31));
        Game.ProSv.PortNameLvl = [Math.Max(3, o.Level - 1), Math.Max(0, o.Level - 4), Math.Max(0, o.Level - 5)];
        Game.ProSv.PortNameLvl[(int)o.Portrait] = o.Level;
        if (o.Level > (o.Portrait == PortraitId.Chris ? 33 : 30)) Shows.AllFall(o.Portrait);
        (Game.ProSv.PrevPort, Game.PortPrevCrack) = (o.Portrait, true);
        (Game.MonSv.RedFrag, Game.StageRedFrag, Game.CorRedfragMulti) = (1280, 24, 1.2f);
    }
}

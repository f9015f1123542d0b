namespace VellowMere;

/// <summary>After most victories: the hall with what has come of it, and then perhaps a few words.</summary>
public class PostBattleScene : StoryScene
{
    readonly Hall hall;

    public PostBattleScene() => hall = Add(new Hall());

    public override Steps Play()
    {
        hall.ShowLastHourWater();
        yield return hall.PortraitHall();
        foreach (var cue in StoryEvents.GetCues(Game.TotalLevel)) yield return cue(this, hall.BeatenPortrait);
        yield return Start(ResetMood(hall.BeatenPortrait));
    }
}

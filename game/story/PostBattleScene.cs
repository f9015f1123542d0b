namespace VellowMere;

/// <summary>The scene after most victories: what the victory has brought, and sometimes a talk from <see cref="StoryEvents"/>.</summary>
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

namespace VellowMere;

/// <summary>The scene after most victories: the hall with what the victory has brought, then a talk from <see cref="StoryEvents"/> if there is one.</summary>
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

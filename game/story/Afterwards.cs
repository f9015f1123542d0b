namespace VellowMere;

/// <summary>After most victories: the hall with what has come of it, and then perhaps a few words.</summary>
public class Afterwards : StoryScene
{
    readonly Hall hall;

    public Afterwards() => hall = Add(new Hall());

    public override Steps Play()
    {
        hall.StandUnderWater();
        yield return hall.PortraitHall();
        foreach (var cue in Conversations.After(Game.TotalLevel)) yield return cue(this, hall.Beaten);
        yield return Start(Compose(hall.Beaten));
    }
}

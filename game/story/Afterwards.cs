namespace VellowMere;

/// After most victories: the hall with what has come of it, and then perhaps a few words.
public class Afterwards : StoryScene
{
    readonly Hall hall;

    public Afterwards() => hall = Add(new Hall());

    public override Steps Play()
    {
        yield return hall.PortraitHall();
        for (var i = 0; i < Talk.Length; i++) yield return Talk[i](this, hall.Beaten);
        yield return Start(Compose(hall.Beaten));
    }

    static Conversations.Cue[] Talk => Conversations.After(Game.AllLevels);
}

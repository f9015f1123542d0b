namespace VellowMere;

/// The portrait only talks.
public class Skip : Attack
{
    public override Steps Strike(TurnAfter after)
    {
        yield return Start(Portrait.PortraitTalk(Texts.WellINeedSome));
        Portrait.FinishTurn(after);
    }
}

namespace VellowMere;

/// <summary>The portrait only talks.</summary>
public class Skip : Attack
{
    public override Steps Strike()
    {
        yield return Start(Portrait.PortraitTalk(Texts.WellINeedSome));
    }
}

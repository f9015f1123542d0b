namespace VellowMere;

/// <summary>The portrait only talks.</summary>
public class TalkOnlySkill : SpecialAttack
{
    public override Steps Strike()
    {
        yield return Start(Portrait.PortraitTalk(Texts.WellINeedSome));
    }
}

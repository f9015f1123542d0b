namespace VellowMere;

/// <summary>A special attack in which the portrait only talks.</summary>
public class TalkOnlySkill : SpecialAttack
{
    public override Steps Perform()
    {
        yield return Start(Portrait.PortraitTalk(Texts.WellINeedSome));
    }
}

namespace VellowMere;

/// <summary>Special attack without effect: the portrait only makes a remark.</summary>
public class TalkOnlySkill : SpecialAttack
{
    public override Steps Perform()
    {
        yield return Start(Portrait.PortraitTalk(Texts.WellINeedSome));
    }
}

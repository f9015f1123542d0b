namespace VellowMere;

/// Turns until the portrait's special attack.
public class NextAttackNum : Sprite
{
    readonly Label number = new("", 1.15f) { Place = new(0, -0.4f, 0), Font = Font.Numbers, Ink = Palette.Rose, Outline = 0.13f, Order = 1 };
    Routine? pop;

    public NextAttackNum() : base("next-attack", 3.3f, 2.58f)
    {
        var caption = Add(new Label(Texts.NextAttack.Replace('\n', ' ')) { Place = new(0, 0.68f, 0), Ink = Palette.Gold, Order = 1 });
        caption.Fit(0.46f, 2.45f);
        Add(number);
    }

    public void UpdateNumber(int turns)
    {
        number.Text = $"{turns}";
        BattleSounds.Counted(turns);
        Restart(ref pop, Effects.TextShrink(number, 2, 0.1f));
    }
}

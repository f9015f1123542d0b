/*
 * Shows the turns left on a plaque; it does no counting itself but takes each value through
 * properties that can only be set.
 */
namespace VellowMere;

/// <summary>A plaque with the number of turns until the portrait's special attack.</summary>
public class AttackCountdown : Sprite
{
    readonly Sprite fire = new("next-attack-danger", 3.98f, 3.61f) { Y = 0.125f, IsHidden = true };
    protected readonly Label NumberLabel = new("", 1.15f) { Y = -0.4f, Font = Font.Numbers, TextColour = Palette.Rose, OutlineWidth = 0.13f };

    public AttackCountdown() : base("next-attack", 3.3f, 2.58f)
    {
        Add(fire);
        Add(new Label(Texts.NextAttack.Replace('\n', ' ')) { Y = 0.68f, TextColour = Palette.Gold }).ShrinkToFit(0.46f, 2.3f);
        Add(NumberLabel);
    }

    public int TurnsLeft { set => NumberLabel.Text = $"{value}"; }

    /// <summary>Whether flames surround the countdown.</summary>
    public bool IsBurning
    {
        // The fields start as false leaves them, flames hidden and number in rose, so a new plaque
        // needs no call. FireAlpha has a visible effect only while this is true.
        set
        {
            fire.IsHidden = !value;
            NumberLabel.TextColour = value ? Palette.Parchment : Palette.Rose;
        }
    }
    public float FireAlpha { set => fire.Alpha = value; }
}

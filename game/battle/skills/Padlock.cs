namespace VellowMere;

/// Hangs on whatever the portrait has laid on the player. Its number tells how many of the portrait's turns it still holds.
public class Padlock : Sprite
{
    readonly Func<int> turnsLeft;
    readonly Label number;

    public Padlock(float size, Func<int> turnsLeft) : base("padlock", size, size * 1.125f)
    {
        this.turnsLeft = turnsLeft;
        Add(number = new("", size * 0.55f) { Place = new(0, -size * 0.2f, 0), Font = Font.Numbers, Ink = Palette.Rose, Order = 1 });
    }

    protected override void Created() => Start(CountDown());

    /// At last it springs open.
    Steps CountDown()
    {
        while (turnsLeft() is > 0 and var left)
        {
            number.Text = $"{left}";
            Start(Effects.TextShrink(number, 2, 0.1f));
            while (turnsLeft() == left) yield return Step;
        }
        Effects.PlayParticles(WorldPlace, Bursts.Unlocked);
        Destroy();
    }
}

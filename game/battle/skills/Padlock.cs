/*
 * Compares the attack's TurnsLeft with the number shown in each step and redraws it on a change;
 * at 0 the padlock bursts and destroys itself.
 */
namespace VellowMere;

/// <summary>A padlock that shows for how many turns an attack still lasts.</summary>
public class Padlock(float size, SpecialAttack attack) : Sprite("padlock", size, size * 1.125f)
{
    protected override void OnCreated() => Start(CountDown());

    Steps CountDown()
    {
        var number = Add(new Label("", Width * 0.55f)
        {
            Position = new(0, -Width * 0.2f),
            Font = Font.Numbers,
            TextColour = Palette.Rose,
            DrawOrder = 1,
        });
        // TurnsLeft must be above 0 when this is first reached, or the padlock bursts without
        // showing a number.
        while (attack.TurnsLeft is > 0 and var left)
        {
            number.Text = $"{left}";
            Start(VisualEffect.TextShrink(number, 2, 0.1f));
            while (attack.TurnsLeft == left) yield return Step;
        }
        VisualEffect.PlayParticleAnimation(WorldPosition, Particles.PadlockShards);
        Destroy();
    }
}

/*
 * Loops a countdown on a sample plaque, with the portrait's eyes lit only at zero; the constructor
 * also reads the grid's own count, or 0 without a grid.
 */
using static VellowMere.Props;

namespace VellowMere;

/// <summary>The turns until the portrait's special attack run out.</summary>
class CountdownPage : Page
{
    readonly AttackPlaque plaque;
    readonly PortraitFigure lady = new(PortraitId.Chris, 4.6f) { Position = new(4.4f, -1, 0), Rotation = 15 };

    public CountdownPage() : base(Texts.WheneverYouDropThe)
    {
        Add(Light());
        Add(lady);
        var left = World.Find<Grid>()?.NextAttackNum ?? 0;
        plaque = Show(new AttackPlaque { Position = new(-4, -1.2f, 0), UniformScale = 1.8f, Turns = 4 }, World.Find<NextAttackNum>(), copy => (copy.Turns, copy.Burns) = (left, left < 2));
    }

    public override Steps Play()
    {
        // The first round counts 4, 3, 2, 1, 0; after that each starts at 6, with 0.7 seconds a
        // number.
        for (var turns = 4; ; turns = turns > 0 ? turns - 1 : 6)
        {
            plaque.Turns = turns;
            plaque.Burns = turns == 0;
            if (turns == 0) Hear(SfxId.Strange, "near");
            lady.Start(lady.FadeEyeLight(turns == 0 ? 1 : 0, 0.2f));
            yield return Seconds(0.7);
        }
    }
}

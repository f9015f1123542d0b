/*
 * Loops a sample countdown beside a portrait whose eyes brighten as the count reaches zero. The
 * constructor hands the plaque to ShowCopy along with the battle's own count, which replaces the
 * sample count when PlayExit sends the plaque to its original.
 */
using static VellowMere.PageElements;

namespace VellowMere;

/// <summary>Lesson page: counts down the turns until the portrait's special attack.</summary>
class CountdownPage : Page
{
    readonly AttackCountdown plaque;
    readonly PortraitFigure portrait = new(PortraitId.Chris, 4.6f) { Position = new(4.4f, -1), Rotation = 15 };

    public CountdownPage() : base(Texts.WheneverYouDropThe)
    {
        Add(CandleLight());
        Add(portrait);
        var left = World.Find<Grid>()?.NextAttackNum ?? 0;
        var sample = new AttackCountdown { Position = new(-4, -1.2f), UniformScale = 1.8f, TurnsLeft = 4 };
        plaque = ShowCopy(sample, World.Find<NextAttackNum>(), copy => (copy.TurnsLeft, copy.IsBurning) = (left, left < 2));
    }

    public override Steps Play()
    {
        // The first round runs 4, 3, 2, 1, 0; each later one starts at 6.
        for (var turns = 4; ; turns = turns > 0 ? turns - 1 : 6)
        {
            plaque.TurnsLeft = turns;
            plaque.IsBurning = turns == 0;
            if (turns == 0) PlaySound(SfxId.Strange, "near");
            portrait.Start(portrait.FadeEyeBrightness(turns == 0 ? 1 : 0, 0.2f));
            yield return Seconds(0.7);
        }
    }
}

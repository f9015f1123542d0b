/*
 * Plays an endless loop in which a big gray stone counts down, shoots at the hero and hurts him.
 * The constructor lays out the merge example and hangs the timer on its big stone; Play then runs
 * countdown, shot and hit in turn, and calms the hero before the next round.
 */
using static VellowMere.PageElements;

namespace VellowMere;

/// <summary>Lesson page: four small gray stones merge into a big one, which shoots at the hero.</summary>
class GrayStonePage : Page
{
    readonly HeroFigure hero = new() { Position = new(-7, -2.7f), UniformScale = 0.75f };
    readonly Sprite stone;
    readonly GrayStoneTimer timer = new(3.4f);

    public GrayStonePage() : base(Texts.SmallGrayStonesWill)
    {
        var stones = MergeExample("gray", x: 1.4f);
        // MergeExample puts the merged 2x2 stone last, after four small ones and the arrow.
        stone = stones[^1];
        AddAll([CandleLight(1.4f), hero, .. stones]);
        stone.Add(timer);
    }

    public override Steps Play()
    {
        while (true)
        {
            // Shows 2 and then 1 for a second each; the 0 comes together with the shot.
            for (var left = 2; left > 0; left--)
            {
                timer.ShowTicks(left, 2);
                yield return Seconds(1);
            }
            timer.ShowTicks(0, 2);
            stone.Start(VisualEffect.Bigger(stone, 1.2f, 0.05f));
            PlaySound(SfxId.Bump, "shot");
            var shot = Add(new ParticleEmitter(Particles.ShotAtHero) { Position = stone.Position, UniformScale = 1.5f, DrawOrder = 5 });
            // Waiting for the flight to end keeps the hit sound, shards and hurt face from coming
            // before the shot lands.
            yield return shot.Start(VisualEffect.ArcMove(shot, hero.WorldPosition + new Vector2(0.4f, 0), 3, 2));
            shot.Stop();
            PlaySound(SfxId.Bump, "hit-man");
            PlayBursts(hero.Position, 1, Particles.HitShards);
            hero.Expression = HeroExpression.Hurt;
            yield return Seconds(0.8);
            hero.Expression = HeroExpression.Calm;
        }
    }
}

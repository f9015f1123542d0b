/*
 * Repeats a scene in which a stone counts down on its dial and then shoots at a man. The
 * constructor hangs the dial on the last of the merging stones, which is also where the shot
 * starts. Play waits for the shot to arrive before it shows the hit, then makes the man ready for
 * the next round.
 */
using static VellowMere.Props;

namespace VellowMere;

/// <summary>Gravestones grow together, and what they become shoots at the man.</summary>
class GrayStonePage : Page
{
    readonly StandingMan man = new() { Position = new(-7, -2.7f, 0), UniformScale = 0.75f };
    readonly Sprite stone;
    readonly GrayStoneTimer dial = new(3.4f);

    public GrayStonePage() : base(Texts.SmallGrayStonesWill)
    {
        var stones = Merging("gray", x: 1.4f);
        stone = stones[^1];
        AddAll([Light(1.4f), man, .. stones]);
        stone.Add(dial);
    }

    public override Steps Play()
    {
        while (true)
        {
            // The dial shows 2 and 1 for a second each; 0 comes after the loop, together with the
            // shot.
            for (var left = 2; left > 0; left--)
            {
                dial.Show(left, 2);
                yield return Seconds(1);
            }
            dial.Show(0, 2);
            stone.Start(VisualEffect.Bigger(stone, 1.2f, 0.05f));
            Hear(SfxId.Bump, "shot");
            var shot = Add(new ParticleEmitter(Bursts.StoneShot) { Position = stone.Position, UniformScale = 1.5f, DrawOrder = 5 });
            yield return shot.Start(VisualEffect.ArcMove(shot, man.WorldPosition + new Vector3(0.4f, 0, 0), 3, 2));
            shot.Stop();
            Hear(SfxId.Bump, "hit-man");
            Burst(man.Position, 1, Bursts.Hit);
            man.Bearing = Bearing.Hurt;
            yield return Seconds(0.8);
            man.Bearing = Bearing.Ready;
        }
    }
}

/*
 * Repeats a small scene: a hand taps the jewel, a shot flies to a sample life bar and fills it,
 * and then bar and jewel go back to how they were. Play leads the round, while Heal runs beside it
 * and fills the bar when the shot arrives. Show gets the sample along with the real gauge and
 * BeReal, which copies the real one's fill.
 */
using static VellowMere.Props;

namespace VellowMere;

/// <summary>A finger sets off a big purple jewel, and it fills up a life.</summary>
class TouchPage : Page
{
    const float Wounded = 0.4f;
    static readonly Vector2 place = new(0, -1.8f);

    readonly Sprite jewel = new("purple-2x2", 3.4f, 3.4f) { Position = new(place, 0) }, flash = new("particle-burst", 6, 6) { Position = new(place, 0), Alpha = 0, DrawOrder = 1 };
    readonly GuidingHand hand = new() { DrawOrder = BeforeStage };
    readonly SampleLife life;

    public TouchPage() : base(Texts.TouchTheBigPurple)
    {
        AddAll(Light(0, place.Y), jewel, flash, hand);
        var gauge = World.Find<HeroLifeGauge>()?.Bar;
        life = Show(new SampleLife(gauge, height: 2.4f), gauge, bar => bar.BeReal());
        life.Front.Scale = new(Wounded, 1);
    }

    public override Steps Play()
    {
        while (true)
        {
            yield return hand.Start(hand.Tap(place));
            jewel.Alpha = 0;
            // Not waited for, so that shot and flash are seen together. The flash and the pause
            // after it must outlast the flight, or the bar is lowered before it has been filled.
            Start(Heal());
            yield return flash.Start(VisualEffect.ChangeAlphaElastic(flash, 0, 1, 0.5f));
            flash.Start(VisualEffect.ChangeAlphaElastic(flash, 1, 0, 0.5f));
            yield return Seconds(1.5);
            life.Run(1, Wounded, 0.1f);
            yield return jewel.Start(VisualEffect.ChangeAlphaElastic(jewel, 0, 1, 0.1f));
        }
    }

    Steps Heal()
    {
        var shot = Add(new ParticleEmitter(Bursts.HealShot) { Position = new(place, 0), DrawOrder = 5 });
        // Aims at the end of the filled part: with a length of 3 that is 2 * 3 * 0.4 = 2.4 from
        // the front's position, and -2.4 for a mirrored bar, whose Scale.X is -2.
        yield return shot.Start(VisualEffect.ArcMove(shot, life.Front.WorldPosition + new Vector3(life.Scale.X * life.Length * Wounded, 0, 0), 2, 3));
        shot.Stop();
        if (life.Parent != this) yield break;                   // the page is over, and it flies home
        Hear(SfxId.Ring);
        life.Run(Wounded, 1, 0.1f);
    }
}

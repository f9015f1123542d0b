/*
 * Loops a demonstration in which the hand taps a purple jewel and a healing shot flies to the
 * hero's life bar and fills it. Play handles the tap, the flash and the jewel's return, while Heal
 * runs beside it and moves the bar. Both change the same lifeBar, which leaves this page when
 * PlayExit reparents it.
 */
using static VellowMere.PageElements;

namespace VellowMere;

/// <summary>Lesson page: a tap on a big purple jewel heals the hero.</summary>
class PurpleJewelPage : Page
{
    const float WoundedHealth = 0.4f;
    static readonly Vector2 jewelPosition = new(0, -1.8f);

    readonly Sprite jewel = new("purple-2x2", 3.4f, 3.4f) { Position = jewelPosition };
    readonly Sprite flash = new("particle-burst", 6, 6) { Position = jewelPosition, Alpha = 0, DrawOrder = 1 };
    readonly GuidingHand hand = new() { DrawOrder = FrontDrawOrder };
    readonly SampleLifeBar lifeBar;

    public PurpleJewelPage() : base(Texts.TouchTheBigPurple)
    {
        AddAll(CandleLight(0, jewelPosition.Y), jewel, flash, hand);
        var gauge = World.Find<HeroLifeGauge>()?.Bar;
        lifeBar = ShowCopy(new SampleLifeBar(gauge, y: 2.4f), gauge, bar => bar.CopyOriginalHealth());
        lifeBar.FrontFill.Scale = new(WoundedHealth, 1);
    }

    public override Steps Play()
    {
        while (true)
        {
            yield return hand.Start(hand.Tap(jewelPosition));
            // The jewel is only made transparent, so the same sprite can fade in again at the end
            // of the round.
            jewel.Alpha = 0;
            Start(Heal());
            yield return flash.Start(VisualEffect.ChangeAlphaElastic(flash, 0, 1, 0.5f));
            flash.Start(VisualEffect.ChangeAlphaElastic(flash, 1, 0, 0.5f));
            yield return Seconds(1.5);
            // Lowers the bar to 0.4 again while the jewel returns, ready for the next tap.
            lifeBar.PlayChange(1, WoundedHealth, 0.1f);
            yield return jewel.Start(VisualEffect.ChangeAlphaElastic(jewel, 0, 1, 0.1f));
        }
    }

    Steps Heal()
    {
        var shot = Add(new ParticleEmitter(Particles.HealShot) { Position = jewelPosition, DrawOrder = 5 });
        // The shot aims at the end of the wounded fill. With length 3 and scale 2 that is 2 * 3 *
        // 0.4 = 2.4 units from its start, to the left if the bar is mirrored, as Scale.X is then
        // negative.
        var barEnd = lifeBar.FrontFill.WorldPosition + new Vector2(lifeBar.Scale.X * lifeBar.Length * WoundedHealth, 0);
        yield return shot.Start(VisualEffect.ArcMove(shot, barEnd, 2, 3));
        shot.Stop();
        if (lifeBar.Parent != this) yield break;                // the page is closing, and the bar flies to its original
        PlaySound(SfxId.Ring);
        lifeBar.PlayChange(WoundedHealth, 1, 0.1f);
    }
}

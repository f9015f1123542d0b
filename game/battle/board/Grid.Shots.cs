/*
 * Flies the shots that exploding blocks and gray stones emit, and applies or shows their effect on
 * arrival. `Explode` and `BigGrayBlockAttack` start these coroutines on the grid, so they go on
 * after the block is removed. Each waits for `ShootBullet`, then uses the shot's last position for
 * the number. Heals and hits on the hero change the gauge on arrival, while `DestroyBlocks` deals
 * the portrait's damage as one sum, which `DamageDisplay` splits among the shots.
 */
namespace VellowMere;

/// <summary>This part lets blocks emit shots that heal or hurt on arrival.</summary>
public partial class Grid
{
    /// <summary>
    /// A single cell gives 0.6, a block of 2 by 2 cells 1.5.
    /// </summary>
    static float ShotSize(Block block) => 0.3f + 0.3f * block.Shape.Width() * block.Shape.Height();

    Coroutine ShootBullet(ParticleEmitter shot, Figure to) =>
        ShootBullet(shot, VisualEffect.GetRandomPointNear(to.WorldPosition, 1, 2), 5, 1.5f);

    Coroutine ShootBullet(ParticleEmitter shot, Vector2 to, float height, float speed) => Start(FlyShot(shot, to, height, speed));

    static Steps FlyShot(ParticleEmitter shot, Vector2 to, float height, float speed)
    {
        yield return shot.Start(VisualEffect.ArcMove(shot, to, height, speed));
        shot.Stop();
    }

    static void ShowNumber(string sign, int number, Vector2 position, float size = 0.08f) =>
        FloatingTexts.Show(sign + number, position, 2, FloatingTexts.ScaledSize(size, number));

    /// <summary>Animates a shot to the fragment counter, without adding fragments.</summary>
    Steps FlyRedShotToFragments(Block block)
    {
        var shot = VisualEffect.PlayParticleAnimation(block.Position, Particles.RedShot);
        yield return ShootBullet(shot, RedFrag.WorldPosition - new Vector2(0.5f, 0), -12, 1);
        VisualEffect.CreateFlashbang(shot.Position, 0.5f);
        ShowNumber("+", block.Shape.RedFragmentsForShape(), shot.Position + new Vector2(1.5f, -0.7f), 0.1f);
    }

    /// <summary>Splits a chain reaction's damage among the numbers that its shots show.</summary>
    sealed class DamageDisplay
    {
        /// <summary>
        /// `Damage` is the chain's running total, set by `CountComboHit`; `ShotsInFlight` tells
        /// which shot lands last.
        /// </summary>
        public int Damage, ShotsInFlight;
        int shownDamage;

        /// <summary>
        /// Returns what the total has gained since the last call. If two gray blocks of 10 damage
        /// explode with factors 1 and 1.1, the total goes from 10 to 22, so their shots take 10 and
        /// 12.
        /// </summary>
        public int TakeUnshownDamage()
        {
            var rest = Damage - shownDamage;
            shownDamage = Damage;
            return rest;
        }
    }

    DamageDisplay damageDisplay = new();

    /// <summary>Animates a shot to the portrait and shows the damage, without dealing it.</summary>
    Steps GrayShotHitsPortrait(Block block)
    {
        // The next chain reaction replaces `damageDisplay`, so a shot still in flight must hold on
        // to its own chain's.
        var display = damageDisplay;
        var damage = display.TakeUnshownDamage();
        display.ShotsInFlight++;
        var burstIndex = burstCount;
        var shot = VisualEffect.PlayParticleAnimation(block.Position, Particles.ShotAtPortrait, ShotSize(block));
        yield return ShootBullet(shot, Christina);
        Christina.GetHit(shot.Position);
        BattleSounds.PlayPortraitHit(block.Shape, burstIndex);
        // The factor may have grown since the shots set off, so the last one to land also shows
        // the rest. If none is in flight when the chain ends, `DestroyBlocks` shows it.
        if (--display.ShotsInFlight == 0) damage += display.TakeUnshownDamage();
        Christina.Recoil(damage);
        ShowNumber("-", damage, shot.Position);
        Spawner.Tutorial.OnPortraitHit();
    }

    Steps PurpleShotHealsHero(Block block, bool isTapped)
    {
        var shot = VisualEffect.PlayParticleAnimation(block.Position, Particles.HealShot, isTapped ? ShotSize(block) : 0.6f);
        yield return ShootBullet(shot, Jonathan);
        // Only the first block of a tapped chain gives `HeroBigHeal`, whatever its size; for the
        // others, a big block doubles the small heal.
        var smallHeal = block.IsBig ? 2 * HeroSmallHeal : HeroSmallHeal;
        Heal(Jonathan, HeroLifeGauge, isTapped ? HeroBigHeal : smallHeal, shot.Position);
    }

    Steps PurpleShotHealsPortrait(Block block)
    {
        var shot = VisualEffect.PlayParticleAnimation(block.Position, Particles.HealShot, 0.6f);
        yield return ShootBullet(shot, Christina);
        Heal(Christina, EnemyLifeGauge, block.IsBig ? PortBigHeal : PortSmallHeal, shot.Position);
    }

    void Heal(Figure figure, LifeGauge gauge, int amount, Vector2 position)
    {
        SoundManager.PlaySound(SfxId.Ring, figure is Jonathan ? "" : "portrait");
        figure.GetHeal();
        // After the battle's end the gauge stays as it is, though the animation and number still
        // appear.
        if (!Referee.GameIsEnd) gauge.GetHeal(amount);
        ShowNumber("+", amount, position);
    }

    Steps GrayStoneHitsHero(Block stone)
    {
        BattleSounds.PlayStoneShot(stone);
        var shot = VisualEffect.PlayParticleAnimation(stone.Position, Particles.ShotAtHero, ShotSize(stone));
        yield return ShootBullet(shot, Jonathan);
        var damage = GrayStoneDamage(stone.Shape);
        Jonathan.GetHit(shot.Position);
        BattleSounds.PlayHeroHit(stone.Shape);
        Christina.ShowMood(Mood.Mocking);
        if (!Referee.GameIsEnd) HeroLifeGauge.GetDamage(damage);
        ShowNumber("-", damage, shot.Position);
        // Must follow the damage above, so that the check sees the new life.
        Start(Referee.CheckHeroDeath());
    }

    static int GrayStoneDamage(BlockShape shape)
    {
        // Damage grows by 30% per round and is rounded before the reduction: with 10 per shot,
        // round 3 gives 16.9, so 17, and `TimeAwaken` makes that 13.6, so 14.
        var damage = MathF.Round(MathF.Pow(1.3f, Game.RecSv.Round - 1) * shape.DamagePerShot());
        return (int)MathF.Round(Game.TimeAwaken ? damage * 0.8f : damage);
    }
}

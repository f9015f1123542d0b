namespace VellowMere;

/// <summary>What flies out of bursting blocks, and what it does where it lands.</summary>
public partial class Grid
{
    static float ShotSize(Block from) => 0.3f + 0.3f * from.Shape.Width() * from.Shape.Height();

    /// <summary>To somewhere on a figure.</summary>
    Coroutine ShootBullet(ParticleEmitter shot, Figure to) => ShootBullet(shot, VisualEffect.GetRandomPointNear(to.WorldPosition, 1, 2), 5, 1.5f);

    Coroutine ShootBullet(ParticleEmitter shot, Vector3 to, float height, float speed) => Start(FlyShot(shot, to, height, speed));

    static Steps FlyShot(ParticleEmitter shot, Vector3 to, float height, float speed)
    {
        yield return shot.Start(VisualEffect.ArcMove(shot, to, height, speed));
        shot.Stop();
    }

    static void ShowNumber(string sign, int number, Vector3 position, float size = 0.08f) =>
        FloatingTexts.Show(sign + number, position, 2, FloatingTexts.ScaledSize(size, number));

    /// <summary>The chain adds up the fragments; the shot only shows them.</summary>
    Steps FlyRedShotToFragments(Block from)
    {
        var shot = VisualEffect.PlayParticleAnimation(from.Position, Particles.RedShot);
        yield return ShootBullet(shot, RedFrag.WorldPosition - new Vector3(0.5f, 0, 0), -12, 1);
        VisualEffect.CreateFlashbang(shot.Position, 0.5f);
        ShowNumber("+", from.Shape.RedFragmentsForShape(), shot.Position + new Vector3(1.5f, -0.7f, 0), 0.1f);
    }

    /// <summary>What a chain does to the portrait, and how its shots tell it: their numbers are what it loses.</summary>
    sealed class DamageDisplay
    {
        public int Damage, ShotsInFlight;
        int shownDamage;

        /// <summary>All that nobody has told yet.</summary>
        public int TakeUnshownDamage()
        {
            var rest = Damage - shownDamage;
            shownDamage = Damage;
            return rest;
        }
    }

    DamageDisplay damageDisplay = new();

    /// <summary>The chain adds up the damage; the shot only shows by how much its stone has raised it.</summary>
    Steps GrayShotHitsPortrait(Block from)
    {
        var (blow, damage) = (this.damageDisplay, this.damageDisplay.TakeUnshownDamage());
        blow.ShotsInFlight++;
        var hit = burstCount;
        var shot = VisualEffect.PlayParticleAnimation(from.Position, Particles.GrayShot, ShotSize(from));
        yield return ShootBullet(shot, Christina);
        Christina.GetHit(shot.Position);
        BattleSounds.PlayPortraitHit(from.Shape, hit);
        if (--blow.ShotsInFlight == 0) damage += blow.TakeUnshownDamage();
        Christina.Recoil(damage);
        ShowNumber("-", damage, shot.Position);
        Spawner.Tutorial.OnPortraitHit();
    }

    /// <summary>The block that the player has tapped heals most.</summary>
    Steps PurpleShotHealsHero(Block from, bool isTapped)
    {
        var shot = VisualEffect.PlayParticleAnimation(from.Position, Particles.HealShot, isTapped ? ShotSize(from) : 0.6f);
        yield return ShootBullet(shot, Jonathan);
        Heal(Jonathan, HeroLifeGauge, isTapped ? HeroBigHeal : from.IsBig ? 2 * HeroSmallHeal : HeroSmallHeal, shot.Position);
    }

    Steps PurpleShotHealsPortrait(Block from)
    {
        var shot = VisualEffect.PlayParticleAnimation(from.Position, Particles.HealShot, 0.6f);
        yield return ShootBullet(shot, Christina);
        Heal(Christina, EnemyLifeGauge, from.IsBig ? PortBigHeal : PortSmallHeal, shot.Position);
    }

    void Heal(Figure figure, LifeGauge gauge, int amount, Vector3 position)
    {
        SoundManager.PlaySound(SfxId.Ring, figure is Jonathan ? "" : "portrait");
        figure.GetHeal();
        if (!Referee.GameIsEnd) gauge.GetHeal(amount);
        ShowNumber("+", amount, position);
    }

    /// <summary>The only thing in a battle that takes the hero's health.</summary>
    Steps GrayStoneHitsHero(Block stone)
    {
        BattleSounds.PlayStoneShot(stone);
        var shot = VisualEffect.PlayParticleAnimation(stone.Position, Particles.StoneShot, ShotSize(stone));
        yield return ShootBullet(shot, Jonathan);
        var damage = GrayStoneDamage(stone.Shape);
        Jonathan.GetHit(shot.Position);
        BattleSounds.PlayHeroHit(stone.Shape);
        Christina.ShowMood(Mood.Mocking);
        if (!Referee.GameIsEnd) HeroLifeGauge.GetDamage(damage);
        ShowNumber("-", damage, shot.Position);
        Start(Referee.CheckHeroDeath());
    }

    /// <summary>Harder with each run; a little softer from an awakened portrait.</summary>
    static int GrayStoneDamage(BlockShape shape)
    {
        var damage = MathF.Round(MathF.Pow(1.3f, Game.RecSv.Round - 1) * shape.DamagePerShot());
        return (int)MathF.Round(Game.TimeAwaken ? damage * 0.8f : damage);
    }
}

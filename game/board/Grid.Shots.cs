namespace VellowMere;

/// What flies out of bursting blocks, and what it does where it lands.
public partial class Grid
{
    void Shoot(Burst look, Block from, float scale, float x, float y, float height, float speed, Action<Vector2> arrived)
    {
        var shot = Play(look, from.X, from.Y, scale);
        shot.Start(Effects.ArcMove(shot, x, y, height, speed, () =>
        {
            shot.Stop();
            arrived(new(shot.X, shot.Y));
        }));
    }

    /// To somewhere on a figure.
    void ShootAt(Node figure, Burst look, Block from, float scale, Action<Vector2> arrived) =>
        Shoot(look, from, scale, Around(figure.WorldPlace.X, 1), Around(figure.WorldPlace.Y, 2), 5, 1.5f, arrived);

    static float ShotScale(Block from) => 0.3f + 0.3f * from.Shape.Width() * from.Shape.Height();

    void ShowNumber(string sign, int number, Vector2 at, float size = 0.08f) =>
        FloatingTexts.Show(sign + number, new(at, 0), 2, FloatingTexts.ScaledSize(size, number));

    /// The chain adds up the fragments; the shot only shows them.
    void ShootRedFragments(Block from)
    {
        var counter = RedFrag.WorldPlace;
        Shoot(Bursts.RedShot, from, 1, counter.X - 0.5f, counter.Y, -12, 1, at =>
        {
            CreateFlashbang(at.X, at.Y, 0.5f);
            ShowNumber("+", from.Shape.RedFragments(), at + new Vector2(1.5f, -0.7f), 0.1f);
        });
    }

    /// The chain adds up the damage; the shot only shows it.
    void ShootPortrait(Block from) => ShootAt(Christina, Bursts.GrayShot, from, ShotScale(from), at =>
    {
        Christina.GetHit(at.X, at.Y);
        ShowNumber("-", GrayBlastDamage(from.Shape), at);
        Spawner.Tutorial.PortraitHit();
    });

    /// The block that the player has tapped heals most.
    void ShootHealToHero(Block from, bool isTapped)
    {
        var heal = isTapped ? HeroBigHeal : from.IsBig ? 2 * HeroSmallHeal : HeroSmallHeal;
        ShootAt(Jonathan, Bursts.HealShot, from, isTapped ? ShotScale(from) : 0.6f, at => Heal(Jonathan, HeroLifeGauge, heal, at));
    }

    void ShootHealToPortrait(Block from) => ShootAt(Christina, Bursts.HealShot, from, 0.6f, at =>
        Heal(Christina, EnemyLifeGauge, from.IsBig ? PortBigHeal : PortSmallHeal, at));

    void Heal(Figure figure, LifeGauge gauge, int amount, Vector2 at)
    {
        Sound.Play(SfxId.Ring);
        figure.GetHeal();
        if (!Referee.GameIsEnd) gauge.GetHeal(amount);
        ShowNumber("+", amount, at);
    }

    /// The only thing in a battle that takes the hero's health.
    void ShootHero(Block stone) => ShootAt(Jonathan, Bursts.StoneShot, stone, ShotScale(stone), at =>
    {
        var damage = GrayStoneDamage(stone.Shape);
        Jonathan.GetHit(at.X, at.Y);
        if (!Referee.GameIsEnd) HeroLifeGauge.GetDamage(damage);
        ShowNumber("-", damage, at);
        Start(Referee.CheckHeroDeath());
    });

    /// Harder with each run; a little softer from an awakened portrait.
    static int GrayStoneDamage(BlockShape shape)
    {
        var game = GameManager.Current;
        var damage = MathF.Round(MathF.Pow(1.3f, game.RecSv.Round - 1) * shape.StoneDamage());
        return (int)MathF.Round(game.TimeAwaken ? damage * 0.8f : damage);
    }
}

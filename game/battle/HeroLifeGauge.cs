/*
 * Connects the general life gauge to the hero's health, which stays in the grid, so no copy is
 * kept here.
 */
namespace VellowMere;

public class HeroLifeGauge(Dying bloodOnWall) : LifeGauge(Texts.Vellow2, isMirrored: false, bloodOnWall)
{
    protected override int Health { get => Grid.HeroHealth; set => Grid.HeroHealth = value; }
    protected override (RelicKind, string, Vector2) HealthRelic => (RelicKind.DUSTY_DIARY, "+", new(0.9f, 1.3f));
}

namespace VellowMere;

/// <summary>The man's life.</summary>
public class HeroLifeGauge(Dying ink) : LifeGauge(Texts.Vellow2, mirrored: false, ink)
{
    protected override int Health { get => Grid.HeroHealth; set => Grid.HeroHealth = value; }
    protected override (RelicKind, string, Vector3) HealthRelic => (RelicKind.DUSTY_DIARY, "+", new(0.9f, 1.3f, 0));
}

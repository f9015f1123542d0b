namespace VellowMere;

/// <summary>Two chains with a padlock, across a jewel or across the player's piece.</summary>
public class Shackles : Sprite
{
    /// <summary>Over a block, also over one that is covered.</summary>
    public const int ChainDrawOrder = 4;

    public Shackles(int cells, SpecialAttack attack) : base($"chain-{cells}x{cells}", cells, cells)
    {
        DrawOrder = ChainDrawOrder;
        Add(new Padlock(0.35f + 0.3f * cells, attack) { DrawOrder = 1 });
    }

    /// <summary>They come from all sides and snap shut.</summary>
    public Steps Close()
    {
        UniformScale = 2.5f;
        yield return Start(VisualEffect.ChangeScale(this, 1, 6));
        VisualEffect.PlayParticleAnimation(WorldPosition, Particles.ChainExplosion);
    }
}

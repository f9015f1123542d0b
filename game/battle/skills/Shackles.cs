namespace VellowMere;

/// <summary>Two iron chains with a padlock, across a jewel or the player's piece.</summary>
public class Shackles : Sprite
{
    /// <summary>Draw order relative to the chained block.</summary>
    public const int ChainDrawOrder = 4;

    public Shackles(int sizeInCells, SpecialAttack attack) : base($"chain-{sizeInCells}x{sizeInCells}", sizeInCells, sizeInCells)
    {
        DrawOrder = ChainDrawOrder;
        Add(new Padlock(0.35f + 0.3f * sizeInCells, attack) { DrawOrder = 1 });
    }

    /// <summary>Closes the chains round the block.</summary>
    public Steps Close()
    {
        UniformScale = 2.5f;
        yield return Start(VisualEffect.ChangeScale(this, 1, 6));
        VisualEffect.PlayParticleAnimation(WorldPosition, Particles.ChainExplosion);
    }
}

namespace VellowMere;

/// <summary>The relic, a passive upgrade, that the player has taken into this battle.</summary>
public static class Relic
{
    public static bool IsEquipped(RelicKind kind) => Game.RelicForNxtPuz.Kind == kind;
    /// <summary>Effect of the player's relic in this battle.</summary>
    public static int EffectValue => Relics.GetRelicValuable();

    /// <summary>Emits white sparks. Without a size, they are as large as the relic is strong against this portrait.</summary>
    public static void SpawnWhiteEffect(Vector3 position, float? size = null) =>
        World.Current.Add(new ParticleEmitter(Particles.RelicSparks)
        {
            Position = position,
            Scale = new(size ?? Game.RelicForNxtPuz.PortraitFactors[(int)Game.ProSv.SelectedPort]),
            Layer = Layer.Foreground,
        });

    /// <summary>Emits white sparks from the relic and at the place where it helps.</summary>
    public static void SparkleAt(Vector3 position, float? size = null)
    {
        SpawnWhiteEffect(Grid.RelicPos);
        SpawnWhiteEffect(position, size);
    }
}

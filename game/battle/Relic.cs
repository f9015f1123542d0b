namespace VellowMere;

/// <summary>The relic, a passive upgrade, that the player has taken into this battle.</summary>
public static class Relic
{
    public static bool IsEquipped(RelicKind kind) => Game.RelicForNxtPuz.Kind == kind;
    /// <summary>Effect of the player's relic: a percentage or a number, depending on its kind. 0 without a relic.</summary>
    public static int EffectValue => Relics.GetRelicValuable();

    /// <summary>Emits white sparks. Their default size depends on the relic and the portrait.</summary>
    public static void SpawnWhiteEffect(Vector2 position, float? size = null) =>
        World.Current.Add(new ParticleEmitter(Particles.RelicSparks)
        {
            Position = position,
            Scale = new(size ?? Game.RelicForNxtPuz.PortraitFactors[(int)Game.ProSv.SelectedPort]),
            Layer = Layer.Foreground,
        });

    /// <summary>Emits white sparks from the relic and, in this size, from the position where the relic helps.</summary>
    public static void SparkleAt(Vector2 position, float? size = null)
    {
        SpawnWhiteEffect(Grid.RelicPos);
        SpawnWhiteEffect(position, size);
    }
}

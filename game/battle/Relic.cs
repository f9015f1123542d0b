namespace VellowMere;

/// <summary>The relic taken into this battle, where it is seen to help.</summary>
public static class Relic
{
    public static bool IsEquipped(RelicKind kind) => Game.RelicForNxtPuz.Kind == kind;
    public static int EffectValue => Relics.GetRelicValuable();

    /// <summary>A white burst, as large as the relic is strong against this portrait unless a size is given.</summary>
    public static void SpawnWhiteEffect(Vector3 position, float? size = null) =>
        World.Current.Add(new ParticleEmitter(Particles.RelicSparks)
        {
            Position = position,
            Scale = new(size ?? Game.RelicForNxtPuz.PortraitFactors[(int)Game.ProSv.SelectedPort]),
            Layer = Layer.Foreground,
        });

    /// <summary>It shines in its case and where it helps.</summary>
    public static void ShowHelpAt(Vector3 position, float? size = null)
    {
        SpawnWhiteEffect(Grid.RelicPos);
        SpawnWhiteEffect(position, size);
    }
}

namespace VellowMere;

/// <summary>Chances (0 to 1) that a piece has two cells instead of three, and that a cell is red or gray. All other cells get `OtherColor`.</summary>
public readonly record struct PieceOdds(float TwoCellChance, float RedChance, float GrayChance, BlockColor OtherColor)
{
    /// <summary>Returns the chances for the next piece. The more big gray blocks threaten the hero, the more red cells it gets.</summary>
    public static PieceOdds Calculate(bool isForPlayer, Grid grid)
    {
        var threat = GetThreat(grid);
        var luck = World.Current.Random.NextSingle();

        PieceOdds Only(BlockColor color) => GetOneColourOdds(color, threat);
        PieceOdds Mixed(float more = 0) => isForPlayer ? GetPlayerOdds(threat + more) : GetPortraitOdds(threat + more);

        if (Game.AllPortraitsHaveFallen)
            return luck switch
            {
                < 0.1f => Only(BlockColor.Mix),
                < 0.3f => Only(isForPlayer ? BlockColor.Purple : BlockColor.Black),
                _ => Mixed(),
            };

        switch (Game.ProSv.SelectedPort)
        {
            case PortraitId.Chris when Game.GetLevel(PortraitId.Chris) <= (Game.DemoMode ? 1 : 2):
                return Only(isForPlayer ? BlockColor.Red : BlockColor.Gray);
            case PortraitId.Chris:
                return Balance.IsLadyWithOre && luck < 0.05f ? Only(BlockColor.Mix) : Mixed();
            case PortraitId.Old when isForPlayer:
                float[] purple = [0.3f, 0.25f, 0.2f, 0];
                return luck < purple[GetThreatTier(threat)] ? Only(BlockColor.Purple) : Mixed(20);
            case PortraitId.Old:
                return Mixed();
            case PortraitId.Knight when isForPlayer:
                return Mixed(50);
            case PortraitId.Knight when Game.GetLevel(PortraitId.Knight) < Thresholds.StartLvlKnightSplBlk:
                return Mixed();
            default:
                return luck < 0.2f ? Only(BlockColor.Black) : Mixed(80);
        }
    }

    public BlockShape PickShape() => World.Current.Random.NextSingle() < TwoCellChance ? BlockShape.I2x2 : BlockShape.L2x2;

    public BlockColor PickColor()
    {
        var r = World.Current.Random.NextSingle();
        if (r < RedChance) return BlockColor.Red;
        return r < RedChance + GrayChance ? BlockColor.Gray : OtherColor;
    }

    /// <summary>Returns the danger from big gray blocks: 100 minus the countdown ticks until their shots defeat the hero. 0 without such blocks.</summary>
    static float GetThreat(Grid grid)
    {
        var bigStones = grid.Blocks.Where(b => b is { Color: BlockColor.Gray, IsBig: true });
        var damageInATick = bigStones.Sum(b => (float)b.Shape.DamagePerShot() / b.Shape.TicksPerShot());
        return damageInATick == 0 ? 0 : 100 - grid.HeroHealth / damageInATick;
    }

    static int GetThreatTier(float threat) => threat switch { < 50 => 0, < 65 => 1, < 80 => 2, _ => 3 };

    static PieceOdds GetPlayerOdds(float threat)
    {
        var grayer = Game.TotalLevel * 0.001f;
        threat += Math.Max(0, 30 - Game.TotalLevel);        // an easier start
        float[] red = Balance.IsLadyWithOre ? [0.55f, 0.65f, 0.75f, 0.85f] : [0.5f, 0.8f, 0.93f, 0.97f];
        return WithOre(red[GetThreatTier(threat)] - grayer);
    }

    static PieceOdds GetPortraitOdds(float threat)
    {
        float[] red = Balance.IsLadyWithOre ? [0.15f, 0.25f, 0.35f, 0.45f] : [0.2f, 0.3f, 0.4f, 0.5f];
        return WithOre(red[GetThreatTier(threat)]);
    }

    static PieceOdds WithOre(float red) =>
        Balance.IsLadyWithOre ? new(0.4f, red, 0.9f - red, BlockColor.Mix) : new(0.4f, red, 0, BlockColor.Gray);

    /// <summary>Returns the chances for a piece of one colour. A threat to the hero makes red pieces larger and gray ones smaller.</summary>
    static PieceOdds GetOneColourOdds(BlockColor color, float threat)
    {
        float[] twoCells = color switch
        {
            BlockColor.Red => [1, 0.7f, 0.3f, 0],
            BlockColor.Gray => [0, 0.3f, 0.7f, 1],
            _ => [0.2f, 0.2f, 0.2f, 0.2f],
        };
        return new(twoCells[GetThreatTier(threat)], 0, 0, color);
    }
}

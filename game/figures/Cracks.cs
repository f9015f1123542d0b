namespace VellowMere;

/// <summary>What a victory does to the portrait: it wins a letter of its name, or cracks it.</summary>
public enum VictoryResult { Crack, Letter, Nothing }

/// <summary>In turns, a crack and a letter; on the last stretch, cracks that grow.</summary>
public static class Cracks
{
    static readonly int[] sizesAfterAllFell = [0, 0, 1, 1, 1, 2, 2, 2, 3, 3, 3, 3];

    /// <summary>The last victory over it is still to be shown.</summary>
    public static bool HasUnshownVictory(PortraitId portraitId) => Game.PortPrevCrack && Game.ProSv.PrevPort == portraitId;

    /// <summary>A fresh one burns for a moment, whatever it is in.</summary>
    public static Steps Flash(Sprite crack)
    {
        var own = crack.Tint;
        for (var i = 0; i < 20; i++)
        {
            (crack.Flash, crack.Tint) = (1, Colour.Red);
            yield return Seconds(0.01);
            crack.Tint = Colour.White;
            yield return Seconds(0.01);
            (crack.Flash, crack.Tint) = (0, own);
            yield return Seconds(0.02);
        }
    }

    /// <summary>Of the level that a portrait stands at, or of the one before.</summary>
    public static VictoryResult GetVictoryResult(PortraitId portraitId, bool beforeLastVictory = false)
    {
        if (Game.AllPortraitsHaveFallen) return VictoryResult.Crack;
        var lady = Game.GetLevel(PortraitId.Chris);
        var others = Game.GetLevel(PortraitId.Old) + Game.GetLevel(PortraitId.Knight);
        if (lady == 1) return VictoryResult.Letter;
        if (lady <= 3 && (others == 0 || portraitId == PortraitId.Chris && lady == 3)) return VictoryResult.Nothing;
        var wins = Game.GetLevel(portraitId) - (portraitId == PortraitId.Chris ? 0 : 1) - (beforeLastVictory ? 1 : 0);
        return wins < 0 ? VictoryResult.Nothing : wins % 2 == 0 ? VictoryResult.Crack : VictoryResult.Letter;
    }

    /// <summary>How far it is cracked: 0 to 3.</summary>
    public static int GetSize(PortraitId portraitId, bool beforeLastVictory = false)
    {
        if (!Game.AllPortraitsHaveFallen) return GetVictoryResult(portraitId, beforeLastVictory) == VictoryResult.Crack ? 3 : 0;
        return sizesAfterAllFell[Math.Clamp(Game.GetLevelAfterOpening(portraitId) - 29 - (beforeLastVictory ? 1 : 0), 0, sizesAfterAllFell.Length - 1)];
    }
}

namespace VellowMere;

/// <summary>What a victory does to a portrait: cracks it, or reveals a letter of its name.</summary>
public enum VictoryResult { Crack, Letter, Nothing }

/// <summary>Calculates the portraits' cracks. Victories alternately crack a portrait and reveal a letter of its name, which mends the crack. Only the awakened last opponent cracks more and more.</summary>
public static class Cracks
{
    static readonly int[] sizesAfterAllFell = [0, 0, 1, 1, 1, 2, 2, 2, 3, 3, 3, 3];

    /// <summary>Whether this portrait was beaten last, and its new crack or letter has not been shown yet.</summary>
    public static bool HasUnshownVictory(PortraitId portraitId) => Game.PortPrevCrack && Game.ProSv.PrevPort == portraitId;

    /// <summary>Lets a new crack flash in red and white.</summary>
    public static Steps Flash(Sprite crack)
    {
        var originalTint = crack.Tint;
        for (var i = 0; i < 20; i++)
        {
            (crack.Flash, crack.Tint) = (1, Colour.Red);
            yield return Seconds(0.01);
            crack.Tint = Colour.White;
            yield return Seconds(0.01);
            (crack.Flash, crack.Tint) = (0, originalTint);
            yield return Seconds(0.02);
        }
    }

    /// <summary>Returns what the last victory over a portrait did to it, or the victory before that.</summary>
    public static VictoryResult GetVictoryResult(PortraitId portraitId, bool beforeLastVictory = false)
    {
        if (Game.AllPortraitsHaveFallen) return VictoryResult.Crack;
        var lady = Game.GetLevel(PortraitId.Chris);
        var others = Game.GetLevel(PortraitId.Old) + Game.GetLevel(PortraitId.Knight);
        if (lady == 1) return VictoryResult.Letter;
        if (lady <= 3 && (others == 0 || portraitId == PortraitId.Chris && lady == 3)) return VictoryResult.Nothing;
        var wins = Game.GetLevel(portraitId);
        if (portraitId != PortraitId.Chris) wins--;
        if (beforeLastVictory) wins--;
        if (wins < 0) return VictoryResult.Nothing;
        return wins % 2 == 0 ? VictoryResult.Crack : VictoryResult.Letter;
    }

    /// <summary>Returns the size of a portrait's crack, from 0 (none) to 3, now or before the last victory.</summary>
    public static int GetSize(PortraitId portraitId, bool beforeLastVictory = false)
    {
        if (!Game.AllPortraitsHaveFallen) return GetVictoryResult(portraitId, beforeLastVictory) == VictoryResult.Crack ? 3 : 0;
        var victory = Game.GetLevelAfterOpening(portraitId) - 29 - (beforeLastVictory ? 1 : 0);
        return sizesAfterAllFell[Math.Clamp(victory, 0, sizesAfterAllFell.Length - 1)];
    }
}

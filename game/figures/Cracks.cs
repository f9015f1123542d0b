namespace VellowMere;

/// <summary>What a victory does to the portrait: it wins a letter of its name, or cracks it.</summary>
public enum Trophy { Crack, Letter, Nothing }

/// <summary>In turns, a crack and a letter; on the last stretch, cracks that grow.</summary>
public static class Cracks
{
    static readonly int[] lastStretch = [0, 0, 1, 1, 1, 2, 2, 2, 3, 3, 3, 3];

    /// <summary>The last victory over it is still to be shown.</summary>
    public static bool IsNew(PortraitId portrait) => Game.PortPrevCrack && Game.ProSv.PrevPort == portrait;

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
    public static Trophy TrophyOf(PortraitId portrait, bool before = false)
    {
        if (Game.AllHaveFallen) return Trophy.Crack;
        var lady = Game.SavedLevel(PortraitId.Chris);
        var others = Game.SavedLevel(PortraitId.Old) + Game.SavedLevel(PortraitId.Knight);
        if (lady == 1) return Trophy.Letter;
        if (lady <= 3 && (others == 0 || portrait == PortraitId.Chris && lady == 3)) return Trophy.Nothing;
        var wins = Game.SavedLevel(portrait) - (portrait == PortraitId.Chris ? 0 : 1) - (before ? 1 : 0);
        return wins < 0 ? Trophy.Nothing : wins % 2 == 0 ? Trophy.Crack : Trophy.Letter;
    }

    /// <summary>How far it is cracked: 0 to 3.</summary>
    public static int StageOf(PortraitId portrait, bool before = false)
    {
        if (!Game.AllHaveFallen) return TrophyOf(portrait, before) == Trophy.Crack ? 3 : 0;
        return lastStretch[Math.Clamp(Game.StageLevel(portrait) - 29 - (before ? 1 : 0), 0, lastStretch.Length - 1)];
    }
}

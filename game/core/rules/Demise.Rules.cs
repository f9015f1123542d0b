namespace VellowMere;

/// <summary>This part says when portraits fall.</summary>
public partial class Demise
{
    /// <summary>Whether the portrait beaten last now falls and is never fought again. False for the third portrait, which awakens instead.</summary>
    public static bool IsBeatenForGood =>
        Game.GetLevelAfterOpening(Game.ProSv.PrevPort) == Thresholds.StartLvlDemise && Game.ProSv.Demise < Game.PortraitNum - 1;

    /// <summary>Marks a portrait as fallen (beaten for good), or as awakened if it is the third.</summary>
    public static void RecordFall(PortraitId portraitId)
    {
        var isThird = Game.ProSv.Demise == Game.PortraitNum - 1;
        Game.ProSv.PortStat[(int)portraitId] = isThird ? PortraitState.Awakened : PortraitState.Fallen;
    }
}

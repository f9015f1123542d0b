/*
 * Appends one JSON object per line to a local log for each upgrade or ended stage. The public
 * methods choose an event name and its numbers, and WriteEvent alone touches the file. ReportStage
 * also reads the selected portrait, levels, fragments and relic at the moment of the call, so call
 * it before these change.
 */
using System.Text.Json;

namespace VellowMere;

/// <summary>How a stage has ended. STAGE_ABOUT: given up.</summary>
public enum StageReportKind { STAGE_CLEAR, STAGE_DEFEATED, STAGE_ABOUT }

/// <summary>Logs upgrades and battles in a local file. Nothing is sent.</summary>
public sealed class AnalyticsReporter(GameManager game, string? file)
{
    /// <summary>
    /// Checked before a write, so the file can pass 1,048,576 bytes by its last event.
    /// </summary>
    const int MaxFileBytes = 1 << 20;

    public void ReportRelicUpgrade(int slot, int level) => WriteEvent("Relic_Up", new() { [$"{slot}"] = level });
    public void ReportRelicRepair(int slot, int level) => WriteEvent("Relic_Re", new() { [$"{slot}"] = level });
    /// <summary>Logs a meditation upgrade finished by waiting.</summary>
    public void ReportMediUpgrade(int kind, int level) => WriteEvent("Medi_Up", new() { [$"{kind}"] = level });
    /// <summary>Logs a meditation upgrade finished by paying.</summary>
    public void ReportMediInUpgrade(int kind, int level) => WriteEvent("Medi_In_Up", new() { [$"{kind}"] = level });
    public void ReportStoneUpgrade(int level) => WriteEvent("RedStone_Up", new() { ["Lvl"] = level });

    public void ReportStage(StageReportKind kind, int heroHealth, int portHealth)
    {
        var port = game.ProSv.SelectedPort;
        var levels = game.ProSv.PortNameLvl;
        var name = kind switch
        {
            StageReportKind.STAGE_CLEAR => "Level_Complete",
            StageReportKind.STAGE_DEFEATED => "Level_Fail",
            _ => "Level_Quit",
        };
        var opponent = port switch { PortraitId.Chris => "LAD", PortraitId.Old => "OLD", _ => "KNI" };
        // The health difference is negative when the portrait has more left: 300 against 450 gives
        // -150.
        WriteEvent(name, new()
        {
            ["L_Lvl"] = levels[0], ["O_Lvl"] = levels[1], ["K_Lvl"] = levels[2],
            ["RF_Stage"] = game.StageRedFrag, ["RF_Total"] = game.MonSv.RedFrag,
            ["relicNum"] = (int)game.RelicForNxtPuz.Kind, ["heroH - portH"] = heroHealth - portHealth,
        }, opponent, levels[(int)port]);
    }

    /// <summary>
    /// For stages, level holds the opponent's code and index its level; upgrades leave both null.
    /// </summary>
    void WriteEvent(string name, Dictionary<string, int> values, string? level = null, int? index = null)
    {
        if (file == null) return;
        try
        {
            // Drops the whole log, not just its oldest lines; the append then creates it anew.
            if (File.Exists(file) && new FileInfo(file).Length > MaxFileBytes) File.Delete(file);
            File.AppendAllText(file, JsonSerializer.Serialize(new { name, level, index, values }) + "\n");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The event is lost, but play goes on; other exceptions reach the caller.
            World.Current.ReportError($"An event could not be logged: {e.Message}");
        }
    }
}

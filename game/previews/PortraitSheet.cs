/*
 * Shows each portrait in each state, one column per state and one row per portrait. Every cell
 * gets a new figure, so a state never builds on the one before it.
 */
namespace VellowMere;

/// <summary>The three portraits: normal, glowing, cracked, fallen (beaten for good), awakened.</summary>
static class PortraitSheet
{
    static readonly Action<PortraitFigure>[] states =
    [
        _ => { },
        portrait => portrait.DevilLightOnOff(true),
        portrait => portrait.CrackSize = 1,
        portrait => portrait.CrackSize = 2,
        portrait => portrait.CrackSize = 3,
        portrait => portrait.HasFallen = true,
        portrait => portrait.IsAwakened = true,
    ];

    public static Node Build()
    {
        var sheet = Previews.EmptySheet();
        // Column 2 and portrait number 1 give x = -4.2 + 2 * 3.9 = 3.6 and y = 11.6 - 5.1 = 6.5.
        for (var column = 0; column < states.Length; column++)
            foreach (var who in Enum.GetValues<PortraitId>())
                states[column](sheet.Add(new PortraitFigure(who, width: 3.6f) { Position = new(-4.2f + column * 3.9f, 11.6f - (int)who * 5.1f) }));
        return sheet;
    }
}

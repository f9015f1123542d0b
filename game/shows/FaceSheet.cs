/*
 * Lays out a grid for comparison, one column per entry of the state table and one row per
 * portrait, by building a portrait and then applying its column's action.
 */
namespace VellowMere;

/// The three portraits: calm, with their marks alight, from crack to crack, beaten, and with their true faces.
static class FaceSheet
{
    static readonly Action<Christina>[] states =
    [
        _ => { },
        portrait => portrait.DevilEffectOnOff(true),
        portrait => portrait.Face.Crack = 1,
        portrait => portrait.Face.Crack = 2,
        portrait => portrait.Face.Crack = 3,
        portrait => portrait.Fall(),
        _ => { },
    ];

    public static Node Build()
    {
        var sheet = Shows.Sheet();
        for (var column = 0; column < states.Length; column++)
        {
            // Set before the portraits are built, since the last column's action does nothing and
            // only this value sets it apart from the first. It stays 3 after the sheet is done.
            Game.ProSv.Demise = column == states.Length - 1 ? 3 : 0;
            foreach (var who in Enum.GetValues<PortraitId>())
            {
                var portrait = sheet.Add(new Christina(who) { Place = new(-4.2f + column * 3.9f, 11.6f - (int)who * 5.1f, 0), Size = 0.8f });
                states[column](portrait);
            }
        }
        return sheet;
    }
}

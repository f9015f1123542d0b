/*
 * Turns fixed tables of strand shapes into the HairStrand objects of one portrait. CreateStrands
 * picks the table, keeps the strands of one layer in table order and colours them by portrait and
 * darkness, so both layers take two calls. Paths are cut into x, y pairs and need an even number
 * of values; a leftover one would fail at at[1]. Knight gets the hair with x negated: (-6.8, 4.6)
 * becomes (6.8, 4.6).
 */
namespace VellowMere;

/// <summary>Creates the hair, beard or plume that grows out of a portrait.</summary>
public static class PortraitHair
{
    /// <summary>The shape of a strand of hair. The path contains x and y in turn, relative to the middle of the hall.</summary>
    readonly record struct StrandShape(float Width, bool IsDark, bool IsInFrontOfHero, float[] Path);

    /// <summary>
    /// Shared by all portraits but Old, so a change here also shows, mirrored, on Knight. Before
    /// mirroring, the five strands behind the hero run from about (-7, 5) to the right, and the two
    /// in front run from right to left.
    /// </summary>
    static readonly StrandShape[] hair =
    [
        new(1.4f, false, false, [-6.8f, 4.6f, -4.6f, 5.1f, -1, 5, 3.8f, 4.1f, 7.5f, 1.9f, 8.6f, -0.6f, 6.8f, -2.6f, 2.3f, -3.3f, -3.3f, -2.2f]),
        new(1.2f, true, false, [-7, 5.2f, -5.4f, 6, -2.5f, 6.6f, 1.2f, 6.6f, 5.7f, 6, 9.8f, 3.8f, 12.3f, -0.3f, 11.2f, -5.3f, 6.8f, -9.1f]),
        new(1.6f, false, false, [-6.9f, 5, -4.9f, 5.9f, -1.4f, 6.3f, 3.4f, 5.9f, 8.2f, 4.1f, 11.2f, 0.3f, 10.2f, -4.6f, 5.3f, -8.2f, -1, -9.9f]),
        new(1.8f, true, false, [-6.9f, 4.8f, -4.3f, 5.4f, -0.1f, 5.3f, 5.4f, 4.1f, 9.1f, 1, 8.7f, -2.5f, 4.6f, -4.9f, -1.4f, -5.4f, -9.3f, -6.7f]),
        new(1.9f, false, false, [-6.9f, 4.9f, -4.2f, 5.7f, 0.5f, 5.7f, 6.4f, 4.4f, 10.2f, 0.6f, 8.8f, -4, 3, -6.6f, -4, -6.8f, -11.4f, -8.7f]),
        new(1.5f, false, true, [11.4f, 1.8f, 10.6f, -2, 7.4f, -5.2f, 2.4f, -6.4f, -2.6f, -6.2f, -7, -7, -10.6f, -5.2f]),
        new(1.2f, true, true, [12.4f, -1.2f, 10, -5.2f, 5, -7.5f, 0, -7.8f, -5, -7.6f, -9.6f, -8.8f]),
    ];
    /// <summary>
    /// Only for Old. Behind the hero, four strands fan out from near x = 0 in left and right pairs
    /// and one hangs down the middle; the two in front cross from side to side.
    /// </summary>
    static readonly StrandShape[] beard =
    [
        new(1.7f, false, false, [-0.3f, 1.5f, -0.5f, -0.2f, -1.2f, -2.4f, -2.6f, -4.2f, -5.7f, -5.6f, -9.5f, -4.6f, -14.5f, -4.7f]),
        new(1.7f, true, false, [0.3f, 1.5f, 0.5f, -0.2f, 1.2f, -2.4f, 2.6f, -4.2f, 5.7f, -5.6f, 9.5f, -4.4f, 14.5f, -4.5f]),
        new(1.9f, true, false, [-0.2f, 1.5f, -0.3f, -0.2f, -0.8f, -2.4f, -1.9f, -4.2f, -4, -5.6f, -6.7f, -6.2f, -10.2f, -6.4f]),
        new(1.9f, false, false, [0.2f, 1.5f, 0.3f, -0.2f, 0.8f, -2.4f, 1.9f, -4.2f, 4.1f, -5.6f, 6.8f, -6, 10.5f, -6.2f]),
        new(2.3f, false, false, [-0.1f, 2.2f, 0.1f, 0.4f, -0.3f, -2, 0.5f, -4.6f, -0.3f, -8]),
        new(1.5f, false, true, [-15, -6.2f, -10, -7, -5.4f, -6.1f, -1, -7, 3.6f, -6.5f, 8, -7.4f, 12, -6.6f]),
        new(1.1f, true, true, [15, -7.4f, 9, -8.2f, 4, -7.6f, -1, -8.3f, -6, -7.7f]),
    ];

    /// <summary>
    /// Three shades, dark to light. The cast in the first arm gives the switch its type, since
    /// collection expressions have none of their own.
    /// </summary>
    static Colour[] GetColours(PortraitId portraitId, bool isDark) => [.. ((portraitId, isDark) switch
    {
        (PortraitId.Old, false) => (string[])["#5c5347", "#b3a488", "#f3e9d0"],
        (PortraitId.Old, true) => ["#26211d", "#5c5347", "#b3a488"],
        (PortraitId.Knight, false) => ["#22030a", "#4a0710", "#bd1826"],
        (PortraitId.Knight, true) => ["#0b0807", "#22030a", "#830d1b"],
        (_, false) => ["#20140c", "#4b2416", "#9c5128"],
        (_, true) => ["#0b0807", "#20140c", "#4b2416"],
    }).Select(Colour.FromHex)];

    /// <summary>Creates the strands behind the hero, or those in front of him.</summary>
    public static HairStrand[] CreateStrands(PortraitId portraitId, bool inFrontOfHero) =>
    [
        .. (portraitId == PortraitId.Old ? beard : hair)
            .Where(strand => strand.IsInFrontOfHero == inFrontOfHero)
            .Select(strand => new HairStrand
            (
                strand.Width,
                GetColours(portraitId, strand.IsDark),
                [.. strand.Path.Chunk(2).Select(at => new Vector2(portraitId == PortraitId.Knight ? -at[0] : at[0], at[1]))],
                hasPointedRoot: inFrontOfHero || portraitId == PortraitId.Old,
                isLitFromRight: portraitId == PortraitId.Chris
            )),
    ];
}

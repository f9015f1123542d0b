/*
 * Turns a Tip into a new Overlay filled with its pages. Some tips get page classes of their own,
 * the others a motionless picture that Still puts together from the small helpers below. Of makes
 * new nodes at each call, and for the two life tips it looks up the gauge in the current world at
 * that moment, so it should be called when the lesson is due and the battle is there.
 */
namespace VellowMere;

/// What the first run explains: the first nine over the board, the others in front of their windows.
public enum Tip { Controls, PortraitLife, PortraitAttacks, GrayStones, HeroLife, NextAttack, PurpleJewel, BlackStone, Ore, BiggerStones, Meditation }

public static class Tips
{
    /// <summary>
    /// Meditation has no arm of its own and falls to the last one; a member newly added to the enum
    /// would show that page too until it gets an arm. The figures of the life pages are passed as
    /// functions, so none is made before the page asks for it.
    /// </summary>
    public static Overlay Of(Tip tip) => tip switch
    {
        Tip.Controls => new(new MovePage(), new TurnPage(), new DropPage(), new PracticePage()) { Quiet = 2 },
        Tip.PortraitLife => new(new LifePage(Texts.TheEnemiesHealthGauge, Texts.ThePortrait, World.Current.Find<EnemyLifeGauge>(), -1, () => new PortraitFigure(PortraitId.Chris, 4.4f))),
        Tip.PortraitAttacks => new(new TurnsPage()),
        Tip.GrayStones => new(new StonePage()),
        Tip.HeroLife => new(new LifePage(Texts.YourLifeGaugeIs, Texts.Vellow2, World.Current.Find<HeroLifeGauge>(), 1, () => new StandingMan { Size = 0.75f })),
        Tip.NextAttack => new(new CountdownPage()),
        Tip.PurpleJewel => new(Still(Texts.ThisEnemyUsesA, Merging("purple")), new TouchPage()),
        Tip.BlackStone => new(Still(Texts.ThisEnemyUsesA3, Stone("black-1x1", -3, Floor, 1.8f), Stone("black-2x2", 2.4f, Floor, 1.8f))),
        Tip.Ore => new(Still(Texts.ThisEnemyUsesA2,
            Stone("mix-1x1", -4.6f, Floor, 2.4f), Words("?", -1.8f, Floor),
            Arrow(-0.4f, 0.6f, 1.2f, -70), Stone("red-1x1", 3.4f, 1.9f, 2),
            Arrow(-0.4f, -3, 1.2f, -110), Stone("gray-1x1", 3.4f, -4.1f, 2))),
        Tip.BiggerStones => new(Still(Texts.OnceYouUnlockBigger,
            Stone("red-1x1", -5, 0.9f, 1.2f), Stone("red-1x1", -3.8f, 0.9f, 1.2f), Stone("red-2x2", -4.4f, -0.9f, 1.2f), Words("2x2", -4.4f, -3.4f),
            Arrow(0, -0.5f, 1.7f), Stone("red-2x3", 4.4f, -0.5f, 1.2f), Words("2x3", 4.4f, -3.4f))),
        _ => new(Still(Texts.IfYouSpendRed,
            Fragment(-5.4f, -0.6f), Fragment(-4, -0.6f), Fragment(-4.7f, -1.9f), Arrow(-0.2f, Floor, 1.7f), new Sprite("medi-man", 5, 5.35f) { Place = new(4.2f, Floor, 0) })),
    };

    /// Where most of it stands.
    const float Floor = -1.2f;
    /// It is only a toy: how loud it is.
    internal const double Softly = 0.4;

    /// <summary>
    /// A plain Page plays nothing, so the things stay where they are put. Merging passes its
    /// Sprite[] here as a Node[]; that works because the array is only read, whereas storing
    /// another kind of node in it would throw.
    /// </summary>
    static Page Still(string words, params Node[] things)
    {
        var page = new Page(words) { Children = { Light(0, Floor, 12) } };
        foreach (var thing in things) page.Add(thing);
        return page;
    }

    /// Four small ones, and the big one that they become, which is the last.
    internal static Sprite[] Merging(string kind, float x = 0) =>
    [
        Stone($"{kind}-1x1", x - 5, -0.58f, 1.2f), Stone($"{kind}-1x1", x - 3.76f, -0.58f, 1.2f), Stone($"{kind}-1x1", x - 5, -1.82f, 1.2f), Stone($"{kind}-1x1", x - 3.76f, -1.82f, 1.2f),
        Arrow(x - 0.2f, Floor, 1.7f), Stone($"{kind}-2x2", x + 4.2f, Floor, 1.7f),
    ];

    internal static Sprite Light(float x, float y, float width) => new("glow-candle", width, width) { Place = new(x, y, 0), Order = -1 };

    /// Its name ends with its width and height in cells.
    static Sprite Stone(string name, float x, float y, float cell) => new(name, (name[^3] - '0') * cell, (name[^1] - '0') * cell) { Place = new(x, y, 0) };
    /// <summary>
    /// The height is 1.5 times the width, measured before the turn. The default of -90 leads from
    /// left to right, as in Merging; in the Ore picture -70 tilts the arrow towards the upper stone
    /// and -110 towards the lower one.
    /// </summary>
    static Sprite Arrow(float x, float y, float width, float turn = -90) => new("arrow", width, 1.5f * width) { Place = new(x, y, 0), Turn = turn };
    static Sprite Fragment(float x, float y) => new("fragment-red", 1.7f, 1.7f) { Place = new(x, y, 0) };
    /// <summary>
    /// Set in the Numbers font and given only "?", "2x2" and "2x3" so far; check that the font has
    /// the letters before passing other text.
    /// </summary>
    static Label Words(string text, float x, float y) => new(text, 1) { Place = new(x, y, 0), Font = Font.Numbers, Ink = Palette.Gold };
}

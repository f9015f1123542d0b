namespace VellowMere;

/// What the first run explains: the first nine over the board, the others in front of their windows.
public enum Tip { Controls, PortraitLife, PortraitAttacks, GrayStones, HeroLife, NextAttack, PurpleJewel, BlackStone, Ore, BiggerStones, Meditation }

public static class Tips
{
    public static Overlay Of(Tip tip) => tip switch
    {
        Tip.Controls => new(new MovePage(), new TurnPage(), new DropPage(), new PracticePage()) { Quiet = 2 },
        Tip.PortraitLife => new(new LifePage(Texts.TheEnemiesHealthGauge, Texts.ThePortrait, () => new PortraitFigure(PortraitId.Chris, 4.2f))),
        Tip.PortraitAttacks => new(new Page(Texts.FromNowOnThe)),
        Tip.GrayStones => new(Merging(Texts.SmallGrayStonesWill, "gray")),
        Tip.HeroLife => new(new LifePage(Texts.YourLifeGaugeIs, Texts.Vellow2, () => new StandingMan { Size = 0.65f })),
        Tip.NextAttack => new(new CountdownPage()),
        Tip.PurpleJewel => new(Merging(Texts.ThisEnemyUsesA, "purple"), new TouchPage()),
        Tip.BlackStone => new(new Page(Texts.ThisEnemyUsesA3) { Children = { Light(0), Picture("black-1x1", -3, 1.8f), Picture("black-2x2", 2.4f, 3.6f) } }),
        Tip.Ore => new(new Page(Texts.ThisEnemyUsesA2)
        {
            Children =
            {
                Light(0), Picture("mix-1x1", -4.6f, 2.4f),
                Picture("arrow", -0.6f, 1.2f, 0.6f, turn: -70), Picture("red-1x1", 3.4f, 2, 1.9f),
                Picture("arrow", -0.6f, 1.2f, -2.8f, turn: -110), Picture("gray-1x1", 3.4f, 2, -4),
            },
        }),
        Tip.BiggerStones => new(new Page(Texts.OnceYouUnlockBigger)
        {
            Children =
            {
                Light(0), Picture("red-2x2", -4.6f, 2.4f, -2), Picture("red-1x1", -5.2f, 1.2f, -0.2f), Picture("red-1x1", -4, 1.2f, -0.2f), Arrow(), Picture("red-2x3", 4.4f, 2.4f),
            },
        }),
        _ => new(new Page(Texts.IfYouSpendRed)),
    };

    const float Floor = -1.2f;

    /// Four small ones become a big one.
    static Page Merging(string words, string kind) => new(words)
    {
        Children =
        {
            Light(0), Picture($"{kind}-1x1", -5, 1.2f, Floor + 0.62f), Picture($"{kind}-1x1", -3.8f, 1.2f, Floor + 0.62f),
            Picture($"{kind}-1x1", -5, 1.2f, Floor - 0.62f), Picture($"{kind}-1x1", -3.8f, 1.2f, Floor - 0.62f),
            Arrow(), Picture($"{kind}-2x2", 4.2f, 3.4f),
        },
    };

    static Sprite Arrow() => Picture("arrow", -0.2f, 1.7f, turn: -90);

    internal static Sprite Light(float x, float y = Floor, float width = 12) => new("glow-candle", width, width) { Place = new(x, y, 0), Order = -1 };

    static Sprite Picture(string name, float x, float width, float y = Floor, float turn = 0) =>
        new(name, width, width * (name == "arrow" ? 1.5f : name == "red-2x3" ? 1.5f : 1)) { Place = new(x, y, 0), Turn = turn };
}

/*
 * Builds the overlay for a lesson from one or more pages, in the order in which they are passed.
 * Create picks the pages; those that only differ in text and pictures share LifePage or
 * TransformationPage, filled with elements from PageElements. Gauges are looked up in the current
 * world at the time of the call, so Create should run while the battle whose bars are to be copied
 * is present.
 */
using static VellowMere.PageElements;

namespace VellowMere;

/// <summary>Lessons of the first run. The last two appear between battles, all others in battles.</summary>
public enum Lesson { Controls, PortraitLife, PortraitAttacks, GrayStones, HeroLife, NextAttack, PurpleJewel, BlackStone, Ore, BiggerStones, Meditation }

public static class Lessons
{
    /// <summary>
    /// LifePage gets a factory instead of a figure because it destroys the figure in each round and
    /// needs a new one. The last arm serves Meditation, and would also catch a new Lesson value
    /// that has no arm of its own.
    /// </summary>
    public static TutorialOverlay Create(Lesson lesson) => lesson switch
    {
        Lesson.Controls => new(new MovePage(), new SpinPage(), new DropPage(), new PracticePage()) { DelaySeconds = 2 },
        Lesson.PortraitLife => new(new LifePage(
            Texts.TheEnemiesHealthGauge,
            Texts.ThePortrait,
            World.Current.Find<EnemyLifeGauge>(),
            () => new PortraitFigure(PortraitId.Chris, 4.4f))),
        Lesson.PortraitAttacks => new(new TakingTurnsPage()),
        Lesson.GrayStones => new(new GrayStonePage()),
        Lesson.HeroLife => new(new LifePage(
            Texts.YourLifeGaugeIs,
            Texts.Vellow2,
            World.Current.Find<HeroLifeGauge>(),
            () => new HeroFigure { UniformScale = 0.75f })),
        Lesson.NextAttack => new(new CountdownPage()),
        Lesson.PurpleJewel => new(MergePage(Texts.ThisEnemyUsesA, "purple"), new PurpleJewelPage()),
        Lesson.BlackStone => new(new BlackStonePage()),
        Lesson.Ore => new(new TransformationPage(Texts.ThisEnemyUsesA2,
            [Stone("mix-1x1", -4.6f, CentreY, 2.4f)],
            [Stone("red-1x1", 3.4f, 1.9f, 2), Stone("gray-1x1", 3.4f, -4.1f, 2)],
            Caption("?", -1.8f, CentreY), Arrow(-0.4f, 0.6f, 1.2f, -70), Arrow(-0.4f, -3, 1.2f, -110))),
        Lesson.BiggerStones => new(new TransformationPage(Texts.OnceYouUnlockBigger,
            [Stone("red-1x1", -5, 0.9f, 1.2f), Stone("red-1x1", -3.8f, 0.9f, 1.2f), Stone("red-2x2", -4.4f, -0.9f, 1.2f)],
            [Stone("red-2x3", 4.4f, -0.5f, 1.2f)],
            Caption("2x2", -4.4f, -3.4f), Arrow(0, -0.5f, 1.7f), Caption("2x3", 4.4f, -3.4f))),
        _ => new(new TransformationPage(Texts.IfYouSpendRed,
            [RedFragment(-5.4f, -0.6f), RedFragment(-4, -0.6f), RedFragment(-4.7f, -1.9f)],
            [new("medi-man", 5, 5.35f) { Position = new(4.2f, CentreY) }],
            Arrow(-0.2f, CentreY, 1.7f))),
    };

    static Page MergePage(string text, string colour)
    {
        var stones = MergeExample(colour);
        // Relies on the order of MergeExample: 0 to 3 are the small stones, 4 is the arrow and 5
        // the big stone. Changing that order there would mix up the two sides here.
        return new TransformationPage(text, stones[..4], stones[5..], stones[4]);
    }
}

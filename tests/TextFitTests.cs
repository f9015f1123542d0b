/*
 * Plays each preview in three languages with a real text measurer, then walks the node tree of
 * every scene and compares visible labels with the sprite directly above them. Overflowing texts
 * are collected in a sorted set, so a single failure lists them all in order and without repeats.
 */
using VellowMere.Desktop;

namespace VellowMere;

public class TextFitTests
{
    /// <summary>Two seconds into each scene that ./look can show, a text that begins on a paper, a plate or a button must end on it, too.</summary>
    [Theory]
    [InlineData(Texts.English)]
    [InlineData(Texts.German)]
    [InlineData(Texts.Korean)]
    public void Texts_fit_on_their_backgrounds(string language)
    {
        var faults = new SortedSet<string>();
        foreach (var (name, show) in Previews.All)
        {
            var world = new World { TextMeasurer = new Typesetter() };
            Texts.Language = language;
            show(Previews.GetDefaultOptions(name));
            for (var step = 0; step < 100; step++) world.Advance(World.StepTime);
            foreach (var scene in world.Scenes) FindOverflowingTexts(scene, name, faults);
        }
        Assert.Empty(faults);
    }

    static void FindOverflowingTexts(Node node, string showName, SortedSet<string> problems)
    {
        // Returning here skips the children of a hidden node as well.
        if (node.IsHidden) return;
        if (node is Label { Text: not "" } words && node.Parent is Sprite paper)
        {
            var size = words.TextSize * words.Scale;
            // A right-aligned text of width 2 at X = 3 starts at 3 - 2 = 1, a centred one at 3 - 1
            // = 2.
            var left = words.X - size.X * words.Align switch { Align.Left => 0, Align.Right => 1, _ => 0.5f };
            var bottom = words.Y - size.Y * words.PivotY;
            bool On(float x, float y) => Math.Abs(x) <= paper.Width / 2 && Math.Abs(y) <= paper.Height / 2;
            // Checking two opposite corners is enough, since both boxes are upright.
            if (On(words.X, words.Y) && !(On(left, bottom) && On(left + size.X, bottom + size.Y)))
                problems.Add($"{showName}: {size.X:0.0} x {size.Y:0.0} on {paper.Picture}, {paper.Width:0.0} x {paper.Height:0.0}: {words.Text}");
        }
        foreach (var child in node.Children) FindOverflowingTexts(child, showName, problems);
    }
}

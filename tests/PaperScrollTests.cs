/*
 * Tests that dragging moves the text of a PaperScroll by the pointer's distance, and that it stays
 * there once the drag has ended.
 */
namespace VellowMere;

public class PaperScrollTests
{
    /// <summary>The drag ends when the player lets go or the window loses the pointer.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void The_text_scrolls_only_while_it_is_dragged(bool isReleased)
    {
        var world = new World();
        var paper = world.Add(new PaperScroll(14, 6, -6));
        // Enough lines for a text that is longer than the paper and can scroll.
        for (var line = 0; line < 40; line++) paper.AddText($"{line}", 1, Colour.White);
        float Height() => paper.Find<Label>()!.WorldPosition.Y;
        void Move(float y) => world.Play(1, new(new(0, y)));

        // Heights are compared with this one: the pointer goes from 0 to 3 and the text follows by
        // 3, but the later move to 5 adds nothing.
        var rest = Height();
        world.Advance(World.StepTime, new(new(0, 0), WasPressed: true));
        Move(3);
        Assert.Equal(rest + 3, Height(), 0.01f);
        if (isReleased) world.Advance(World.StepTime, new(WasReleased: true));
        else world.Input.CancelPress();
        Move(5);
        Assert.Equal(rest + 3, Height(), 0.01f);
    }
}

namespace VellowMere;

public class PaperScrollTests
{
    /// <summary>He lets go, or the window loses him in the middle of it.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void The_paper_follows_the_hand_that_holds_it_and_no_other(bool letsGo)
    {
        var world = new World();
        var paper = world.Add(new PaperScroll(14, 6, -6));
        for (var line = 0; line < 40; line++) paper.Write($"{line}", 1, Colour.White);
        float Height() => paper.Find<Label>()!.WorldPosition.Y;
        void Move(float y) => world.Play(1, new(new(0, y)));

        var rest = Height();
        world.Advance(World.StepTime, new(new(0, 0), IsPressed: true));
        Move(3);
        Assert.Equal(rest + 3, Height(), 0.01f);
        if (letsGo) world.Advance(World.StepTime, new(IsReleased: true));
        else world.Input.CancelPress();
        Move(5);
        Assert.Equal(rest + 3, Height(), 0.01f);
    }
}

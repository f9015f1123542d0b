namespace VellowMere;

static class TestExtensions
{
    /// <summary>Advances the game by so many seconds. The input comes with the first frame.</summary>
    public static void Play(this World world, double seconds, FrameInput input = default, double frameTime = World.StepTime)
    {
        for (var frames = (int)Math.Round(seconds / frameTime); frames > 0; frames--, input = default) world.Advance(frameTime, input);
    }

    public static void Press(this World world, Key key) => world.Play(World.StepTime, new(PressedKeys: [key]));

    /// <summary>Shows a button of the corridor in a hall without portraits.</summary>
    public static FeatureButton ShowFeatureButton(this World world, FeatureButton button)
    {
        world.LoadScene(new ManorScene()).Add(new Node { Position = Viewport.Centre }).Add(button).ShowIfUnlocked();
        return button;
    }

    /// <summary>Skips the story and starts a battle against this portrait. Null: against the first one that can be chosen.</summary>
    public static void PlayToBattle(this World world, PortraitId? portraitId = null)
    {
        PortraitSelect? chosen = null;
        for (var left = 150.0; left > 0 && world.ActiveScene.Name != "battle"; left -= World.StepTime)
        {
            var corridor = world.Find<Corridor>();
            chosen ??= corridor?.Portraits.FirstOrDefault(p => p.CanBePressed && (portraitId == null || p.PortraitId == portraitId));
            chosen?.Press();
            world.Advance(World.StepTime, new(PressedKeys: corridor != null && chosen is not { CanBePressed: false } ? [] : [Key.Space]));
        }
        Assert.Equal("battle", world.ActiveScene.Name);
    }

    /// <summary>Returns how many bytes playing allocates: the least of three counts, as a garbage collection may spoil one.</summary>
    public static long MeasureAllocatedBytes(this World world, double seconds) => Enumerable.Range(0, 3).Min(_ =>
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        world.Play(seconds);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });

    /// <summary>Returns an answer button of the box. 0 is the left one.</summary>
    public static MsgBoxBtn FindAnswerButton(this MsgBox box, int index) => box.Paper.Children.OfType<MsgBoxBtn>().ElementAt(index);
}

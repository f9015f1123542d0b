namespace VellowMere;

/// <summary>Points up if it is not turned, and moves a little that way again and again.</summary>
class TutorialArrow : Node
{
    readonly Sprite straightArrow = new("arrow", 1, 1.5f), turnArrow = new("arrow-turn", 1.5f, 1.5f) { IsHidden = true };

    public TutorialArrow()
    {
        Add(straightArrow);
        Add(turnArrow);
    }

    /// <summary>Shows a turn instead.</summary>
    public bool ShowsTurn { set => (straightArrow.IsHidden, turnArrow.IsHidden) = (value, !value); }

    protected override void OnCreated() => RepeatEvery(Step, Animate);

    void Animate()
    {
        var beat = FastMath.Sin((float)World.Time * 7);
        (straightArrow.Y, turnArrow.Rotation) = (0.15f * beat, -15 * beat);
    }
}

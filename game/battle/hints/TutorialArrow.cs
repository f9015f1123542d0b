namespace VellowMere;

/// <summary>An arrow that moves back and forth. Points up unless rotated.</summary>
class TutorialArrow : Node
{
    readonly Sprite straightArrow = new("arrow", 1, 1.5f), turnArrow = new("arrow-turn", 1.5f, 1.5f) { IsHidden = true };

    public TutorialArrow()
    {
        Add(straightArrow);
        Add(turnArrow);
    }

    /// <summary>Whether to show a round arrow, which asks the player to turn the piece.</summary>
    public bool ShowsRotation { set => (straightArrow.IsHidden, turnArrow.IsHidden) = (value, !value); }

    protected override void OnCreated() => RepeatEvery(Step, Animate);

    void Animate()
    {
        var beat = FastMath.Sin((float)World.Time * 7);
        straightArrow.Y = 0.15f * beat;
        turnArrow.Rotation = -15 * beat;
    }
}

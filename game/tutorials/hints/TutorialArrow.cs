namespace VellowMere;

/// <summary>Points up if it is not turned, and moves a little that way again and again.</summary>
class TutorialArrow : Node
{
    readonly Sprite straight = new("arrow", 1, 1.5f), round = new("arrow-turn", 1.5f, 1.5f) { IsHidden = true };

    public TutorialArrow()
    {
        Add(straight);
        Add(round);
    }

    /// <summary>Shows a turn instead.</summary>
    public bool Turns { set => (straight.IsHidden, round.IsHidden) = (value, !value); }

    protected override void OnCreated() => RepeatEvery(Step, Beckon);

    void Beckon()
    {
        var beat = FastMath.Sin((float)World.Time * 7);
        (straight.Y, round.Rotation) = (0.15f * beat, -15 * beat);
    }
}

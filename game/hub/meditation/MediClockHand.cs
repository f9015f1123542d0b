namespace VellowMere;

/// <summary>A clock hand that points at an ability while it is upgraded, or hangs down.</summary>
class MediClockHand : Node
{
    readonly float idleRotation;
    readonly Sprite hand = new("medi-hand-free", 1.06f, 3.53f) { Y = 1.72f };
    Coroutine? turnRoutine;

    /// <summary>Creates a hand that hangs down, each index (0 to 2) at another angle.</summary>
    public MediClockHand(int index)
    {
        idleRotation = -(174 + 12 * index);
        Rotation = idleRotation;
        Add(hand);
    }

    /// <summary>Turns the hand to an angle, in degrees clockwise from 12 o'clock. Null lets it hang down.</summary>
    public void PointTo(float? angle)
    {
        hand.Picture = angle == null ? "medi-hand-free" : "medi-hand";
        var goal = angle == null ? idleRotation : -angle.Value;
        if (goal == Rotation || turnRoutine is { IsRunning: true }) return;
        turnRoutine = Start(VisualEffect.EaseInOut(this, Rotation, goal, 0.5, turn => Rotation = turn));
    }
}

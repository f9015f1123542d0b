namespace VellowMere;

/// <summary>A hand of the clock: it points at what is being upgraded, or hangs down.</summary>
class MediHand : Node
{
    readonly float rest;
    readonly Sprite hand = new("medi-hand-free", 1.06f, 3.53f) { Y = 1.72f };
    Coroutine? turning;

    /// <summary>The free ones hang side by side.</summary>
    public MediHand(int number)
    {
        rest = -(174 + 12 * number);
        Rotation = rest;
        Add(hand);
    }

    /// <summary>Degrees round the clock; null: free.</summary>
    public void PointTo(float? hour)
    {
        hand.Picture = hour == null ? "medi-hand-free" : "medi-hand";
        var goal = hour == null ? rest : -hour.Value;
        if (goal != Rotation && turning is not { IsRunning: true }) turning = Start(Effects.Glide(this, Rotation, goal, 0.5, turn => Rotation = turn));
    }
}

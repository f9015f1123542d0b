namespace VellowMere;

/// <summary>A hand of the clock: it points at what is being upgraded, or hangs down.</summary>
class MediHand : Node
{
    readonly float rest;
    readonly Sprite hand = new("medi-hand-free", 1.06f, 3.53f) { Y = 1.72f };
    Routine? turning;

    /// <summary>The free ones hang side by side.</summary>
    public MediHand(int number)
    {
        rest = -(174 + 12 * number);
        Turn = rest;
        Add(hand);
    }

    /// <summary>Degrees round the clock; null: free.</summary>
    public void PointTo(float? hour)
    {
        hand.Picture = hour == null ? "medi-hand-free" : "medi-hand";
        var goal = hour == null ? rest : -hour.Value;
        if (goal != Turn && turning is not { Running: true }) turning = Start(Effects.Glide(this, Turn, goal, 0.5, turn => Turn = turn));
    }
}

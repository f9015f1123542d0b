namespace VellowMere;

/// <summary>A picture of the Enter key, shown on the jewel that this key taps.</summary>
public class EnterKeyHint : Sprite
{
    Coroutine? popRoutine;

    public EnterKeyHint() : base("cap-enter", 0.74f, 0.62f) => IsHidden = true;

    /// <summary>Moves the hint to a jewel, or hides the hint if null.</summary>
    public void ShowAt(Block? jewel)
    {
        if (IsHidden = jewel == null) return;
        var corner = jewel!.Position + new Vector2(jewel.Width / 2 - 0.2f, 0.12f - jewel.Height / 2);
        if (Position == corner) return;
        Position = corner;
        Restart(ref popRoutine, VisualEffect.ChangeScaleElastic(this, 1.5f, 1, 0.2f));
    }
}

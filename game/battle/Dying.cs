namespace VellowMere;

/// <summary>Blood that runs down behind whoever has less than half of his life.</summary>
public class Dying : Sprite
{
    public Dying() : base("ink-drips", 6.25f, 13)
    {
        Pivot = new(0.5f, 1);
        Scale = new(1, 0);
    }

    /// <summary>From half of the life to none. What has run down stays, also when more than half comes back.</summary>
    public void GetDying(float healthRatio)
    {
        if (healthRatio <= 0.5f) Scale = new(1, 1 - 2 * healthRatio);
    }
}

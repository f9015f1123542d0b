namespace VellowMere;

/// <summary>Blood that runs down the wall behind a figure once half its health is lost.</summary>
public class Dying : Sprite
{
    public Dying() : base("ink-drips", 6.25f, 13)
    {
        Pivot = new(0.5f, 1);
        Scale = new(1, 0);
    }

    /// <summary>Lets the blood run further down, the further `healthRatio` is below 0.5.</summary>
    public void GetDying(float healthRatio)
    {
        if (healthRatio <= 0.5f) Scale = new(1, 1 - 2 * healthRatio);
    }
}

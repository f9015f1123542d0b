namespace VellowMere;

/// Red stones, which let larger jewels grow.
public static class Stones
{
    /// The next one costs this times its number.
    public static int GetStoneUpgradeCost() => 400;
}

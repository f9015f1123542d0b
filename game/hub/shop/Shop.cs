namespace VellowMere;

/// <summary>The rules of the shop, which gives red fragments for watching a magic lantern show.</summary>
public static class Shop
{
    /// <summary>Minutes between two offers of a magic lantern show.</summary>
    public static int ShopAdMinutes => 5;
    /// <summary>Returns how many red fragments the player gets for watching a show.</summary>
    public static int MinAddRedFragInShopManager() => 40;

    /// <summary>Returns the time until the next offer. Zero or less: there is one now.</summary>
    public static TimeSpan GetTimeToNextOffer()
    {
        var waited = -Game.Tm.GetTimeUntil(Game.ShoSv.ShopAdTime);
        if (waited < TimeSpan.Zero)                             // the clock was set back: nobody should wait for years
        {
            waited = TimeSpan.Zero;
            RestartCountdown();
        }
        return TimeSpan.FromMinutes(ShopAdMinutes) - waited;
    }

    /// <summary>Adds the reward for watching a magic lantern show to the wallet and returns it.</summary>
    public static int GrantAdReward()
    {
        var earned = MinAddRedFragInShopManager();
        Game.MonSv.RedFrag += earned;
        RestartCountdown();
        return earned;
    }

    static void RestartCountdown()
    {
        Game.ShoSv.ShopAdTime = Game.Tm.GetCurrentTime();
        Game.SaveLocalGameData(SaveSection.SHOP);
    }
}

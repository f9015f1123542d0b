namespace VellowMere;

/// <summary>The rules of the shop, where a magic lantern show earns red fragments.</summary>
public static class Shop
{
    /// <summary>Minutes between two offers of a magic lantern show.</summary>
    public static int ShopAdMinutes => 5;
    /// <summary>Returns how many red fragments a magic lantern show earns.</summary>
    public static int MinAddRedFragInShopManager() => 40;

    /// <summary>Returns the time until the next offer; zero or less: now.</summary>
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

    /// <summary>Adds the red fragments for a magic lantern show and returns how many. Starts the wait for the next show.</summary>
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

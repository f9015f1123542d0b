namespace VellowMere;

/// <summary>Red fragments for a show of the magic lantern, now and then.</summary>
public static class Shop
{
    /// <summary>Minutes between two free offers.</summary>
    public static int ShopAdMinutes => 5;
    /// <summary>Red fragments of a free offer.</summary>
    public static int MinAddRedFragInShopManager() => 40;

    /// <summary>Until the next offer; nothing or less: there is one.</summary>
    public static TimeSpan TimeLeft()
    {
        var waited = -Game.Tm.Until(Game.ShoSv.ShopAdTime);
        if (waited < TimeSpan.Zero)                             // the clock has been set back; nobody waits for years
        {
            waited = TimeSpan.Zero;
            BeginToWait();
        }
        return TimeSpan.FromMinutes(ShopAdMinutes) - waited;
    }

    /// <summary>The show was seen to its end. What it is worth is in the wallet before anything is shown of it.</summary>
    public static int GrantAdReward()
    {
        var earned = MinAddRedFragInShopManager();
        Game.MonSv.RedFrag += earned;
        BeginToWait();
        return earned;
    }

    static void BeginToWait()
    {
        Game.ShoSv.ShopAdTime = Game.Tm.GetCurrentTime();
        Game.SaveLocalGameData(SaveSection.SHOP);
    }
}

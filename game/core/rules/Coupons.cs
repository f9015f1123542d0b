namespace VellowMere;

/// <summary>A code that gives red fragments once, until it expires.</summary>
public sealed record CouponData(string Code, DateTime Expiry, int Reward);

public static class Coupons
{
    public static readonly CouponData[] All =
    [
        new("OpenWindRoad", new(2019, 6, 1), 500),
        new("BRAVOmint", new(2019, 8, 1), 1000),
    ];

    /// <summary>Adds the reward of a code to the wallet and returns it; 0 if the code is wrong, used or expired.</summary>
    public static int RedeemCoupon(string code)
    {
        var i = Array.FindIndex(All, c => c.Code == code);
        if (i < 0 || !Game.MonSv.CouponAvailable[i] || Game.Tm.GetCurrentTime() >= All[i].Expiry) return 0;
        Game.MonSv.CouponAvailable[i] = false;
        Game.MonSv.RedFrag += All[i].Reward;
        Game.SaveLocalGameData(SaveSection.MONEY);
        return All[i].Reward;
    }
}

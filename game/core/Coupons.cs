namespace VellowMere;

/// A code that gives red fragments once, until its day.
public sealed record CouponData(string Code, DateTime Expiry, int Reward);

public partial class GameManager
{
    public static readonly CouponData[] Coupons =
    [
        new("OpenWindRoad", new(2019, 6, 1), 500),
        new("BRAVOmint", new(2019, 8, 1), 1000),
    ];

    /// The red fragments that a typed code has just brought into the wallet; 0 for a code that is wrong, used or too old.
    public int RedeemCoupon(string typed)
    {
        var i = Array.FindIndex(Coupons, c => c.Code == typed);
        if (i < 0 || !MonSv.CouponAvailable[i] || Tm.GetCurrentTime() >= Coupons[i].Expiry) return 0;
        MonSv.CouponAvailable[i] = false;
        MonSv.RedFrag += Coupons[i].Reward;
        SaveLocalGameData(SaveSection.MONEY);
        return Coupons[i].Reward;
    }
}

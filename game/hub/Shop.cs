namespace VellowMere;

/// What the shop gives for nothing, now and then.
public static class Shop
{
    /// Minutes between two free offers.
    public static int ShopAdMinutes => 5;
    /// Red fragments of a free offer.
    public static int MinAddRedFragInShopManager() => 40;
}

namespace VellowMere;

/// <summary>The scene for everything except battles.</summary>
public class ManorScene : Node
{
    /// <summary>Draw order between story scenes and figures that speak.</summary>
    public const int DrawOrderAboveScenes = 90;

    public ManorScene()
    {
        Name = "manor";
        Add(Hud);
        Hud.AddAll(RedWallet, BlueWallet, TimeLimit, MenuButton);
    }

    /// <summary>Wallets, time limit and menu button.</summary>
    public Node Hud { get; } = new() { Position = Viewport.Centre, DrawOrder = DrawOrderAboveScenes };

    public RedWallet RedWallet { get; } = new() { Position = new(-13.45f, 7.2f) };
    public Wallet BlueWallet { get; } = new BlueWallet { Position = new(-10.5f, 7.2f) };
    public TimeLimit TimeLimit { get; } = new() { Position = new(0, 7.17f) };
    /// <summary>Whether water stands in the hall, as in the last hour of a run.</summary>
    public bool IsFlooded { get; set; }
    /// <summary>Only visible in the corridor.</summary>
    public MenuBtn MenuButton { get; } = new() { Position = MenuBtn.CornerPosition, IsHidden = true };
}

namespace VellowMere;

/// <summary>The scene in which all plays that is no battle. What stays in sight from one part of it to the next stands here.</summary>
public class ManorScene : Node
{
    /// <summary>Before whatever a scene shows, and behind who speaks.</summary>
    public const int DrawOrderAboveScenes = 90;

    public ManorScene()
    {
        Name = "manor";
        Add(Hud);
        Hud.AddAll(RedWallet, BlueWallet, TimeLimit, MenuButton);
    }

    /// <summary>All of them; a scene in which the hall itself is gone hides them.</summary>
    public Node Hud { get; } = new() { Position = Viewport.Centre, DrawOrder = DrawOrderAboveScenes };

    public RedWallet RedWallet { get; } = new() { Position = new(-13.45f, 7.2f, 0) };
    public Wallet BlueWallet { get; } = new BlueWallet { Position = new(-10.5f, 7.2f, 0) };
    /// <summary>Where the time that is left hangs.</summary>
    public TimeLimit TimeLimit { get; } = new() { Position = new(0, 7.17f, 0) };
    /// <summary>The last hour's water has come into the hall.</summary>
    public bool IsFlooded { get; set; }
    /// <summary>In the corridor.</summary>
    public MenuBtn MenuButton { get; } = new() { Position = MenuBtn.CornerPosition, IsHidden = true };
}

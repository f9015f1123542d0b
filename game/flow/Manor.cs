namespace VellowMere;

/// <summary>The scene in which all plays that is no battle. What stays in sight from one part of it to the next stands here.</summary>
public class Manor : Node
{
    /// <summary>Before whatever a scene shows, and behind who speaks.</summary>
    public const int BeforeScenes = 90;

    public Manor()
    {
        Name = "manor";
        Add(Instruments);
        Instruments.AddAll(Red, Blue, Clock, Menu);
    }

    /// <summary>All of them; a scene in which the hall itself is gone hides them.</summary>
    public Node Instruments { get; } = new() { Position = Viewport.Centre, DrawOrder = BeforeScenes };

    public RedWallet Red { get; } = new() { Position = new(-13.45f, 7.2f, 0) };
    public Wallet Blue { get; } = new BlueWallet { Position = new(-10.5f, 7.2f, 0) };
    /// <summary>Where the time that is left hangs.</summary>
    public TimeLimit Clock { get; } = new() { Position = new(0, 7.17f, 0) };
    /// <summary>The last hour's water has come into the hall.</summary>
    public bool IsUnderWater { get; set; }
    /// <summary>In the corridor.</summary>
    public MenuBtn Menu { get; } = new() { Position = MenuBtn.Corner, IsHidden = true };
}

namespace VellowMere;

/// <summary>The portrait's health gauge. Its second bar shows how many more hits in one chain stun the portrait.</summary>
public class EnemyLifeGauge : LifeGauge
{
    readonly Sprite stunGauge = new("stun-fill", 0, 0.125f) { Position = new(0.14f, -0.42f), Pivot = new(0, 0.5f), Scale = new(0, 1), DrawOrder = 1 };
    readonly Sprite stunFrame = new("stun-frame", 0, 0.31f) { Position = new(0, -0.42f), Pivot = new(0, 0.5f), NineSliceBorder = 17, DrawOrder = 2 };

    int stunMax, stunLeft;
    Coroutine? refillRoutine;

    public EnemyLifeGauge(Dying bloodOnWall) : base(Game.AllPortraitsHaveFallen ? "???" : Texts.ThePortrait, isMirrored: true, bloodOnWall)
    {
        Bar.Add(stunGauge);
        Bar.Add(stunFrame);
    }

    protected override void OnResized(float length) => (stunFrame.Width, stunGauge.Width) = (length, length - 0.23f);

    protected override int Health { get => Grid.PortHealth; set => Grid.PortHealth = value; }
    protected override (RelicKind, string, Vector2) HealthRelic => (RelicKind.BROKEN_DAGGER, "-", new(-0.9f, -1.3f));

    /// <summary>Sets how many hits in one chain empty the stun bar.</summary>
    public void InitiateStun(int hitsToStun) => stunMax = stunLeft = hitsToStun;

    /// <summary>Takes one hit off the stun bar, unless the bar is just refilling.</summary>
    public void DecreaseStun()
    {
        if (refillRoutine is { IsRunning: true }) return;
        stunLeft--;
        stunGauge.Scale = new(Math.Max(0f, stunLeft) / stunMax, 1);
    }

    /// <summary>Refills the stun bar for the next chain.</summary>
    public void RestoreStun() => RefillStun(0.1f);
    /// <summary>Fills the stun bar in the opening of a battle.</summary>
    public void ShowUpStun() => RefillStun(0.05f);

    void RefillStun(float rate)
    {
        stunLeft = stunMax;
        Restart(ref refillRoutine, VisualEffect.ChangeXScale(stunGauge, stunGauge.Scale.X, 1, rate));
    }
}

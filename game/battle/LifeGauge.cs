namespace VellowMere;

/// <summary>A life bar: the front jumps to the new health, a darker one behind follows slowly.</summary>
public abstract class LifeGauge : Node
{
    /// <summary>Full for this much health; returns the bar's length.</summary>
    public float Initiate(int health) => throw new NotImplementedException();
    public void GetDamage(int amount) => throw new NotImplementedException();
    public void GetHeal(int amount) => throw new NotImplementedException();
    public Steps ShowUp() => throw new NotImplementedException();
}

public class HeroLifeGauge : LifeGauge;

/// <summary>The portrait's, with the bar that tells how many combo hits stun it.</summary>
public class EnemyLifeGauge : LifeGauge
{
    public void InitiateStun(int endurance, float length) => throw new NotImplementedException();
    public void DecreaseStun() => throw new NotImplementedException();
    public void RestoreStun() => throw new NotImplementedException();
    public void ShowUpStun() => throw new NotImplementedException();
}

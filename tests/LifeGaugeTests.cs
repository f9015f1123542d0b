/*
 * Tests the hero's life gauge in a running battle: GetDamage and GetHeal change the real health at
 * once, and the label then moves towards it as battle time passes.
 */
namespace VellowMere;

public class LifeGaugeTests
{
    readonly Battle battle = new("r");
    LifeGauge Gauge => battle.Grid.HeroLifeGauge;

    /// <summary>The number on the health bar. It changes by 62.5 a second until it shows the real health.</summary>
    int ShownHealth => int.Parse(Gauge.Children.OfType<Label>().Single().Text);

    [Fact]
    public void The_shown_health_follows_damage_and_healing_slowly()
    {
        Assert.True(battle.WaitFor(() => ShownHealth == 900));
        Gauge.GetDamage(100);
        battle.Wait(1);
        // 900 - 62.5 = 837.5 after one second. The second hit moves the target to 600 but not the
        // speed, so another second leads to 775, and the remaining 175 points take 2.8 seconds.
        Assert.InRange(ShownHealth, 835, 840);
        Gauge.GetDamage(200);
        battle.Wait(1);
        Assert.InRange(ShownHealth, 770, 778);
        battle.Wait(3);
        Assert.Equal((600, 600), (ShownHealth, battle.Grid.HeroHealth));
        Gauge.GetHeal(100);
        battle.Wait(1);
        Assert.InRange(ShownHealth, 660, 665);
        Gauge.GetDamage(1000);
        // From 662.5 the number needs 10.6 seconds to reach zero, where the excess damage is cut
        // off.
        battle.Wait(12);
        Assert.Equal((0, 0), (ShownHealth, battle.Grid.HeroHealth));
    }

    [Fact]
    public void Healing_above_full_health_lengthens_the_bar()
    {
        var before = Gauge.Bar.Length;
        Gauge.GetHeal(100);
        Assert.True(Gauge.Bar.Length > before);
        before = Gauge.Bar.Length;
        Gauge.GetDamage(500);
        Assert.Equal(before, Gauge.Bar.Length);
    }
}

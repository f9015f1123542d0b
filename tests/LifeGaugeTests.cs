namespace VellowMere;

public class LifeGaugeTests
{
    readonly Battle battle = new("r");
    LifeGauge Gauge => battle.Grid.HeroLifeGauge;

    /// <summary>Counts along with the bar, 62.5 a second, and ends at the truth.</summary>
    int Number => int.Parse(Gauge.Children.OfType<Label>().Single().Text);

    [Fact]
    public void What_is_lost_and_what_comes_back_moves_slowly()
    {
        Assert.True(battle.WaitFor(() => Number == 900));
        Gauge.GetDamage(100);
        battle.Wait(1);
        Assert.InRange(Number, 835, 840);
        Gauge.GetDamage(200);
        battle.Wait(1);
        Assert.InRange(Number, 770, 778);
        battle.Wait(3);
        Assert.Equal((600, 600), (Number, battle.Grid.HeroHealth));
        Gauge.GetHeal(100);
        battle.Wait(1);
        Assert.InRange(Number, 660, 665);
        Gauge.GetDamage(1000);
        battle.Wait(12);
        Assert.Equal((0, 0), (Number, battle.Grid.HeroHealth));
    }

    [Fact]
    public void A_larger_life_has_a_longer_bar()
    {
        var before = Gauge.Bar.Length;
        Gauge.GetHeal(100);
        Assert.True(Gauge.Bar.Length > before);
        before = Gauge.Bar.Length;
        Gauge.GetDamage(500);
        Assert.Equal(before, Gauge.Bar.Length);
    }
}

namespace VellowMere;

public class SoakTests
{
    [Fact]
    public void Random_battles_go_well()
    {
        var failures = Enumerable.Range(0, 30).Select(seed => (seed, wrong: new RandomPlayer(seed).PlayBattle())).Where(f => f.wrong != null);
        Assert.Empty(failures);
    }
}

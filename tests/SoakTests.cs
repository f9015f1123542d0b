namespace VellowMere;

public class SoakTests
{
    [Fact]
    public void Random_battles_go_well()
    {
        var players = Enumerable.Range(0, 30).Select(seed => new RandomPlayer(seed));
        var (failures, attacks) = (new List<string>(), new HashSet<PortraitSkill>());
        foreach (var player in players)
        {
            if (player.PlayBattle() is { } wrong) failures.Add(wrong);
            attacks.UnionWith(player.Attacks);
        }
        Assert.Empty(failures);
        Assert.Equal(PortraitSkill.RedOrGray - PortraitSkill.Critical, attacks.Count);
    }
}

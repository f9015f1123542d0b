namespace VellowMere;

public class SoakTests
{
    [Fact]
    public void Random_battles_go_well()
    {
        var ear = new Ear();
        var players = Enumerable.Range(0, 40).Select(seed => new RandomPlayer(seed, ear));
        var (failures, attacks) = (new List<string>(), new HashSet<PortraitSkill>());
        foreach (var player in players)
        {
            if (player.PlayBattle() is { } wrong) failures.Add(wrong);
            attacks.UnionWith(player.Attacks);
        }
        Assert.Empty(failures);
        Assert.Empty(ear.Heard.Select(h => h.Sound).Distinct().Except(Ear.Files("sounds")));
        Assert.Equal(PortraitSkill.RedOrGray - PortraitSkill.Critical, attacks.Count);
    }
}

namespace VellowMere;

public class CracksTests
{
    /// <summary>Levels of lady, old man and knight, and whether all have fallen; then what the portrait's last victory gave, how far it is cracked, and how far before.</summary>
    [Theory]
    [InlineData(1, 0, 0, false, PortraitId.Chris, Trophy.Letter, 0, 0)]
    [InlineData(2, 0, 0, false, PortraitId.Chris, Trophy.Nothing, 0, 0)]
    [InlineData(3, 1, 0, false, PortraitId.Chris, Trophy.Nothing, 0, 0)]
    [InlineData(4, 0, 0, false, PortraitId.Chris, Trophy.Crack, 3, 0)]
    [InlineData(5, 0, 0, false, PortraitId.Chris, Trophy.Letter, 0, 3)]
    [InlineData(33, 0, 0, false, PortraitId.Chris, Trophy.Letter, 0, 3)]
    [InlineData(3, 1, 0, false, PortraitId.Old, Trophy.Crack, 3, 0)]
    [InlineData(3, 1, 0, false, PortraitId.Knight, Trophy.Nothing, 0, 0)]
    [InlineData(9, 2, 30, false, PortraitId.Old, Trophy.Letter, 0, 3)]
    [InlineData(9, 2, 30, false, PortraitId.Knight, Trophy.Letter, 0, 3)]
    [InlineData(33, 30, 31, true, PortraitId.Knight, Trophy.Crack, 1, 0)]
    [InlineData(37, 30, 30, true, PortraitId.Chris, Trophy.Crack, 2, 1)]
    [InlineData(33, 37, 30, true, PortraitId.Old, Trophy.Crack, 3, 2)]
    public void Victories_crack_a_portrait_or_win_a_letter(int lady, int old, int knight, bool allFell, PortraitId who, Trophy trophy, int stage, int before)
    {
        var records = new World(1).PersistentScene.Add(new GameManager(new())).ProSv;
        records.PortNameLvl = [lady, old, knight];
        if (allFell) Shows.AllFall(who);
        Assert.Equal((trophy, stage, before), (Cracks.TrophyOf(who), Cracks.StageOf(who), Cracks.StageOf(who, before: true)));
    }
}

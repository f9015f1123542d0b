/*
 * Checks what the latest victory over a portrait brought, a crack, a letter or nothing, and how
 * large the crack is now and was before. The levels given already include that victory. `Cracks`
 * is passed no records, so a `GameManager` with the levels must be in the world before it is
 * asked.
 */
namespace VellowMere;

public class CracksTests
{
    /// <summary>Cracks have sizes from 0 to 3. `crackSizeBefore` is the size before the last victory over the portrait.</summary>
    [Theory]
    [InlineData(1, 0, 0, false, PortraitId.Chris, VictoryResult.Letter, 0, 0)]
    [InlineData(2, 0, 0, false, PortraitId.Chris, VictoryResult.Nothing, 0, 0)]
    [InlineData(3, 1, 0, false, PortraitId.Chris, VictoryResult.Nothing, 0, 0)]
    [InlineData(4, 0, 0, false, PortraitId.Chris, VictoryResult.Crack, 3, 0)]
    [InlineData(5, 0, 0, false, PortraitId.Chris, VictoryResult.Letter, 0, 3)]
    [InlineData(33, 0, 0, false, PortraitId.Chris, VictoryResult.Letter, 0, 3)]
    [InlineData(3, 1, 0, false, PortraitId.Old, VictoryResult.Crack, 3, 0)]
    [InlineData(3, 1, 0, false, PortraitId.Knight, VictoryResult.Nothing, 0, 0)]
    [InlineData(9, 2, 30, false, PortraitId.Old, VictoryResult.Letter, 0, 3)]
    [InlineData(9, 2, 30, false, PortraitId.Knight, VictoryResult.Letter, 0, 3)]
    [InlineData(33, 30, 31, true, PortraitId.Knight, VictoryResult.Crack, 1, 0)]
    [InlineData(37, 30, 30, true, PortraitId.Chris, VictoryResult.Crack, 2, 1)]
    [InlineData(33, 37, 30, true, PortraitId.Old, VictoryResult.Crack, 3, 2)]
    public void A_victory_cracks_the_portrait_or_reveals_a_letter_of_its_name(int ladyLevel, int oldManLevel, int knightLevel, bool areAllDefeatedForGood, PortraitId portraitId, VictoryResult victoryResult, int crackSize, int crackSizeBefore)
    {
        var records = new World(1).PersistentScene.Add(new GameManager(new())).ProSv;
        records.PortNameLvl = [ladyLevel, oldManLevel, knightLevel];
        // Comes after the levels are set, since it marks the portraits as defeated for good on top
        // of them.
        if (areAllDefeatedForGood) Previews.DefeatAllPortraits(portraitId);
        Assert.Equal(victoryResult, Cracks.GetVictoryResult(portraitId));
        Assert.Equal(crackSize, Cracks.GetSize(portraitId));
        // At level 4 Chris has a crack of size 3 and had none before; at level 5 a letter replaces
        // it, so the size is 0 and was 3.
        Assert.Equal(crackSizeBefore, Cracks.GetSize(portraitId, beforeLastVictory: true));
    }
}

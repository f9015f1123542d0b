/*
 * Plays 40 random battles with seeds 0 to 39 and gathers their failures, attacks and sounds, which
 * are checked together at the end. The battles share one fake audio, so its list covers the whole
 * run.
 */
namespace VellowMere;

public class SoakTests
{
    [Fact]
    public void Random_battles_end_without_errors()
    {
        var audio = new FakeAudio();
        // The query is lazy: a battle is built when the loop reaches it, and a second enumeration
        // would build new ones.
        var players = Enumerable.Range(0, 40).Select(seed => new RandomBattle(seed, audio));
        var (failures, attacks) = (new List<string>(), new HashSet<PortraitSkill>());
        foreach (var player in players)
        {
            if (player.Play() is { } wrong) failures.Add(wrong);
            attacks.UnionWith(player.SeenAttacks);
        }
        Assert.Empty(failures);
        Assert.Empty(audio.PlayedSounds.Select(h => h.Sound).Distinct().Except(FakeAudio.FindAssetNames("sounds")));
        // The set has no order of its own, so it is sorted to match the enum's ascending values.
        Assert.Equal(Enum.GetValues<PortraitSkill>().Except([PortraitSkill.ForceDrop, PortraitSkill.RedOrGray, PortraitSkill.Skip]), attacks.Order());
    }
}

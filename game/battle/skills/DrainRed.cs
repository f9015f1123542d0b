namespace VellowMere;

/// The portrait drinks garnets: they are worth nothing to the player any more.
public partial class Christina
{
    Steps DrainRedSkill(TurnAfter after)
    {
        yield return Start(PortraitTalk(Texts.GiveMeMoreBlood));
        Sound.Play(SfxId.Mystic);
        var drained = Share(Reachable(BlockColor.Red), 0.4f);
        yield return Start(OneByOne(drained, Drink));
        yield return Start(Grid.DestroyBlocks(drained, ChainKind.PortraitDrains, after));
        Grid.EnemyLifeGauge.GetHeal(Grid.PortSmallHeal * drained.Count);
    }

    /// Its fire goes out, so that one sees which will burst.
    Steps Drink(Block block)
    {
        if (!IsBlind) block.Start(Effects.ChangeColorElastic(block, Colour.White, new(0.35f, 0.35f, 0.35f), 0.1f));
        return ShootBlood(block.WorldPlace, WorldPlace, 3);
    }

    /// The last of its way is slow: there it grows less and less.
    static Steps SoakIn(Node blood, Vector3 to)
    {
        while (true)
        {
            blood.Size = Math.Clamp(0.6f * Vector3.Distance(blood.WorldPlace, to) - 0.2f, 0, 1);
            yield return Step;
        }
    }

    Steps ShootBlood(Vector3 from, Vector3 to, float speed)
    {
        var blood = Effects.PlayParticles(from, Bursts.BloodShot);
        blood.Start(SoakIn(blood, to));
        yield return Start(Effects.DirectionalBulletMove(blood, to, speed));
        blood.Stop();
    }
}

namespace VellowMere;

/// The portrait drinks garnets: they are worth nothing to the player any more.
public partial class Christina
{
    Steps DrainRedSkill(TurnAfter after)
    {
        yield return Start(PortraitTalk(Texts.GiveMeMoreBlood));
        Sound.Play(SfxId.Mystic);
        var drained = Share(Reachable(BlockColor.Red), 0.4f).ToList();
        foreach (var block in drained)
        {
            var flight = Start(Drink(block));
            if (block == drained[^1]) yield return flight;
            yield return Seconds(0.2);
        }
        yield return Start(Grid.DestroyBlocks(drained, after == TurnAfter.Landing ? ChainKind.DrainAfterDrop : ChainKind.DrainAfterDestroy));
        Grid.EnemyLifeGauge.GetHeal(Grid.PortSmallHeal * drained.Count);
    }

    Steps Drink(Block block)
    {
        var blood = Effects.PlayParticles(block, Bursts.BloodShot);
        yield return Start(Effects.DirectionalBulletMove(blood, WorldPlace.X, WorldPlace.Y, 3));
        blood.Stop();
    }
}

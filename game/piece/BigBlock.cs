namespace VellowMere;

/// <summary>What a big red or purple jewel does when it is tapped; a child of its block.
/// The first tap on a red one shows what its blast would reach, the second sets it off. A purple one goes off at once.</summary>
public class BigBlock(Block block) : Node
{
    public Block Jewel => block;

    Grid Grid => field ??= World.Find<Grid>()!;
    DroppingBlock DroppingBlock => Grid.DroppingBlock;

    protected override void OnCreated()
    {
        HitArea = new(block.Width, block.Height);
        Pressed = Press;
    }

    public bool CanBePressed => DroppingBlock.UpdateEnable && !Grid.CoveredByGate(block);

    public void Press()
    {
        if (CanBePressed) Grid.Start(Tap());
    }

    /// <summary>Ends with the player's input open, or with a chain of destruction that gives it back.</summary>
    Steps Tap()
    {
        DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        if (block.Chained != null)
        {
            BattleSounds.PlayRefusal();
            block.StartShake(0.2f);
            yield return Seconds(0.5);
            DroppingBlock.EnableUserKeyInputMode(InputLockMode.Normal);
            yield break;
        }
        if (block.Color == BlockColor.Red)
        {
            var open = DroppingBlock.Preview is { IsOpen: true } preview ? preview : null;
            if (open != null) yield return open.Close();
            var armed = open != null && (open.Jewel == block || block.Shape == BlockShape.B4x4);
            if (!armed)
            {
                BattleSounds.PlayRangePreview(block);
                DroppingBlock.Preview = Add(new BlastPreview(block));
                Grid.Spawner.Tutorial.ShowTapAgainHint();
                DroppingBlock.EnableUserKeyInputMode(InputLockMode.Normal);
                yield break;
            }
        }
        DroppingBlock.Preview?.Close();
        Grid.Spawner.Tutorial.ShowDetonateHint();
        Grid.TurnLight.TurnOffLight();
        Grid.Start(Grid.DestroyBlocks([block], ChainKind.PlayerTap));
    }
}

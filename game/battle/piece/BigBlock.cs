namespace VellowMere;

/// <summary>Lets the player tap a jewel larger than one cell. Purple ones explode at once, red ones at the second tap: the first shows their blast's range.</summary>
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

    /// <summary>Whether the player can act and no gate covers the jewel.</summary>
    public bool CanBePressed => DroppingBlock.UpdateEnable && !Grid.CoveredByGate(block);

    /// <summary>Taps the jewel, if <see cref="CanBePressed"/>.</summary>
    public void Press()
    {
        if (CanBePressed) Grid.Start(Tap());
    }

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
            var openPreview = DroppingBlock.Preview is { IsOpen: true } preview ? preview : null;
            if (openPreview != null) yield return openPreview.Close();
            // 4 x 4 cells hit the whole board, so there is no range to show
            var isSecondTap = openPreview != null && (openPreview.Jewel == block || block.Shape == BlockShape.B4x4);
            if (!isSecondTap)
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

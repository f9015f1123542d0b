namespace VellowMere;

/// <summary>This part is the normal attack: the portrait throws blocks that wait beside the board.</summary>
public partial class Christina
{
    static readonly Vector2 waitingPosition = new(17.5f, 5);
    const float ThrowHeight = Grid.Height - 1.5f;
    const float WaitingScale = 0.7f;

    BlockGroup? attackBlocks;
    Coroutine? circlingRoutine;

    /// <summary>The left of the two columns in which the portrait's next blocks will fall.</summary>
    public int NextAttackColumn { get; private set; }

    /// <summary>Chooses where the portrait's next blocks will fall, and shows it with lightning.</summary>
    public void AimNextAttack()
    {
        NextAttackColumn = ChooseAttackColumn();
        Grid.Lightning.StartLightningProphecy();
    }

    /// <summary>Creates the blocks that the portrait throws next. Until then, they circle beside the board.</summary>
    public void CreateNextPortBlk()
    {
        attackBlocks = World.Add(Grid.CreateGroup(Grid.Spawner.ChooseAttackBlocks(waitingPosition)));
        attackBlocks.UniformScale = WaitingScale;
        AimNextAttack();
        circlingRoutine = Start(VisualEffect.CircularMove(attackBlocks, waitingPosition, startAngle: 0, secondsPerTurn: 3, radius: 0.75f));
        World.Add(new ParticleEmitter(Particles.TorchFlare) { Position = attackBlocks.Position });
    }

    /// <summary>Fades out the blocks that wait to be thrown.</summary>
    public void DiscardAttackBlocks()
    {
        attackBlocks?.Start(VisualEffect.FadeOutAndDestroy(attackBlocks, 0.05f));
        attackBlocks = null;
    }

    int ChooseAttackColumn()
    {
        if (Grid.Spawner.Tutorial.NextPortraitColumn is { } scripted) return scripted;
        var free = Enumerable.Range(Grid.ActiveMinX, Grid.ActiveMaxX - Grid.ActiveMinX).Where(HasRoom).ToList();
        return free.Count > 0 ? free[World.Random.Next(free.Count)] : World.Random.Next(Grid.ActiveMinX, Grid.ActiveMaxX - 1);

        bool HasRoom(int x)
        {
            const int top = Grid.OverflowRow - 1;
            return Grid.Cells[x, top] == null && Grid.Cells[x + 1, top] == null
                && Grid.Cells[x, top - 1] == null && Grid.Cells[x + 1, top - 1] == null;
        }
    }

    Steps NormalAttack()
    {
        if (attackBlocks is not { } stones) yield break;        // the portrait is beaten
        attackBlocks = null;
        Grid.TurnLight.TurnOnLight(playerSide: false);
        circlingRoutine!.Stop();
        stones.DrawOrder = Block.BlastDrawOrder;
        stones.Start(VisualEffect.ChangeScaleElastic(stones, WaitingScale, 1, 0.2f));
        yield return Start(VisualEffect.ArcMove(stones, new(NextAttackColumn + 0.5f, ThrowHeight), height: -5, speed: 3));

        World.Add(new ParticleEmitter(Particles.GrayStoneShards) { Position = stones.Position, UniformScale = 0.5f });
        var landing = stones.Blocks.ToList();
        Grid.RegisterAndFlash(landing);
        stones.Destroy();
        yield return Seconds(0.3);

        Grid.TurnLight.TurnOffLight();
        yield return Start(Grid.DropBlocks(landing));
        LandAttackBlock(landing);
        if (Grid.PortHealth > 0) CreateNextPortBlk();
    }
}

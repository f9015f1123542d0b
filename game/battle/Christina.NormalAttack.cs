namespace VellowMere;

/// <summary>The stones that wait beside the board, two by two cells at most, and their throw.</summary>
public partial class Christina
{
    static readonly Vector3 waitingPosition = new(17.5f, 5, 0);
    /// <summary>The middle of what is thrown, above the play field.</summary>
    const float ThrowHeight = Grid.H - 1.5f;
    const float WaitingScale = 0.7f;

    BlockGroup? attackBlocks;
    Coroutine? circlingRoutine;

    /// <summary>Where the next stones will land, and one column to the right.</summary>
    public int NextAttackColumn { get; private set; }

    /// <summary>Long before the throw, so that the lightning can foretell it.</summary>
    public void AimNextAttack()
    {
        NextAttackColumn = ChooseAttackColumn();
        Grid.Lightning.StartLightningProphecy();
    }

    /// <summary>Makes the next stones to throw.</summary>
    public void CreateNextPortBlk()
    {
        attackBlocks = World.Add(Grid.CreateGroup(Grid.Spawner.ChooseAttackBlocks(waitingPosition)));
        attackBlocks.UniformScale = WaitingScale;
        AimNextAttack();
        circlingRoutine = Start(VisualEffect.CircularMove(attackBlocks, waitingPosition, startAngle: 0, secondsPerTurn: 3, radius: 0.75f));
        World.Add(new ParticleEmitter(Particles.TorchFlare) { Position = attackBlocks.Position });
    }

    /// <summary>Nobody holds them any more, and nobody throws them.</summary>
    public void DiscardAttackBlocks()
    {
        attackBlocks?.Start(VisualEffect.FadeOutAndDestroy(attackBlocks, 0.05f));
        attackBlocks = null;
    }

    /// <summary>Any with room below the landing place; if there is none, any between the gates.</summary>
    int ChooseAttackColumn()
    {
        if (Grid.Spawner.Tutorial.NextPortraitColumn is { } scripted) return scripted;
        var free = Enumerable.Range(Grid.ActiveMinX, Grid.ActiveMaxX - Grid.ActiveMinX).Where(HasRoom).ToList();
        return free.Count > 0 ? free[World.Random.Next(free.Count)] : World.Random.Next(Grid.ActiveMinX, Grid.ActiveMaxX - 1);

        bool HasRoom(int x)
        {
            const int top = Grid.OverflowRow - 1;
            return Grid.Cells[x, top] == null && Grid.Cells[x + 1, top] == null && Grid.Cells[x, top - 1] == null && Grid.Cells[x + 1, top - 1] == null;
        }
    }

    Steps NormalAttack()
    {
        if (attackBlocks is not { } stones) yield break;             // it has fallen
        attackBlocks = null;
        Grid.TurnLight.TurnOnLight(playerSide: false);
        circlingRoutine!.Stop();
        stones.DrawOrder = Block.BlastDrawOrder;
        stones.Start(VisualEffect.ChangeScaleElastic(stones, WaitingScale, 1, 0.2f));
        yield return Start(VisualEffect.ArcMove(stones, new(NextAttackColumn + 0.5f, ThrowHeight, 0), height: -5, speed: 3));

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

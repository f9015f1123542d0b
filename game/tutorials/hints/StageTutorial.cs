namespace VellowMere;

/// <summary>The scripted first battles: which piece comes, where it has to go, and the hints on the board.</summary>
public class StageTutorial : Node
{
    /// <summary>Pieces are handed out ahead of the steps: while one is played, the next one is already in the man's hand.</summary>
    readonly Queue<TutorialBlockStep> remainingSteps, remainingPieces;
    readonly Queue<PortraitBlockStep> portraitSteps;
    readonly PortraitId portraitId;
    readonly int level;
    int pieceCount;
    bool isSlowedDown;

    StepHint? hint;
    Label? instructionLabel;

    Grid Grid => field ??= World.Find<Grid>()!;

    public StageTutorial()
    {
        (Layer, DrawOrder) = (Engine.Layer.Blocks, 10);
        KeyPressed = key => isWaitingForReader && key is Key.Enter or Key.Space && (isReadingSkipped = true);
        portraitId = Game.ProSv.SelectedPort;
        level = Game.GetLevel(portraitId);
        IsActive = Game.RecSv.RecordsStageComplete[0] == 0 && StageTips.HasTips(portraitId, level);
        var script = IsActive ? BehTutorialScript.Get(portraitId, level) : new([], []);
        remainingSteps = new(script.PlayerSteps);
        remainingPieces = new(script.PlayerSteps.Where(s => s.IsPiece));
        portraitSteps = new(script.PortraitSteps);
    }

    /// <summary>The first run explains itself in this stage.</summary>
    public bool IsActive { get; }
    /// <summary>The column of the portrait's next scripted block, or null when it may choose.</summary>
    public int? NextPortraitColumn => portraitSteps.TryPeek(out var step) ? step.X : null;

    /// <summary>The player has to turn his pieces himself; the portrait's come turned.</summary>
    public (BlockShape Shape, int Orientation)? GetScriptedPiece(bool isPlayer)
    {
        if (isPlayer) return remainingPieces.TryDequeue(out var mine) ? (mine.Shape, 0) : null;
        return portraitSteps.TryPeek(out var its) ? (its.Shape, its.Orientation) : null;
    }

    // ---- what happens on the board

    /// <summary>Over when the player has read what there is to say about this piece.</summary>
    public Steps ExplainNextPiece()
    {
        if (!IsActive) yield break;
        if (StageTips.Find(portraitId, level, pieceCount++) is { } tip)
        {
            var lesson = World.Add(Tips.Create(tip));
            Grid.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
            yield return lesson.Play();
            Grid.DroppingBlock.EnableUserKeyInputMode(InputLockMode.Normal);
            if (tip == Tip.GrayStones) Start(ExplainSkullAndLightning());
        }
        if (!remainingSteps.TryPeek(out var step)) yield break;
        hint?.Destroy();
        hint = Add(new StepHint(step) { DrawOrder = HintDrawOrder });
        ShowBehTutorialInstruction(step.Text(), step.TextPosition);
    }

    /// <summary>A piece may only fall from where its shadow flashes; while a big jewel waits to be tapped, none may.</summary>
    public bool RefusesDrop(BlockGroup piece) => IsWaitingForTap || remainingSteps.TryPeek(out var step) && step.IsPiece && !step.StartCells.ToHashSet().SetEquals(piece.Cells);

    bool IsWaitingForTap => remainingSteps.TryPeek(out var step) && !step.IsPiece && Grid.Cells[step.X, step.Y] is { IsBig: true, Color: BlockColor.Red };

    /// <summary>The piece cannot fall before the player has read a hint, or tapped a jewel. Gray stones count on, but none shoots at him meanwhile.</summary>
    public bool IsWaitingForPlayer => isWaitingForReader || IsWaitingForTap;

    /// <summary>It was refused.</summary>
    public void HighlightTarget() => hint?.HighlightTarget();

    public void OnPieceDropped()
    {
        if (remainingSteps.Count == 0) return;
        FinishStep();
        HideText();
    }

    void FinishStep()
    {
        remainingSteps.Dequeue();
        hint?.Destroy();
    }

    /// <summary>The first tap on a big jewel has shown its range. Only the second one is left to do.</summary>
    public void ShowTapAgainHint()
    {
        if (!remainingSteps.TryPeek(out var step) || step.TapAgainText == null) return;
        hint?.Target.Destroy();
        ShowBehTutorialInstruction(step.TapAgainText());
        Grid.DroppingBlock.SetTutorialKeyBlock(true);
    }

    public void ShowDetonateHint()
    {
        if (!remainingSteps.TryPeek(out var step) || step.ExplosionText == null) return;
        hint?.Destroy();
        ShowBehTutorialInstruction(step.ExplosionText());
        Grid.DroppingBlock.SetTutorialKeyBlock(false);
        World.PersistentScene.Start(SlowDown(0.3f, 4));
    }

    /// <summary>A gray shot has reached the portrait.</summary>
    public void OnPortraitHit() => isSlowedDown = false;

    /// <summary>A destruction chain that the player began is over; comes before the portrait's turn.</summary>
    public void OnChainEnded()
    {
        if (remainingSteps.TryPeek(out var step) && !step.IsPiece) FinishStep();
    }

    /// <summary>The portrait's attack block has landed.</summary>
    public void OnPortraitBlockLanded() => portraitSteps.TryDequeue(out _);

    // ---- hints

    /// <summary>Of jewels and the blast's marks, but behind all boxes and balloons.</summary>
    const int HintDrawOrder = 20;

    void ShowBehTutorialInstruction(string instruction, Vector2? position = null)
    {
        instructionLabel ??= Add(new Label("", 0.6f) { Align = Align.Left, PivotY = 1, TextColour = Palette.Parchment, OutlineWidth = 0.18f, DrawOrder = HintDrawOrder });
        instructionLabel.Text = instruction;
        instructionLabel.IsHidden = false;
        if (position is { } place) instructionLabel.Position = new(place, 0);
    }

    void HideText()
    {
        if (instructionLabel != null) instructionLabel.IsHidden = true;
    }

    Steps ExplainSkullAndLightning()
    {
        isWaitingForReader = true;
        Grid.DroppingBlock.SetTutorialKeyBlock(true);
        ShowBehTutorialInstruction(Texts.TheRedNumberOn, new(1.6f, 6.5f));
        yield return Start(WaitForReader(6));
        ShowBehTutorialInstruction(Texts.LightningIndicatesWhereThe, new(2.7f, 7.7f));
        Grid.Lightning.PlayLightning();
        var slowing = World.PersistentScene.Start(SlowDown(0.5f, 4));
        yield return Start(WaitForReader(4));
        isSlowedDown = false;
        yield return slowing;
        Grid.DroppingBlock.SetTutorialKeyBlock(false);
        isWaitingForReader = false;
    }

    bool isWaitingForReader, isReadingSkipped;

    /// <summary>At most so long. Enter, Space or a press goes on; who tries to play already shall not miss it.</summary>
    Steps WaitForReader(double maxSeconds)
    {
        isReadingSkipped = false;
        var end = World.Time + maxSeconds;
        for (var held = true; World.Time < end && !isReadingSkipped;)
        {
            yield return Step;
            isReadingSkipped |= World.Input.IsPointerDown && !held;
            held = World.Input.IsPointerDown;
        }
    }

    /// <summary>Time to read, until a shot hits the portrait, at most so many seconds of the game. It runs outside the battle, so that leaving it ends this too.</summary>
    Steps SlowDown(float timeScale, double maxSeconds)
    {
        isSlowedDown = true;
        World.TimeScale = timeScale;
        for (var end = World.Time + maxSeconds; IsAlive && isSlowedDown && World.Time < end;) yield return Frame;
        isSlowedDown = false;
        World.TimeScale = 1;
        HideText();
    }
}

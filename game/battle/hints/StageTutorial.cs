namespace VellowMere;

/// <summary>Guides the player through the first battles with chosen pieces, hints and lessons.</summary>
public class StageTutorial : Node
{
    /// <summary>Two queues, as the hero already holds the next piece while one is played.</summary>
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
        IsActive = Game.RecSv.RecordsStageComplete[0] == 0 && StageLessons.HasLessons(portraitId, level);
        var script = IsActive ? BehTutorialScript.Get(portraitId, level) : new([], []);
        remainingSteps = new(script.PlayerSteps);
        remainingPieces = new(script.PlayerSteps.Where(s => s.IsDrop));
        portraitSteps = new(script.PortraitSteps);
    }

    /// <summary>Whether anything is explained in this battle. Always false after the first run.</summary>
    public bool IsActive { get; }
    /// <summary>Column into which the portrait throws its next block. Null: the script does not say.</summary>
    public int? NextPortraitColumn => portraitSteps.TryPeek(out var step) ? step.X : null;

    /// <summary>Returns the next piece of the script, or null. The player's piece is never turned: he has to do that himself.</summary>
    public (BlockShape Shape, int Orientation)? GetScriptedPiece(bool isForPlayer)
    {
        if (isForPlayer) return remainingPieces.TryDequeue(out var mine) ? (mine.Shape, 0) : null;
        return portraitSteps.TryPeek(out var its) ? (its.Shape, its.Orientation) : null;
    }

    // ---- what happens on the board

    /// <summary>Shows the lesson and the hint for the player's new piece, if any. Ends when the lesson is closed.</summary>
    public Steps ExplainNextPiece()
    {
        if (!IsActive) yield break;
        if (StageLessons.Find(portraitId, level, pieceCount++) is { } lesson)
        {
            var overlay = World.Add(Lessons.Create(lesson));
            Grid.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
            yield return overlay.Play();
            Grid.DroppingBlock.EnableUserKeyInputMode(InputLockMode.Normal);
            if (lesson == Lesson.GrayStones) Start(ExplainSkullAndLightning());
        }
        if (!remainingSteps.TryPeek(out var step)) yield break;
        hint?.Destroy();
        hint = Add(new StepHint(step) { DrawOrder = HintDrawOrder });
        ShowBehTutorialInstruction(step.Text(), step.TextPosition);
    }

    /// <summary>Whether the piece must not be dropped: it is in the wrong place, or a jewel has to be tapped first.</summary>
    public bool RefusesDrop(BlockGroup piece) =>
        IsWaitingForTap
        || remainingSteps.TryPeek(out var step) && step.IsDrop && !step.StartCells.ToHashSet().SetEquals(piece.Cells);

    bool IsWaitingForTap =>
        remainingSteps.TryPeek(out var step) && !step.IsDrop && Grid.Cells[step.X, step.Y] is { IsBig: true, Color: BlockColor.Red };

    /// <summary>Whether the battle waits for the player to read a hint or tap a jewel. Gray stones do not shoot meanwhile.</summary>
    public bool IsWaitingForPlayer => isWaitingForReader || IsWaitingForTap;

    /// <summary>Called when a drop was refused. Shows what to do instead.</summary>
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

    /// <summary>Called after the first tap on a big jewel, which previews its explosion.</summary>
    public void ShowTapAgainHint()
    {
        if (!remainingSteps.TryPeek(out var step) || step.TapAgainText == null) return;
        hint?.Target.Destroy();
        ShowBehTutorialInstruction(step.TapAgainText());
        Grid.DroppingBlock.SetTutorialKeyBlock(true);
    }

    /// <summary>Called when a tap makes a big jewel explode. Explains the explosion in slow motion.</summary>
    public void ShowDetonateHint()
    {
        if (!remainingSteps.TryPeek(out var step) || step.ExplosionText == null) return;
        hint?.Destroy();
        ShowBehTutorialInstruction(step.ExplosionText());
        Grid.DroppingBlock.SetTutorialKeyBlock(false);
        World.PersistentScene.Start(SlowDown(0.3f, 4));
    }

    /// <summary>Called when a shot hits the portrait. Ends the slow motion of a hint.</summary>
    public void OnPortraitHit() => isSlowedDown = false;

    /// <summary>Called after a chain reaction of the player, before the portrait's turn.</summary>
    public void OnChainEnded()
    {
        if (remainingSteps.TryPeek(out var step) && !step.IsDrop) FinishStep();
    }

    public void OnPortraitBlockLanded() => portraitSteps.TryDequeue(out _);

    // ---- hints

    /// <summary>In front of all blocks, but behind message boxes and speech balloons.</summary>
    const int HintDrawOrder = 20;

    void ShowBehTutorialInstruction(string instruction, Vector2? position = null)
    {
        instructionLabel ??= Add(new Label("", 0.6f)
        {
            Align = Align.Left,
            PivotY = 1,
            TextColour = Palette.Parchment,
            OutlineWidth = 0.18f,
            DrawOrder = HintDrawOrder,
        });
        instructionLabel.Text = instruction;
        instructionLabel.IsHidden = false;
        if (position is { } place) instructionLabel.Position = place;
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

    /// <summary>Waits for Enter, Space or a press. Other keys do not count: a player who already moves the piece would miss the hint.</summary>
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

    /// <summary>Slows the game down for at most `maxSeconds` of game time. Start it on a node that outlives the battle, or the game may stay slow.</summary>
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

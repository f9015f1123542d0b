namespace VellowMere;

/// <summary>The scripted first battles: which piece comes, where it has to go, and the hints on the board.</summary>
public class BehTutorial : Node
{
    /// <summary>Pieces are handed out ahead of the steps: while one is played, the next one is already in the man's hand.</summary>
    readonly Queue<TutorialBlockStep> steps, pieces;
    readonly Queue<PortraitBlockStep> portrait;
    readonly PortraitId against;
    readonly int level;
    int pieceCount;
    bool slow;

    StepHint? hint;
    Label? text;

    Grid Grid => field ??= World.Find<Grid>()!;

    public BehTutorial()
    {
        (Layer, DrawOrder) = (Engine.Layer.Blocks, 10);
        KeyPressed = key => isRead && key is Key.Enter or Key.Space && (impatient = true);
        against = Game.ProSv.SelectedPort;
        level = Game.SavedLevel(against);
        IsStage = Game.RecSv.RecordsStageComplete[0] == 0 && StageTips.Any(against, level);
        var script = IsStage ? BehTutorialScript.For(against, level) : new([], []);
        steps = new(script.Player);
        pieces = new(script.Player.Where(s => s.IsPiece));
        portrait = new(script.Portrait);
    }

    /// <summary>The first run explains itself in this stage.</summary>
    public bool IsStage { get; }
    /// <summary>The column of the portrait's next scripted block, or null when it may choose.</summary>
    public int? PortraitColumn => portrait.TryPeek(out var step) ? step.X : null;

    /// <summary>The player has to turn his pieces himself; the portrait's come turned.</summary>
    public (BlockShape Shape, int Orientation)? NextPiece(bool player)
    {
        if (player) return pieces.TryDequeue(out var mine) ? (mine.Shape, 0) : null;
        return portrait.TryPeek(out var its) ? (its.Shape, its.Orientation) : null;
    }

    // ---- what happens on the board

    /// <summary>Over when the player has read what there is to say about this piece.</summary>
    public Steps PieceArrived()
    {
        if (!IsStage) yield break;
        if (StageTips.Due(against, level, pieceCount++) is { } tip)
        {
            var lesson = World.Add(Tips.Of(tip));
            Grid.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
            yield return lesson.Play();
            Grid.DroppingBlock.EnableUserKeyInputMode(InputLockMode.Normal);
            if (tip == Tip.GrayStones) Start(ExplainSkullAndLightning());
        }
        if (!steps.TryPeek(out var step)) yield break;
        hint?.Destroy();
        hint = Add(new StepHint(step) { DrawOrder = InFront });
        ShowBehTutorialInstruction(step.Text(), step.TextAt);
    }

    /// <summary>A piece may only fall from where its shadow flashes; while a big jewel waits to be tapped, none may.</summary>
    public bool Refuses(BlockGroup piece) => JewelWaits || steps.TryPeek(out var step) && step.IsPiece && !step.Cells.ToHashSet().SetEquals(piece.Cells);

    bool JewelWaits => steps.TryPeek(out var step) && !step.IsPiece && Grid.Cells[step.X, step.Y] is { IsBig: true, Color: BlockColor.Red };

    /// <summary>The piece cannot fall before the player has read a hint, or tapped a jewel. Gray stones count on, but none shoots at him meanwhile.</summary>
    public bool HoldsUp => isRead || JewelWaits;

    /// <summary>It was refused.</summary>
    public void PointOut() => hint?.PointOut();

    public void PieceDropped()
    {
        if (steps.Count == 0) return;
        FinishStep();
        HideText();
    }

    void FinishStep()
    {
        steps.Dequeue();
        hint?.Destroy();
    }

    /// <summary>The first tap on a big jewel has shown its range. Only the second one is left to do.</summary>
    public void ShowTapAgainHint()
    {
        if (!steps.TryPeek(out var step) || step.TapAgain == null) return;
        hint?.Target.Destroy();
        ShowBehTutorialInstruction(step.TapAgain());
        Grid.DroppingBlock.SetTutorialKeyBlock(true);
    }

    public void ShowDetonateHint()
    {
        if (!steps.TryPeek(out var step) || step.Explodes == null) return;
        hint?.Destroy();
        ShowBehTutorialInstruction(step.Explodes());
        Grid.DroppingBlock.SetTutorialKeyBlock(false);
        World.PersistentScene.Start(SlowDown(0.3f, 4));
    }

    /// <summary>A gray shot has reached the portrait.</summary>
    public void PortraitHit() => slow = false;

    /// <summary>A destruction chain that the player began is over; comes before the portrait's turn.</summary>
    public void BlocksDestroyed()
    {
        if (steps.TryPeek(out var step) && !step.IsPiece) FinishStep();
    }

    /// <summary>The portrait's attack block has landed.</summary>
    public void PortraitBlockLanded() => portrait.TryDequeue(out _);

    // ---- hints

    /// <summary>Of jewels and the blast's marks, but behind all boxes and balloons.</summary>
    const int InFront = 20;

    void ShowBehTutorialInstruction(string words, Vector2? at = null)
    {
        text ??= Add(new Label("", 0.6f) { Align = Align.Left, PivotY = 1, TextColour = Palette.Parchment, OutlineWidth = 0.18f, DrawOrder = InFront });
        text.Text = words;
        text.IsHidden = false;
        if (at is { } place) text.Position = new(place, 0);
    }

    void HideText()
    {
        if (text != null) text.IsHidden = true;
    }

    Steps ExplainSkullAndLightning()
    {
        isRead = true;
        Grid.DroppingBlock.SetTutorialKeyBlock(true);
        ShowBehTutorialInstruction(Texts.TheRedNumberOn, new(1.6f, 6.5f));
        yield return Start(BeRead(6));
        ShowBehTutorialInstruction(Texts.LightningIndicatesWhereThe, new(2.7f, 7.7f));
        Grid.Lightning.PlayLightning();
        var slowing = World.PersistentScene.Start(SlowDown(0.5f, 4));
        yield return Start(BeRead(4));
        slow = false;
        yield return slowing;
        Grid.DroppingBlock.SetTutorialKeyBlock(false);
        isRead = false;
    }

    bool isRead, impatient;

    /// <summary>At most so long. Enter, Space or a press goes on; who tries to play already shall not miss it.</summary>
    Steps BeRead(double seconds)
    {
        impatient = false;
        var end = World.Time + seconds;
        for (var held = true; World.Time < end && !impatient;)
        {
            yield return Step;
            impatient |= World.Input.IsPointerDown && !held;
            held = World.Input.IsPointerDown;
        }
    }

    /// <summary>Time to read, until a shot hits the portrait, at most so many seconds of the game. It runs outside the battle, so that leaving it ends this too.</summary>
    Steps SlowDown(float scale, double seconds)
    {
        slow = true;
        World.TimeScale = scale;
        for (var end = World.Time + seconds; IsAlive && slow && World.Time < end;) yield return Frame;
        slow = false;
        World.TimeScale = 1;
        HideText();
    }
}

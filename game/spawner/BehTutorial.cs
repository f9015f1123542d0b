namespace VellowMere;

/// The scripted first battles: which piece comes, where it has to go, and the hints on the board.
public class BehTutorial : Node
{
    /// Pieces are handed out ahead of the steps: while one is played, the next one is already in the man's hand.
    readonly Queue<TutorialBlockStep> steps, pieces;
    readonly Queue<PortraitBlockStep> portrait;
    readonly PortraitId against;
    readonly int level;
    int arrived;
    bool slow;

    Node? target, arrows;
    Label? text;

    Grid Grid => field ??= World.Find<Grid>()!;

    public BehTutorial()
    {
        (Layer, Order) = (Engine.Layer.Blocks, 10);
        var game = GameManager.Current;
        against = game.ProSv.SelectedPort;
        level = game.SavedLevel(against);
        IsStage = game.RecSv.RecordsStageComplete[0] == 0
            && (against == PortraitId.Chris ? level <= 2 || level == Thresholds.StartLvlChrisSplBlk : level == 0);
        var script = IsStage ? TutorialScript.For(against, level) : new([], []);
        steps = new(script.Player);
        pieces = new(script.Player.Where(s => s.IsPiece));
        portrait = new(script.Portrait);
    }

    /// The first run explains itself in this stage.
    public bool IsStage { get; }
    /// The column of the portrait's next scripted block, or null when it may choose.
    public int? PortraitColumn => portrait.TryPeek(out var step) ? step.X : null;

    /// The player has to turn his pieces himself; the portrait's come turned.
    public (BlockShape Shape, int Orientation)? NextPiece(bool player)
    {
        if (player) return pieces.TryDequeue(out var mine) ? (mine.Shape, 0) : null;
        return portrait.TryPeek(out var its) ? (its.Shape, its.Orientation) : null;
    }

    // ---- what happens on the board

    /// Over when the player has read what there is to say about this piece.
    public Steps PieceArrived()
    {
        if (!IsStage) yield break;
        if (StageTips.Due(against, level, arrived++) is { } tip)
        {
            Grid.Piece.DisableUserKeyInputMode(InputLockMode.Normal);
            yield return World.Add(Tips.Of(tip)).Play();
            Grid.Piece.EnableUserKeyInputMode(InputLockMode.Normal);
            if (tip == Tip.GrayStones) Start(ExplainSkullAndLightning());
        }
        if (steps.TryPeek(out var step)) Show(step);
    }

    /// A piece may only fall from where its shadow flashes; while a big jewel waits to be tapped, none may.
    public bool Refuses(BlockGroup piece)
    {
        if (!steps.TryPeek(out var step)) return false;
        if (!step.IsPiece) return Grid.Cells[step.X, step.Y] is { IsBig: true, Color: BlockColor.Red };
        return !step.Cells.ToHashSet().SetEquals(piece.Cells);
    }

    public void PieceDropped()
    {
        if (steps.Count == 0) return;
        FinishStep();
        HideText();
    }

    void FinishStep()
    {
        steps.Dequeue();
        target?.Destroy();
        arrows?.Destroy();
    }

    /// The first tap on a big jewel has shown its range. Only the second one is left to do.
    public void JewelTapped()
    {
        if (!steps.TryPeek(out var step) || step.TapAgain == null) return;
        target?.Destroy();
        Say(step.TapAgain());
        Grid.Piece.SetTutorialKeyBlock(true);
    }

    public void JewelExplodes()
    {
        if (!steps.TryPeek(out var step) || step.Explodes == null) return;
        Say(step.Explodes());
        Grid.Piece.SetTutorialKeyBlock(false);
        World.Always.Start(SlowDown(0.3f, 4));
    }

    /// A gray shot has reached the portrait.
    public void PortraitHit() => slow = false;

    /// A destruction chain that the player began is over; comes before the portrait's turn.
    public void BlocksDestroyed()
    {
        if (steps.TryPeek(out var step) && !step.IsPiece) FinishStep();
    }

    /// The portrait's attack block has landed.
    public void PortraitBlockLanded() => portrait.TryDequeue(out _);

    // ---- hints

    /// Of jewels and the blast's marks, but behind all boxes and balloons.
    const int InFront = 20;

    void Show(TutorialBlockStep step)
    {
        target?.Destroy();
        arrows?.Destroy();
        target = Add(new Node());
        if (step.IsPiece)
            foreach (var (x, y) in step.Cells) target.Add(new Sprite("target-1x1", 1, 1) { Place = new(x, y, 0) });
        else
            target.Add(new Sprite("target-2x2", 2, 2) { Place = new(step.X + 0.5f, step.Y + 0.5f, 0) });
        target.Start(Effects.FlashList(target.Children.OfType<Sprite>(), 0.8f, 0.2f));
        arrows = Add(new Node { Order = InFront });
        foreach (var (angle, x, y) in step.Arrows) arrows.Add(new Sprite("arrow", 1, 1.5f) { Place = new(x, y, 0), Turn = angle });
        if (step.IsPiece && !GameManager.Current.MenSv.VirtualKeypad) arrows.Add(new Sprite("arrow-keys", 3, 2.6f) { Place = new(13.8f, 3, 0) });
        Say(step.Text(), step.TextAt);
    }

    void Say(string words, Vector2? at = null)
    {
        text ??= Add(new Label("", 0.6f) { Align = Align.Left, Below = 1, Ink = Palette.Parchment, Outline = 0.18f, Order = InFront });
        text.Text = words;
        text.Hidden = false;
        if (at is { } place) text.Place = new(place, 0);
    }

    void HideText()
    {
        if (text != null) text.Hidden = true;
    }

    Steps ExplainSkullAndLightning()
    {
        Grid.Piece.SetTutorialKeyBlock(true);
        Say(Texts.TheRedNumberOn, new(1.6f, 6.5f));
        yield return Seconds(6);
        Say(Texts.LightningIndicatesWhereThe, new(2.7f, 7.7f));
        Grid.Lightning.PlayLightning();
        yield return World.Always.Start(SlowDown(0.5f, 4));
        Grid.Piece.SetTutorialKeyBlock(false);
    }

    /// Time to read, until a shot hits the portrait, at most so many seconds of the game. It runs outside the battle, so that leaving it ends this too.
    Steps SlowDown(float scale, double seconds)
    {
        slow = true;
        World.TimeScale = scale;
        for (var end = World.Time + seconds; Alive && slow && World.Time < end;) yield return Frame;
        slow = false;
        World.TimeScale = 1;
        HideText();
    }
}

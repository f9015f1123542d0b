/*
 * Turns one scripted step into marks, an arrow and a hand that follow the player's piece. The
 * constructor builds these nodes from the step, and OnCreated starts the loops that animate them.
 * For a drop, arrow and hand both ask GetRemainingMove what is left to do, so they agree: turn
 * first, then move, then drop. For a jewel, the arrow keeps its first place and the hand taps.
 */
namespace VellowMere;

/// <summary>Marks where to drop the piece, or which jewel to tap. If the player hesitates, a hand shows how.</summary>
class StepHint : Node
{
    readonly TutorialBlockStep step;
    readonly TutorialArrow arrow;
    readonly GuidingHand hand = new() { DrawOrder = 1 };

    DroppingBlock DroppingBlock => field ??= World.Find<DroppingBlock>()!;

    public StepHint(TutorialBlockStep step)
    {
        this.step = step;
        Target = Add(new Node { DrawOrder = TargetDrawOrder });
        // The marks of a drop lie above the play field, in the cells that
        // StageTutorial.RefusesDrop compares with the piece, not where it comes to rest.
        if (step.IsDrop)
            foreach (var (x, y) in step.StartCells) Target.Add(new Sprite("target-1x1", 1, 1) { Position = new(x, y) });
        else
            Target.Add(new Sprite("target-2x2", 2, 2) { Position = new(step.X + 0.5f, step.Y + 0.5f) });
        arrow = Add(new TutorialArrow { Position = new(step.X - 1.3f, step.Y + 2.3f), Rotation = 225 });
        if (!Game.MenSv.VirtualKeypad && step.IsDrop) Add(new Sprite("arrow-keys", 3, 2.6f) { Position = new(13.8f, 3) });
        Add(hand);
    }

    const int TargetDrawOrder = -20;

    /// <summary>Flashing marks where the piece should land, or on the jewel to tap.</summary>
    public Node Target { get; }

    protected override void OnCreated()
    {
        Target.Start(VisualEffect.FlashList(Target.Children.OfType<Sprite>(), 0.8f, 0.2f));
        if (step.IsDrop) RepeatEvery(Step, UpdateArrow);
        Start(DemonstrateWhenIdle());
    }

    /// <summary>Enlarges the marks on the target for a moment.</summary>
    public void HighlightTarget()
    {
        foreach (var cell in Target.Children) cell.Start(VisualEffect.Bigger(cell, 1.4f, 0.08f));
    }

    (int ColumnsToMove, bool IsTurned) GetRemainingMove()
    {
        // X lies half a cell right of the left column: target 11 and X 6.5 give 5 columns to the
        // right. The cells are compared as if already moved, which tests the turn alone.
        var way = (int)(step.X + 0.5f - DroppingBlock.X);
        var isTurned = DroppingBlock.Find<BlockGroup>() is { } piece
            && step.StartCells.ToHashSet().SetEquals(piece.Cells.Select(cell => (cell.X + way, cell.Y)));
        return (way, isTurned);
    }

    void UpdateArrow()
    {
        var (way, isTurned) = GetRemainingMove();
        arrow.Position = new(DroppingBlock.X, 10.2f);
        arrow.ShowsRotation = !isTurned;
        arrow.Rotation = !isTurned ? 0 : way switch { 0 => 180, < 0 => 90, _ => -90 };
    }

    Steps DemonstrateWhenIdle()
    {
        for (var seen = (0f, 0f); ;)
        {
            yield return Seconds(step.IsDrop ? 2.5 : 1);
            var now = (DroppingBlock.X, DroppingBlock.Rotation);
            // A piece must keep its column and rotation for two checks in a row, while a jewel
            // needs no such proof.
            var hesitates = DroppingBlock.UpdateEnable && (now == seen || !step.IsDrop);
            seen = now;
            if (!hesitates) continue;
            yield return hand.Start(step.IsDrop ? PlayDemonstration() : hand.Tap(new(step.X + 0.5f, step.Y + 0.5f)));
            yield return Seconds(0.5);
            hand.IsHidden = true;
        }
    }

    Steps PlayDemonstration()
    {
        var (way, isTurned) = GetRemainingMove();
        var besideWords = new Vector2(step.TextPosition.X - 3, 7.5f);
        if (Game.MenSv.VirtualKeypad) return hand.Tap(
            !isTurned ? VirtualKeypad.SpinKeyPosition
            : way < 0 ? VirtualKeypad.LeftKeyPosition
            : way > 0 ? VirtualKeypad.RightKeyPosition
            : VirtualKeypad.DropKeyPosition);
        if (!isTurned) return hand.Tap(besideWords);
        // The upper bound must not be negative, or Math.Clamp throws, so the text of a drop needs
        // an X of at least 3. Text at 9.6 cuts a way of 8 to 6.6.
        var right = Math.Clamp(way, 0, besideWords.X);          // the swipe must not cross the text
        return hand.Drag(besideWords - new Vector2(right, 0), way > 0 ? right : way, way == 0 ? -4 : 0);
    }
}

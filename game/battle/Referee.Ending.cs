/*
 * Plays the three ways a battle can end, each as a coroutine that finishes by handing over to
 * SceneDirector. Surrender is short and only fades candle and music. Victory and defeat differ in
 * their first gestures, then share ShowRelicBonus and PlayStageEnd. PlayStageEnd saves the outcome
 * before the closing thunder and leaves a bright box over the screen for the change of scene.
 */
namespace VellowMere;

/// <summary>This part plays the end of a battle: victory, defeat or surrender.</summary>
public partial class Referee
{
    /// <summary>Ends the battle without a reward.</summary>
    public void Surrender()
    {
        // A battle that has already ended keeps its result, and no second ending starts.
        if (GameIsEnd) return;
        EndBattle(SceneEntryMode.Surrender);
        Start(SurrenderSteps());
    }

    Steps SurrenderSteps()
    {
        Game.Uam.ReportStage(StageReportKind.STAGE_ABOUT, Grid.HeroHealth, Grid.PortHealth);
        Grid.DroppingBlock.StopTimeLimiter();
        Room.FadeCandle(0);
        yield return SoundManager.FadeOutMusic();
        SceneDirector.SurrenderStage();
    }

    Steps StageWon()
    {
        Game.Uam.ReportStage(StageReportKind.STAGE_CLEAR, Grid.HeroHealth, Grid.PortHealth);
        Grid.DroppingBlock.StopTimeLimiter();
        CameraShake.ShakeCamera(1.5f, 0.3f);
        // Not awaited, so the fragments are still flying when the hero raises his arm 0.4 seconds
        // later.
        Start(Grid.RedFrag.FlyFragments(beatenFigure: Grid.Christina));
        yield return Seconds(0.4);
        // Celebrate accepts null, so an empty hand is fine. Otherwise it moves the piece along
        // with the palm.
        Grid.Jonathan.Celebrate(Grid.Spawner.TakePieceFromHand());
        yield return Seconds(1.1);
        // The candle counts only here; a defeat shows the bonus for the ring alone.
        yield return Start(ShowRelicBonus(RelicKind.RED_RING, RelicKind.RED_CANDLE));
        yield return Start(PlayStageEnd(won: true));
        SceneDirector.NextStage(Game.ProSv.SelectedPort);
    }

    Steps StageLost()
    {
        Grid.Jonathan.StopHover();
        Grid.Jonathan.PutOutHandFire();
        Room.FadeCandle(0);
        CameraShake.ShakeCamera(1.5f, 1);
        yield return Seconds(1.5);
        yield return Start(ShowRelicBonus(RelicKind.RED_RING));
        yield return Start(PlayStageEnd(won: false));
        Game.Uam.ReportStage(StageReportKind.STAGE_DEFEATED, Grid.HeroHealth, Grid.PortHealth);
        SceneDirector.RetryPuzzle();
    }

    /// <summary>
    /// Shows one bonus text even if several of the relics are equipped. With none of them it ends
    /// at once, without the wait of 2 seconds.
    /// </summary>
    static Steps ShowRelicBonus(params RelicKind[] kinds)
    {
        if (!kinds.Any(Relic.IsEquipped)) yield break;
        Relic.SpawnWhiteEffect(Grid.RelicPos);
        FloatingTexts.Show($"+{Texts.Percent(Relic.EffectValue)}", Grid.RelicPos, 20, 0.12f);
        yield return Seconds(2);
    }

    Node CreateRemainingHealthBar()
    {
        // The negative scale makes the bar run to the left, from X 1.88 to -2.92, with its knob
        // beside the face.
        var life = new LifeBar { X = 2.4f, Scale = new(-1, 1), Length = 4.8f };
        // Both fills get the same ratio, because a longer back fill would look like health that is
        // just being lost.
        life.FrontFill.Scale = life.BackFill.Scale = new(Grid.EnemyLifeGauge.HealthRatio, 1);
        var face = new PortraitFigure(Game.ProSv.SelectedPort, 1.2f)
        {
            X = 3,
            Rotation = 8,
            DrawOrder = 5,
            Mood = Mood.Mocking,
            IsAwakened = Game.AllPortraitsHaveFallen,
        };
        return new() { Y = -2.5f, Children = { life, face } };
    }

    Steps PlayStageEnd(bool won)
    {
        SoundManager.PlaySound(won ? SfxId.Magical : SfxId.Sigh, won ? "won" : "lost");
        Grid.TurnLight.TurnOffLight();
        var banner = World.Add(new Sprite(won ? "banner-won" : "banner-lost", 22, 8)
        {
            Position = Grid.CenterPos,
            Layer = Engine.Layer.Foreground,
            DrawOrder = 4,
        });
        var label = banner.Add(new Label(won ? Texts.YouWin : Texts.Defeated)
        {
            Position = new(0, -0.75f),
            Font = Font.Title,
            TextColour = Palette.Parchment,
            OutlineWidth = 0.08f,
            DrawOrder = 1,
        });
        // Keeps a long text inside the board, with half a unit free on each side.
        label.ShrinkToFit(2.4f, Grid.Width - 1);
        // After a defeat the player also sees how much health the portrait had left.
        if (!won) Start(VisualEffect.ChangeSubtreeAlpha(banner.Add(CreateRemainingHealthBar()), 0, 1, 0.05f));
        Start(VisualEffect.ChangeAlphaElastic(label, 0, 1, 0.05f));
        // Only the banner's fade is awaited. It stops at 0.8, so the board shows through.
        yield return Start(VisualEffect.ChangeAlphaElastic(banner, 0, 0.8f, 0.05f));
        SoundManager.FadeOutMusic();
        yield return Seconds(1);
        yield return Start(PlayOwedLanternShow());
        // Saved before the last effects and the change of scene, but after the lantern show.
        SaveOutcome(won ? SceneEntryMode.Next : SceneEntryMode.Retry);
        SoundManager.PlaySound(SfxId.Thunder, won ? "won" : "lost");
        yield return Seconds(1.5);
        var flash = World.Add(new LightBox { Position = Grid.CenterPos, DrawOrder = 12 });
        yield return flash.PlayFlash(0.1);
        yield return Seconds(0.1);
        flash.IsHidden = false;                                 // covers the screen until the next scene
        yield return Seconds(0.1);
    }
}

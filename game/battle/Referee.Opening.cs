/*
 * Plays the opening of a battle as one sequence. PlayStageOpening hides the gauges and counters
 * and moves figures, ink and board away from their places. It then lets them fly home, and shows
 * the hidden parts once the board has landed. A movement with "yield return" holds up the
 * sequence, while one that is only started runs beside the next steps.
 */
namespace VellowMere;

/// <summary>This part plays the opening of a battle.</summary>
public partial class Referee
{
    static readonly Vector2 boardDropOffset = new(0, 16);
    static readonly Vector2 inkStart = new(-21, 23);

    Steps PlayStageOpening()
    {
        var (hero, portrait) = (Grid.Jonathan, Grid.Christina);
        // Every part hidden here needs its own line further down to appear again. Torch, countdown
        // and relic box do so only under a condition.
        Node[] hiddenParts = [Grid.EnemyLifeGauge, Grid.HeroLifeGauge, Grid.RedFrag, MagicTorch, Grid.NextAttackNumView, RelicBox];
        foreach (var part in hiddenParts) part.IsHidden = true;
        Start(VisualEffect.ChangeSubtreeAlpha(World.Find<MenuBtn>()!, 0, 1, 0.03f));
        portrait.Face.CrackSize = Game.PortCrack;
        if (Game.TimeAwaken) portrait.ShowAwakenedAura();
        hero.Hand.IsHidden = true;
        (hero.WorldPosition, hero.Rotation, hero.Scale) = (Game.HeroPos, 0, Game.HeroScale);
        (portrait.WorldPosition, portrait.Rotation, portrait.Scale) = (Game.PortPos, 0, Game.PortScale);
        // Must be read before the ink is moved away, as it is the target of the flight below.
        var inkHome = Ink.WorldPosition;
        (Ink.WorldPosition, Ink.UniformScale) = (inkStart, 0.2f);
        // The board later flies to Vector2.Zero, so it is expected to stand there now. It starts
        // 16 units above.
        Grid.Position += boardDropOffset;
        Room.CandleBrightness = 0;
        // The face starts in moonlight and returns to its base colour when the candle is lit.
        portrait.Face.Tint = portrait.BaseColour * Palette.Moonlight;
        portrait.DevilEffectOnOff(true);
        yield return Seconds(1);

        // Not awaited, so the warning flashes while the figures are flying.
        ShowStageWarning();
        Room.FadeCandle(1);
        portrait.DevilEffectOnOff(false);
        Start(VisualEffect.ChangeColorElastic(portrait.Face, portrait.Face.Tint, portrait.BaseColour, 0.1f));
        Start(VisualEffect.ChangeColorElastic(Ink, Colour.White, InkColor, 0.1f));
        Start(VisualEffect.DirectionalBulletMove(Ink, inkHome, 4));
        Start(VisualEffect.ChangePosRotScal(hero, hero.OriginalPos, hero.OriginalScale, hero.OriginalRotation, 0.1f));
        // The hero moves at the same time, but only the portrait's flight is awaited before the
        // board drops.
        yield return Start(VisualEffect.ChangePosRotScal(portrait, portrait.OriginalPos, portrait.OriginalScale, portrait.OriginalRotation, 0.1f));
        Start(VisualEffect.ChangeScaleElastic(Ink, 0.2f, 1, 0.25f));  // the flying drop becomes a stain on the wall
        // Holds up everything below until the board lands, so that explosion, shake and dust fall
        // together with the impact.
        yield return Start(VisualEffect.DirectionalBulletMove(Grid, Vector2.Zero, 4));

        SoundManager.PlaySound(SfxId.Explosion);
        CameraShake.ShakeCamera(0.25f, 0.8f);
        World.Add(new ParticleEmitter(Particles.GroundDust) { Position = new(7.5f, -1.2f), Layer = Engine.Layer.Blocks });
        // The impact makes the candle dip to 0.3, from where it recovers to full brightness.
        Room.CandleBrightness = 0.3f;
        Room.FadeCandle(1);
        hero.ResetSetting();
        portrait.ResetSetting();
        portrait.Rattle();
        Grid.EnemyLifeGauge.IsHidden = Grid.HeroLifeGauge.IsHidden = false;
        Grid.EnemyLifeGauge.ShowUpStun();
        // Both gauges fill side by side. Only the hero's is awaited, and ShowUp returns before the
        // bar is full, so the parts below fade in meanwhile.
        Start(Grid.EnemyLifeGauge.ShowUp());
        yield return Start(Grid.HeroLifeGauge.ShowUp());

        portrait.DevilEffectOnOff(true);
        hero.Hand.IsHidden = false;
        FadeIn(Grid.RedFrag);
        // A portrait without attacks gets no torch, and one without special attacks gets no
        // countdown.
        if (Christina.HasAttacks) FadeIn(MagicTorch);
        if (Christina.HasSpecialAttacks)
        {
            FadeIn(Grid.NextAttackNumView);
            Grid.NextAttackNumView.UpdateNumber(Grid.NextAttackNumMax);
            Start(portrait.ShowCountdownRelic());
        }
        if (Game.RelSv.StartInven)
        {
            FadeIn(RelicBox);
            if (Relic.IsEquipped(RelicKind.RED_RING)) Relic.SpawnWhiteEffect(Grid.RelicPos);
        }
    }

    void ShowStageWarning()
    {
        // The steps to the end take precedence over the warning of a raging portrait. In other
        // battles no warning appears.
        if (Game.AllPortraitsHaveFallen) Start(FadeStageWarning($"<color=red>{StageOutcomes.GetStepsToTheEnd()}</color>"));
        else if (Game.TimeAwaken) Start(FadeStageWarning(Texts.WarningTheRagingPortrait));
    }

    /// <summary>
    /// Flashes the text twice, then removes it. The label starts at alpha 0, so it is not seen
    /// before the first fade.
    /// </summary>
    Steps FadeStageWarning(string text)
    {
        var label = World.Add(new Label(text, 1.2f) { Position = Grid.CenterPos, Alpha = 0, OutlineWidth = 0.14f, Layer = Engine.Layer.Foreground });
        for (var i = 0; i < 2; i++)
        {
            yield return label.Start(VisualEffect.ChangeAlphaElastic(label, 0, 1, 0.1f));
            yield return Seconds(0.2);
            yield return label.Start(VisualEffect.ChangeAlphaElastic(label, 1, 0, 0.1f));
        }
        label.Destroy();
    }

    static Colour InkColor => Game.ProSv.SelectedPort == PortraitId.Chris ? Colour.FromHex("#22030a") : Palette.Ink;

    /// <summary>
    /// A hidden part must be made visible first, since the fade changes only its alpha.
    /// </summary>
    static void FadeIn(Node part)
    {
        part.IsHidden = false;
        part.Start(VisualEffect.ChangeSubtreeAlpha(part, 0, 1, 0.1f));
    }
}

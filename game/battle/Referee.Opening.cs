namespace VellowMere;

public partial class Referee
{
    /// <summary>How far above its place the board hangs before it falls in.</summary>
    static readonly Vector3 boardLift = new(0, 15.5f, 0);
    static readonly Vector3 inkStart = new(-21, 23, 0);

    /// <summary>From the poses in which the corridor has left the two figures to the battle.</summary>
    Steps OpeningShow()
    {
        var (hero, portrait) = (Grid.Jonathan, Grid.Christina);
        var levels = Game.ProSv.PortNameLvl;
        Node[] parts =
        [
            Grid.RedFrag,
            .. levels[(int)PortraitId.Chris] >= Game.StartLvlPortNormalAtk ? [Torch] : (Node[])[],
            .. Game.AllLevels >= Game.StartAllLvlPortSpAtk ? [Grid.NextAttackNumView] : (Node[])[],
            .. Game.RelSv.StartInven ? [RelicBox] : (Node[])[],
        ];
        foreach (var part in (Node[])[Grid.RedFrag, Torch, Grid.NextAttackNumView, RelicBox]) part.Hidden = true;

        portrait.SetPortraitCrack(Game.PortCrack);
        if (Game.TimeAwaken) portrait.Rage();
        (hero.WorldPlace, hero.Turn, hero.Scale, hero.HandIsOut) = (Game.HeroPos, 0, Game.HeroScale, false);
        (portrait.WorldPlace, portrait.Turn, portrait.Scale) = (Game.PortPos, 0, Game.PortScale);
        var inkHome = Ink.WorldPlace;
        Ink.WorldPlace = inkStart;
        Grid.Place += boardLift;
        yield return Seconds(1);

        Grid.ShowStageWarning();
        Start(Effects.ChangeColorElastic(Ink, Colour.White, InkColour, 0.1f));
        Start(Effects.DirectionalBulletMove(Ink, inkHome.X, inkHome.Y, 4));
        Start(Effects.ChangePosRotScal(hero, hero.OriginalPos, hero.OriginalScale, hero.OriginalTurn, 0.1f));
        yield return Start(Effects.ChangePosRotScal(portrait, portrait.OriginalPos, portrait.OriginalScale, portrait.OriginalTurn, 0.1f));
        yield return Start(Effects.DirectionalBulletMove(Grid, 0, 0, 4));

        Sound.Play(SfxId.Explosion);
        CameraShake.ShakeCamera(0.25f, 0.8f);
        Grid.Guideline.StartGlowing();
        hero.ResetSetting();
        portrait.ResetSetting();
        Grid.EnemyLifeGauge.ShowUpStun();
        Start(Grid.EnemyLifeGauge.ShowUp());
        yield return Start(Grid.HeroLifeGauge.ShowUp());

        portrait.DevilEffectOnOff(true);
        hero.HandIsOut = true;
        foreach (var part in parts) Start(Appear(part));
        Grid.NextAttackNumView.UpdateNumber(Grid.NextAttackNumMax);
        if (Game.AllLevels >= Game.StartAllLvlPortSpAtk) Start(portrait.ShowCounterRelic());
        if (Game.RelSv.StartInven && Relic.Is(RelicKind.RED_RING)) Relic.Shine(Grid.RelicPos);
    }

    static Colour InkColour => Colour.Hex(Game.ProSv.SelectedPort == PortraitId.Chris ? "#22030a" : "#0b0807");

    static Steps Appear(Node part)
    {
        part.Hidden = false;
        foreach (var picture in Pictures(part)) part.Start(Effects.ChangeAlphaElastic(picture, 0, 1, 0.1f));
        yield break;
    }

    static IEnumerable<Drawable> Pictures(Node node) =>
        [.. node is Drawable me ? [me] : (Drawable[])[], .. node.Children.SelectMany(Pictures)];
}

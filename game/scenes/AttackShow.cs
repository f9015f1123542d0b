namespace VellowMere;

/// <summary>A battle in which the portrait plays its special attacks one after the other, to be looked at: `./look attack --level 3` begins with the third.</summary>
static class AttackShow
{
    public static void Load(ShowOptions options)
    {
        GameManager.Current.ProSv.PortNameLvl = [20, 20, 20];
        var battle = BattleScene.Load(options.Portrait, 20);
        battle.Start(Play((PortraitSkill)options.Level));
    }

    static Steps Play(PortraitSkill first)
    {
        var grid = World.Current.Find<Grid>()!;
        for (var skill = first; skill <= PortraitSkill.Skip; skill++)
        {
            while (!grid.Piece.UpdateEnable) yield return Step;
            grid.Piece.DisableUserKeyInputMode(InputLockMode.Normal);
            yield return grid.Christina.Start(grid.Christina.Skill(skill, TurnAfter.Destruction));
        }
    }

    /// <summary>As soon as the player may move, the fight is over for one of the two.</summary>
    public static void LoadEnd(ShowOptions options, bool won)
    {
        GameManager.Current.ProSv.PortNameLvl = [options.Level, options.Level, options.Level];
        var battle = BattleScene.Load(options.Portrait, options.Level);
        battle.Start(End(won));
    }

    static Steps End(bool won)
    {
        var grid = World.Current.Find<Grid>()!;
        while (!grid.Piece.UpdateEnable) yield return Step;
        if (won) grid.EnemyLifeGauge.GetDamage(grid.PortHealth);
        else grid.HeroLifeGauge.GetDamage(grid.HeroHealth);
        yield return grid.Start(won ? grid.Referee.CheckPortraitDeath() : grid.Referee.CheckHeroDeath());
    }
}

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
}

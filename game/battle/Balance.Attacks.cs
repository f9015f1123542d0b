using Skill = VellowMere.PortraitSkill;

namespace VellowMere;

/// <summary>The portraits' special attacks. In ForceDrop, RedOrGray and Skip, the portrait only talks.</summary>
public enum PortraitSkill { ForceDrop, Critical, Consume, ChangeColorR, ChangeColorP, Gate, Blind, DrainRed, SpinLock, HighGround, Chain, RedOrGray, Skip }

/// <summary>A special attack and its weight in the random choice.</summary>
public readonly record struct PortAtkCandi(PortraitSkill Atk, float Weight);

/// <summary>This part says which special attacks the portraits have.</summary>
public static partial class Balance
{
    public static SpecialAttack CreateAttack(PortraitSkill skill) => skill switch
    {
        Skill.Critical => new CriticalSkill(),
        Skill.Consume => new ConsumeSkill(),
        Skill.ChangeColorR => new ChangeColorSkill(BlockColor.Red),
        Skill.ChangeColorP => new ChangeColorSkill(BlockColor.Purple),
        Skill.Gate => new GateSkill(),
        Skill.Blind => new BlindSkill(),
        Skill.DrainRed => new DrainRedSkill(),
        Skill.SpinLock => new SpinLockSkill(),
        Skill.HighGround => new HighGroundSkill(),
        Skill.Chain => new ChainSkill(),
        Skill.ForceDrop or Skill.RedOrGray or Skill.Skip => new TalkOnlySkill(),
        _ => throw new NotImplementedException($"{skill} has no attack."),
    };

    /// <summary>Returns a portrait's special attacks. The place of each decides at which levels <see cref="PortSAtkManager"/> uses it.</summary>
    static PortraitSkill[] PortSpecialAtkTable(PortraitId port) => port switch
    {
        PortraitId.Chris when Game.DemoMode => [Skill.DrainRed, Skill.Blind, Skill.HighGround, Skill.Critical, Skill.SpinLock],
        PortraitId.Chris => [Skill.Blind, Skill.Critical, Skill.HighGround, Skill.DrainRed, Skill.SpinLock],
        PortraitId.Old when Game.DemoMode => [Skill.ChangeColorR, Skill.Consume, Skill.ChangeColorP, Skill.Critical, Skill.HighGround],
        PortraitId.Old => [Skill.ChangeColorP, Skill.Consume, Skill.ChangeColorR, Skill.Critical, Skill.HighGround],
        _ => [Skill.SpinLock, Skill.Gate, Skill.Critical, Skill.Chain, Skill.ChangeColorR],
    };

    /// <summary>Returns a portrait's special attacks with their weights. The last one is always <see cref="PortraitSkill.Skip"/>, with a weight of 0 that a relic can raise.</summary>
    public static List<PortAtkCandi> PortSAtkManager(PortraitId port, int level, bool previousLevel = false)
    {
        var t = PortSpecialAtkTable(port);
        var skills = (level - (previousLevel ? 1 : 0)) switch
        {
            <= 4 => [t[0]],
            <= 11 => [t[0], t[1]],
            <= 17 => [t[2], t[3]],
            <= 23 => [t[1], t[3], t[4]],
            <= 30 => t,
            _ => [Skill.Critical, Skill.Blind, Skill.HighGround, Skill.ChangeColorR, Skill.Consume, Skill.SpinLock, Skill.Chain],
        };
        return [.. skills.Select(s => new PortAtkCandi(s, 2)), new(Skill.Skip, 0)];
    }

    /// <summary>Returns for how many turns a lasting special attack works, such as closed gates.</summary>
    public static int PortSpecialAtkStayManager(PortraitSkill skill) => skill == PortraitSkill.Gate ? 3 : 4;

    /// <summary>Returns the gray blocks that fall when a portrait lunges at the board (<see cref="CriticalSkill"/>).</summary>
    public static BlockGroupData[] PortCriAtkManager(PortraitId port)
    {
        (int X, int Y)[] cells = port switch
        {
            PortraitId.Chris => [(1, 12), (2, 12), (0, 13), (15, 13), (14, 12), (13, 12), (7, 12), (8, 12)],
            PortraitId.Old => [(8, 12), (7, 12), (9, 12), (6, 12), (10, 13), (5, 13), (11, 12), (4, 12)],
            _ => [(2, 12), (13, 12), (4, 13), (4, 12), (11, 13), (11, 12), (7, 12), (8, 12)],
        };
        return [.. cells.Select(c => new BlockGroupData(BlockShape.B1x1, BlockColor.Gray, c.X, c.Y))];
    }
}

namespace VellowMere;

/// The values of one battle.
public partial class Grid
{
    public int NextAttackNumMax { get; private set; }
    public int NextAttackNum { get; set; }
    public int PortHealth { get; set; }
    public int HeroHealth { get; set; }
    public int HeroBigHeal { get; private set; }
    public int HeroSmallHeal { get; private set; }
    public int PortBigHeal { get; private set; }
    public int PortSmallHeal { get; private set; }
    public int ComboEndurance { get; private set; }
    /// Seconds before the piece drops by force; 0 is no limit.
    public int TimeLimitSec { get; private set; }
    public int TotalLvl { get; private set; }
    /// The portrait's turns that each of its skills, and a stun, still lasts.
    public int GateStay { get; set; }
    public int GateStayMax { get; private set; }
    public int BlindStay { get; set; }
    public int BlindStayMax { get; private set; }
    public int SpinLockStay { get; set; }
    public int SpinLockStayMax { get; private set; }
    public int ChainBigBlksStay { get; set; }
    public int ChainBigBlksStayMax { get; private set; }
    public int StunStay { get; set; }
    public int StunStayMax { get; private set; }

    public bool BehTutorialStage { get; private set; }
    /// Won, lost or full: nothing heals or hurts any more.
    public bool GameIsEnd { get; set; }
    public bool ReviveOffered { get; set; }
    public int ReviveHealth { get; private set; }
    public bool OfferVideoAfterStage { get; set; }

    /// Reads every value of the battle from the records; first thing of a stage.
    public void SetUpStage() => throw new NotImplementedException();
    public void ShowStageWarning() => throw new NotImplementedException();
}

/*
 * Keeps the portrait dark, still and unable to attack from `StunOn` until `TickStun`, called at
 * the start of each portrait turn, has counted `Grid.StunStay` down. The spinning mark's coroutine
 * doubles as the flag behind `BStun`, which the overrides of `ResetSetting` and `StartHover` check
 * so that a hit cannot set the portrait hovering again.
 */
namespace VellowMere;

/// <summary>This part stuns the portrait: after a long chain, it misses some of its turns.</summary>
public partial class Christina
{
    readonly Sprite stunMark = new("stun", 3, 3) { DrawOrder = 1, IsHidden = true };
    Coroutine? stunSpinRoutine;

    /// <summary>Whether the portrait is stunned.</summary>
    public bool BStun => stunSpinRoutine != null;

    public void StunOn()
    {
        // A second stun would halve the colour again, and the single doubling in `EndStun` could
        // not undo that.
        if (BStun) return;
        Grid.StunStay = Balance.StunStayManager();
        GameOverAnimateExplosion("stun");
        var help = "";
        if (Relic.IsEquipped(RelicKind.GAUNTLET) && Grid.Combo < Balance.OriginalEndurance(Game.GetLevelAfterOpening(Game.ProSv.SelectedPort)))
        {
            Relic.SparkleAt(WorldPosition, 2);
            help = $"+{Texts.Percent(Relic.EffectValue)}\n";
        }
        FloatingTexts.Show(help + Texts.Faint, WorldPosition, 12, 0.08f);
        BaseColour *= new Colour(0.5f, 0.5f, 0.5f);
        DevilEffectOnOff(false);
        StopHover();
        stunMark.IsHidden = false;
        Face.HasFainted = true;
        stunSpinRoutine = Start(SpinStunMark());
    }

    Steps SpinStunMark()
    {
        for (var (size, change) = (1f, -0.01f); ; size += change)
        {
            stunMark.Rotation++;
            stunMark.UniformScale = size;
            if (size < 0.5f) change = 0.01f;
            if (size > 1) change = -0.01f;
            yield return Step;
        }
    }

    void EndStun()
    {
        stunSpinRoutine?.Stop();
        // Must be null before the calls below, because `DevilEffectOnOff` and `StartHover` both
        // check `BStun`.
        stunSpinRoutine = null;
        stunMark.IsHidden = true;
        Face.HasFainted = false;
        BaseColour *= new Colour(2, 2, 2);
        DevilEffectOnOff(true);
        StartHover();
    }

    public override void ResetSetting()
    {
        if (!BStun) base.ResetSetting();
    }

    protected override void StartHover()
    {
        base.StartHover();
        if (BStun) StopHover();
    }

    void TickStun()
    {
        if (BStun)
        {
            // With `StunStay` at 2, the portrait misses this turn; on the next one the stun ends
            // and it can attack at once.
            if (--Grid.StunStay > 0) return;
            EndStun();
        }
        Grid.EnemyLifeGauge.RestoreStun();
    }
}

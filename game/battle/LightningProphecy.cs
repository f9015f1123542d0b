namespace VellowMere;

/// <summary>Lightning that shows where the portrait's next blocks will fall.</summary>
public class LightningProphecy() : Sprite("lightning-1", 2, 14)
{
    Coroutine? waitRoutine, flashRoutine;

    Grid Grid => field ??= World.Find<Grid>()!;

    /// <summary>Shows the lightning as soon as the player can move.</summary>
    public void StartLightningProphecy() => Restart(ref waitRoutine, WaitAndPlay());

    Steps WaitAndPlay()
    {
        while (!Grid.DroppingBlock.UpdateEnable) yield return Seconds(1);
        PlayLightning();
    }

    /// <summary>Shows the lightning now, if the portrait will throw blocks in its next turn.</summary>
    public void PlayLightning()
    {
        flashRoutine?.Stop();
        IsHidden = true;
        if (IsNormalAttackNext) flashRoutine = Start(FlashTwice(Grid.Christina.NextAttackColumn + 0.5f));
    }

    bool IsNormalAttackNext =>
        Game.GetLevel(PortraitId.Chris) >= Thresholds.StartLvlLightning
        && (Grid.NextAttackNum != 1 || !Christina.HasSpecialAttacks)    // 1 before a special attack, 0 during it
        && (!Grid.Christina.BStun || Grid.StunStay <= 1);

    Steps FlashTwice(float x)
    {
        WorldPosition = WorldPosition with { X = x };
        for (var i = 0; i < 2; i++)
        {
            Alpha = 1;
            for (var flicker = 0; flicker < 2; flicker++)
            {
                Picture = $"lightning-{World.Random.Next(1, 4)}";
                Scale = new(World.Random.Next(2) == 0 ? -1 : 1, 1);
                IsHidden = false;
                yield return Seconds(0.05);
                IsHidden = true;
                yield return Seconds(0.02);
            }
            IsHidden = false;
            for (; Alpha > 0; Alpha -= 0.01f) yield return Step;
            IsHidden = true;
            yield return Seconds(World.Random.Next(2));
        }
    }
}

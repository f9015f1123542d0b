namespace VellowMere;

/// <summary>Lightning over the column where the portrait's next block will land.</summary>
public class LightningProphecy() : Sprite("lightning-1", 2, 14)
{
    Coroutine? wait, flash;

    Grid Grid => field ??= World.Find<Grid>()!;

    /// <summary>Strikes as soon as the player can move, unless a newer call takes over.</summary>
    public void StartLightningProphecy() => Restart(ref wait, WaitAndPlay());

    Steps WaitAndPlay()
    {
        while (!Grid.DroppingBlock.UpdateEnable) yield return Seconds(1);
        PlayLightning();
    }

    public void PlayLightning()
    {
        flash?.Stop();
        IsHidden = true;
        if (IsNormalAttackNext) flash = Start(FlashTwice(Grid.Christina.NextAttackColumn + 0.5f));
    }

    /// <summary>Not a special attack, nor a turn that the portrait sleeps through. Right after a special attack the countdown stands at 0.</summary>
    bool IsNormalAttackNext =>
        Game.GetLevel(PortraitId.Chris) >= Thresholds.StartLvlLightning
        && (Grid.NextAttackNum != 1 || !Christina.HasSpecialAttacks)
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

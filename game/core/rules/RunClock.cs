namespace VellowMere;

/// <summary>How long a run lasts, and how much of it is left.</summary>
public static class RunClock
{
    public const int Days = 7;
    public static readonly TimeSpan Duration = TimeSpan.FromDays(Days);

    /// <summary>Whether the seven days have begun.</summary>
    public static bool HasStarted => Game.GetLevel(PortraitId.Chris) >= Thresholds.StartlvlTimer;
    /// <summary>Time left in the run. Zero before the seven days begin.</summary>
    public static TimeSpan Remaining => HasStarted ? Game.Tm.GetTimeUntil(Game.ProSv.EndTime) : TimeSpan.Zero;
    public static bool IsLastHour => Remaining > TimeSpan.Zero && Remaining < TimeSpan.FromHours(1);
    /// <summary>End of seven days that begin now.</summary>
    public static DateTime NewEndTime => Game.Tm.GetTimeAfter(Duration);
}

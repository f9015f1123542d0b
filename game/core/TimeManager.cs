namespace VellowMere;

/// <summary>The game's clock: network time, or system time if no server answers. Counts in UTC, so a new time zone moves no deadline.</summary>
public class TimeManager(Device device, Func<string> getServerName) : Node
{
    DateTime baseTime = device.GetSystemTime().ToUniversalTime();
    double baseRealTime = World.Current.RealTime;

    /// <summary>Whether a time server has set the clock, or the settings name none.</summary>
    public bool IsTrusted { get; private set; }

    DateTime UtcNow => baseTime.AddSeconds(Math.Floor(World.RealTime - baseRealTime));

    /// <summary>Returns the local time.</summary>
    public DateTime GetCurrentTime() => UtcNow.ToLocalTime();
    /// <summary>Returns the local time after this duration.</summary>
    public DateTime GetTimeAfter(TimeSpan duration) => (UtcNow + duration).ToLocalTime();
    public TimeSpan GetTimeUntil(DateTime time) => time.ToUniversalTime() - UtcNow;

    void SetTime(DateTime time) => (baseTime, baseRealTime) = (time.ToUniversalTime(), World.RealTime);

    protected override void OnReady() => Start(WatchDeviceClock());

    /// <summary>Sets this clock to the time server's time or, without an answer, to the system's.</summary>
    public Steps SetServerTime()
    {
        var serverName = getServerName();
        if (serverName == "")
        {
            IsTrusted = true;
            SetTime(device.GetSystemTime());
            yield break;
        }
        var answer = Task.Run(() => NetworkTime.QueryServerTime(serverName));
        while (!answer.IsCompleted) yield return Frame;
        IsTrusted = answer.IsCompletedSuccessfully;
        if (IsTrusted) SetTime(answer.Result);
        else
        {
            World.ReportError($"[Time Server] Network Fail: {answer.Exception!.InnerException!.Message}");
            SetTime(device.GetSystemTime());
        }
    }

    /// <summary>Sets the clock again when the system clock has jumped, as when the machine wakes up.</summary>
    Steps WatchDeviceClock()
    {
        double GetClockDifference() => (device.GetSystemTime().ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds - World.RealTime;
        for (var difference = GetClockDifference(); ; difference = GetClockDifference())
        {
            do yield return RealSeconds(1);
            while (Math.Abs(GetClockDifference() - difference) <= 2);
            yield return Start(SetServerTime());
        }
    }
}

namespace VellowMere;

/// <summary>The game's clock: the time of day from the network, or the device's where that does not answer. In between it counts the seconds itself.
/// It counts in UTC, so that neither another time zone nor an hour given back in autumn moves what is left of anything.</summary>
public class TimeManager(Device device, Func<string> server) : Node
{
    DateTime baseTime = device.Clock().ToUniversalTime();
    double baseRealTime = World.Current.RealTime;

    /// <summary>The network has told the time, or the player wants his own clock to be trusted. A clock that may be wrong takes nothing away for good.</summary>
    public bool IsTrusted { get; private set; }

    DateTime UtcNow => baseTime.AddSeconds(Math.Floor(World.RealTime - baseRealTime));

    /// <summary>As the clock on the player's wall shows it.</summary>
    public DateTime GetCurrentTime() => UtcNow.ToLocalTime();
    /// <summary>What the wall will show when so much time has passed.</summary>
    public DateTime GetTimeAfter(TimeSpan duration) => (UtcNow + duration).ToLocalTime();
    public TimeSpan GetTimeUntil(DateTime time) => time.ToUniversalTime() - UtcNow;

    void SetTime(DateTime time) => (baseTime, baseRealTime) = (time.ToUniversalTime(), World.RealTime);

    protected override void OnReady() => Start(WatchDeviceClock());

    /// <summary>Asks the network, without holding anything up.</summary>
    public Steps SetServerTime()
    {
        var asked = server();
        if (asked == "")
        {
            IsTrusted = true;
            SetTime(device.Clock());
            yield break;
        }
        var answer = Task.Run(() => NetworkTime.QueryServerTime(asked));
        while (!answer.IsCompleted) yield return Frame;
        IsTrusted = answer.IsCompletedSuccessfully;
        if (IsTrusted) SetTime(answer.Result);
        else
        {
            World.ReportError($"[Time Sever] Network Fail: {answer.Exception!.InnerException!.Message}");
            SetTime(device.Clock());
        }
    }

    /// <summary>No seconds are counted while the machine sleeps or the player is elsewhere: its own clock has then run ahead, and the time is asked for again.</summary>
    Steps WatchDeviceClock()
    {
        double Ahead() => (device.Clock().ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds - World.RealTime;
        for (var ahead = Ahead(); ; ahead = Ahead())
        {
            do yield return RealSeconds(1);
            while (Math.Abs(Ahead() - ahead) <= 2);
            yield return Start(SetServerTime());
        }
    }
}

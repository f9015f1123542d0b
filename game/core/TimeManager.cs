namespace VellowMere;

/// The game's clock: the time of day from the network, or the device's where that does not answer. In between it counts the seconds itself.
public class TimeManager(Device device, Func<string> server) : Node
{
    DateTime set = device.Clock();
    double setAt = World.Current.RealTime;

    public DateTime GetCurrentTime() => set.AddSeconds(Math.Floor(World.RealTime - setAt));

    void Set(DateTime now) => (set, setAt) = (now, World.RealTime);

    protected override void Begin() => Start(Watch());

    /// Asks the network, without holding anything up.
    public Steps SetServerTime()
    {
        var asked = server();
        if (asked == "") { Set(device.Clock()); yield break; }
        var answer = Task.Run(() => NetworkTime.Ask(asked));
        while (!answer.IsCompleted) yield return Frame;
        if (answer.IsCompletedSuccessfully) Set(answer.Result.ToLocalTime());
        else
        {
            World.Report($"[Time Sever] Network Fail: {answer.Exception!.InnerException!.Message}");
            Set(device.Clock());
        }
    }

    /// No seconds are counted while the machine sleeps: its own clock has then run ahead, and the time is asked for again.
    Steps Watch()
    {
        double Ahead() => (device.Clock() - DateTime.MinValue).TotalSeconds - World.RealTime;
        for (var ahead = Ahead(); ; ahead = Ahead())
        {
            yield return RealSeconds(1);
            if (Math.Abs(Ahead() - ahead) > 2) yield return Start(SetServerTime());
        }
    }
}

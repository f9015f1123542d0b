namespace VellowMere;

/// <summary>The clock of the run, on a plaque from which seven drops hang: one falls with every day. When the last hour is over, so is the run.</summary>
public class TimeLimit : Node
{
    public const int Days = 7;
    public static readonly TimeSpan WholeRun = TimeSpan.FromDays(Days);

    readonly Sprite plaque = new("timer", 7.6f, 1.52f);
    readonly Label dayText = new($"0 {Texts.Day}".StrongNumbers(), 0.62f) { X = -1.5f, TextColour = Palette.Parchment };
    readonly Label timerText = new("00:00:00", 0.62f) { X = 1.3f, Font = Font.Numbers, TextColour = Palette.Parchment };
    readonly Sprite[] drops = [.. Enumerable.Range(0, Days).Select(day => new Sprite("icon-day-gone", 0.34f, 0.45f) { Position = new(0.6f * (day - 3), -0.67f, 0), DrawOrder = 1 })];

    /// <summary>Not to be seen before ShowTimer.</summary>
    public TimeLimit()
    {
        IsHidden = true;
        AddAll([plaque, dayText, timerText, .. drops]);
    }

    /// <summary>He knows that his days are counted.</summary>
    public static bool Counts => Game.SavedLevel(PortraitId.Chris) >= Thresholds.StartlvlTimer;
    /// <summary>Of the run; nothing before its days are counted.</summary>
    public static TimeSpan Left => Counts ? Game.Tm.Until(Game.ProSv.EndTime) : TimeSpan.Zero;
    public static bool IsLastHour => Left > TimeSpan.Zero && Left < TimeSpan.FromHours(1);
    /// <summary>When a run ends that begins now.</summary>
    public static DateTime InSevenDays => Game.Tm.In(WholeRun);

    /// <summary>It ticks, and beats with it.</summary>
    public bool IsHeard { private get; set; }

    public void ShowTimer()
    {
        if (!IsHidden || !Counts) return;
        IsHidden = false;
        Start(CountDown());
        Start(VisualEffect.ChangeAlphaOfWhole(this, 0, 1, 0.1f));
    }

    /// <summary>Also while the game is paused.</summary>
    Steps CountDown()
    {
        if (Left > WholeRun && Game.Tm.IsSure)                  // it was set by a clock that was fast
        {
            Game.ProSv.EndTime = InSevenDays;
            Game.SaveLocalGameData(SaveSection.PROG);
        }
        while (true)
        {
            if (Left <= TimeSpan.Zero) yield return Start(Game.Tm.SetServerTime());     // a clock that is wrong for a moment ends no run
            if (Left <= TimeSpan.Zero) break;
            var left = Left;
            Show(left);
            if (IsHeard) Tick(left.Seconds % 2 == 0);
            while (left == Left) yield return Frame;
        }
        StageOutcomes.GameOver();
    }

    void Tick(bool even)
    {
        SoundManager.PlaySound(SfxId.Ring, "clock", 0.6, even ? 1 : 0.84);
        Start(VisualEffect.Bigger(this, 1.06f, 0.12f));
    }

    void Show(TimeSpan left)
    {
        plaque.Picture = IsLastHour ? "timer-last" : "timer";
        dayText.Text = $"{left.Days} {(left.Days < 2 ? Texts.Day : Texts.Days)}".StrongNumbers();
        timerText.Text = $"{left:hh\\:mm\\:ss}";
        for (var day = 0; day < Days; day++) drops[day].Picture = day <= left.Days && !IsLastHour ? "icon-day" : "icon-day-gone";
        drops[^1].IsHidden = IsLastHour;                          // it falls
    }
}

namespace VellowMere;

/// <summary>Shows the time left in the run, and ends the run when none is left.</summary>
public class TimeLimit : Node
{
    readonly Sprite plaque = new("timer", 7.6f, 1.52f);
    readonly Label dayText = new($"0 {Texts.Day}".WithBoldNumbers(), 0.62f) { X = -1.5f, TextColour = Palette.Parchment };
    readonly Label timerText = new("00:00:00", 0.62f) { X = 1.3f, Font = Font.Numbers, TextColour = Palette.Parchment };
    readonly Sprite[] dayDrops = [.. Enumerable.Range(0, RunClock.Days).Select(day =>
        new Sprite("icon-day-gone", 0.34f, 0.45f) { Position = new(0.6f * (day - 3), -0.67f), DrawOrder = 1 })];

    public TimeLimit()
    {
        IsHidden = true;
        AddAll([plaque, dayText, timerText, .. dayDrops]);
    }

    public bool IsTicking { private get; set; }

    /// <summary>Fades in and counts down, if the seven days have begun.</summary>
    public void ShowTimer()
    {
        if (!IsHidden || !RunClock.HasStarted) return;
        IsHidden = false;
        Start(CountDown());
        Start(VisualEffect.ChangeSubtreeAlpha(this, 0, 1, 0.1f));
    }

    Steps CountDown()
    {
        if (RunClock.Remaining > RunClock.Duration && Game.Tm.IsTrusted)  // the end was set while the clock was fast
        {
            Game.ProSv.EndTime = RunClock.NewEndTime;
            Game.SaveLocalGameData(SaveSection.PROG);
        }
        while (true)
        {
            if (RunClock.Remaining <= TimeSpan.Zero) yield return Start(Game.Tm.SetServerTime());  // a wrong clock must not end the run
            if (RunClock.Remaining <= TimeSpan.Zero) break;
            var left = RunClock.Remaining;
            UpdateLook(left);
            if (IsTicking) PlayTick(left.Seconds % 2 == 0);
            while (left == RunClock.Remaining) yield return Frame;
        }
        SceneDirector.GameOver();
    }

    void PlayTick(bool isEvenSecond)
    {
        SoundManager.PlaySound(SfxId.Ring, "clock", 0.6, isEvenSecond ? 1 : 0.84);
        Start(VisualEffect.Bigger(this, 1.06f, 0.12f));
    }

    void UpdateLook(TimeSpan remaining)
    {
        plaque.Picture = RunClock.IsLastHour ? "timer-last" : "timer";
        dayText.Text = $"{remaining.Days} {(remaining.Days < 2 ? Texts.Day : Texts.Days)}".WithBoldNumbers();
        timerText.Text = $"{remaining:hh\\:mm\\:ss}";
        for (var day = 0; day < RunClock.Days; day++) dayDrops[day].Picture = day <= remaining.Days && !RunClock.IsLastHour ? "icon-day" : "icon-day-gone";
        dayDrops[^1].IsHidden = RunClock.IsLastHour;  // this drop has fallen
    }
}

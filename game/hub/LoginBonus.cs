/*
 * Keeps the streak of daily logins and shows it as a row of lanterns. The static DailyCheck
 * updates the saved record and pays; it has to run before an instance is created, because
 * todayIndex is read from that record once. The constructor builds the lanterns hidden, and Play
 * reveals them, moves the marker to today's and puts out the earlier ones while BobLanterns keeps
 * the row moving.
 */
namespace VellowMere;

/// <summary>The bonus for playing on consecutive days, shown as fourteen lanterns, one a day.</summary>
public class LoginBonus : Node
{
    const float WaterY = -5;
    static readonly int[] dailyRewards = [30, 30, 30, 100, 30, 30, 1000, 50, 50, 50, 200, 50, 50, 3000];

    /// <summary>
    /// Counts from 0, as dailyRewards does: the fourth day in a row has index 3.
    /// </summary>
    readonly int todayIndex = Game.DaiSv.ConsecutiveDays - 1;
    readonly Node[] lanterns;
    readonly Sprite waterGlint = new("day-glint", 30, 0.7f) { Y = WaterY - 0.6f, Alpha = 0 };
    readonly Sprite todayMarker = new("day-mark", 1.7f, 3) { Position = new(GetLanternX(0), WaterY - 1.75f), IsHidden = true };

    /// <summary>Adds today's bonus to the wallet and returns it; 0 if it was already given, and on the first day of a streak.</summary>
    public static int DailyCheck()
    {
        var record = Game.DaiSv;
        var now = Game.Tm.GetCurrentTime();
        // Compares calendar dates, not hours: from 23:59 to 00:01 is one day.
        var days = (now.Date - record.LastLoginTime.Date).Days;
        if (days == 0) return 0;
        // The streak goes on just for the very next date, and at most to the 14th day. After that,
        // after a gap or with an earlier date it restarts at 1 and earns nothing. Example: 3 days
        // become 4, which pays dailyRewards[3], 100.
        var continuesStreak = days == 1 && record.ConsecutiveDays < dailyRewards.Length;
        record.LastLoginTime = now;
        record.ConsecutiveDays = continuesStreak ? record.ConsecutiveDays + 1 : 1;
        var earned = continuesStreak ? dailyRewards[record.ConsecutiveDays - 1] : 0;
        Game.MonSv.RedFrag += earned;
        // Also needed when nothing was earned, since the date and the streak have changed.
        Game.SaveLocalGameData(SaveSection.DAILY);
        return earned;
    }

    public LoginBonus()
    {
        Add(waterGlint);
        Add(todayMarker);
        lanterns = [.. dailyRewards.Select((_, day) => CreateLantern(day))];
    }

    /// <summary>
    /// Splits the width into 17 parts, with the lanterns at parts 2 to 15, so both margins are
    /// equal. At a width of 34, X runs from -13 to 13.
    /// </summary>
    static float GetLanternX(int day) => ((day + 2) / 17f - 0.5f) * Viewport.Width;

    /// <summary>
    /// Index 6 and 13, the 7th and 14th day. IsLargeReward adds index 3 and 10.
    /// </summary>
    static bool IsWeeklyReward(int day) => day % 7 == 6;
    static bool IsLargeReward(int day) => IsWeeklyReward(day) || day % 7 == 3;

    Node CreateLantern(int day)
    {
        // The order matters: a large reward keeps its red or blue picture even if it is today's,
        // so the lit one is for ordinary days.
        var (picture, width, height, above) =
            IsWeeklyReward(day) ? ("day-lantern-red", 2.2f, 2.96f, 0.3f)
            : IsLargeReward(day) ? ("day-lantern-blue", 1.85f, 2.31f, 0.1f)
            : day == todayIndex ? ("day-lantern-lit", 1.85f, 2.31f, 0.02f)
            : ("day-lantern", 1.62f, 2.03f, -0.08f);
        var lantern = Add(new Node { Position = new(GetLanternX(day), WaterY), IsHidden = true });
        var paper = lantern.Add(new Sprite(picture, width, height) { Y = above });
        paper.Add(new Label($"{dailyRewards[day]}", IsWeeklyReward(day) ? 0.54f : 0.5f)
        {
            Y = 0.17f,
            Font = Font.Numbers,
            TextColour = IsWeeklyReward(day) ? Palette.Parchment : Palette.Ink,
            OutlineWidth = IsWeeklyReward(day) ? 0.16f : 0,
        });
        // The caption hangs on the paper, so it bobs and vanishes with the lantern.
        if (IsLargeReward(day) || day == 0 || day == todayIndex)
            paper.Add(new Label($"{DayScreen.DayText.ToUpperInvariant()} {day + 1}", 0.4f)
            {
                Y = height / 2 + 0.2f,
                Font = Font.Numbers,
                TextColour = Palette.Parchment,
                OutlineWidth = 0.2f,
            });
        return lantern;
    }

    /// <summary>Shows the lanterns, marks today's and extinguishes the earlier ones.</summary>
    public Steps Play()
    {
        SoundManager.PlaySound(SfxId.Bump);
        Start(VisualEffect.ChangeYScale(waterGlint, 4, 1, 0.2f));
        Start(VisualEffect.ChangeAlphaElastic(waterGlint, 1, 0.3f, 0.1f));
        foreach (var lantern in lanterns) lantern.IsHidden = false;
        RepeatEvery(Step, BobLanterns);
        yield return Seconds(0.5);
        todayMarker.IsHidden = false;
        // Slides from the first lantern to today's and keeps its height.
        Start(VisualEffect.StraightMoveElasticLocal(todayMarker, todayMarker.Position with { X = GetLanternX(todayIndex) }, 0.05f, 0.01f));
        yield return Seconds(1);
        // Stops before today's lantern: at index 3, lanterns 0 to 2 go out. On the first day the
        // loop does nothing.
        for (var day = 0; day < todayIndex; day++)
        {
            yield return Seconds(0.08);
            SoundManager.PlaySound(SfxId.Ring, "count", pitch: SoundManager.GetNotePitch(day));
            Extinguish(lanterns[day]);
        }
        yield return Seconds(1.5);
    }

    void Extinguish(Node lantern)
    {
        // Shards and ring are added to this node and not to the lantern, so they outlast its
        // destruction below.
        Add(new ParticleEmitter(Particles.HitShards) { Position = lantern.Position, DrawOrder = 1 });
        var ring = Add(new Sprite("particle-ring", 1.1f, 1.1f) { Position = new(lantern.X, WaterY - 0.6f), Alpha = 0.35f });
        Start(VisualEffect.ChangePosScal(ring, ring.WorldPosition, new(1, 0.35f), 0.1f));
        lantern.Destroy();
    }

    void BobLanterns()
    {
        // The offset of 2.4 per lantern keeps neighbours out of step; each moves by at most 0.05
        // around the water line.
        for (var i = 0; i < lanterns.Length; i++) lanterns[i].Y = WaterY + 0.05f * FastMath.Sin((float)World.Time * 1.6f + i * 2.4f);
    }
}

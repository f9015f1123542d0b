namespace VellowMere;

/// <summary>Fragments for who comes back day after day: fourteen lanterns on the water, and today's is lit.</summary>
public class LoginBonus : Node
{
    const float Water = -5;
    static readonly int[] rewards = [30, 30, 30, 100, 30, 30, 1000, 50, 50, 50, 200, 50, 50, 3000];

    readonly int today = Game.DaiSv.ConsecutiveDays - 1;
    readonly Node[] lanterns;
    readonly Sprite glint = new("day-glint", 30, 0.7f) { Y = Water - 0.6f, Alpha = 0 };
    readonly Sprite mark = new("day-mark", 1.7f, 3) { Position = new(PlaceOf(0), Water - 1.75f, 0), IsHidden = true };

    /// <summary>What today's visit has earned; it is in the wallet by then. 0 on the first day of a row, on a second visit, and when a day was missed.</summary>
    public static int DailyCheck()
    {
        var record = Game.DaiSv;
        var now = Game.Tm.GetCurrentTime();
        var days = (now.Date - record.LastLoginTime.Date).Days;
        if (days == 0) return 0;
        var goesOn = days == 1 && record.ConsecutiveDays < rewards.Length;
        (record.LastLoginTime, record.ConsecutiveDays) = (now, goesOn ? record.ConsecutiveDays + 1 : 1);
        var earned = goesOn ? rewards[record.ConsecutiveDays - 1] : 0;
        Game.MonSv.RedFrag += earned;
        Game.SaveLocalGameData(SaveSection.DAILY);
        return earned;
    }

    public LoginBonus()
    {
        Add(glint);
        Add(mark);
        lanterns = [.. rewards.Select((_, day) => Lantern(day))];
    }

    static float PlaceOf(int day) => ((day + 2) / 17f - 0.5f) * Viewport.Width;

    static bool IsLarge(int day) => day % 7 == 6;
    static bool IsSpecial(int day) => IsLarge(day) || day % 7 == 3;

    /// <summary>Special days have their number; today gets its own.</summary>
    Node Lantern(int day)
    {
        var (picture, width, height, above) = IsLarge(day) ? ("day-lantern-red", 2.2f, 2.96f, 0.3f) : IsSpecial(day) ? ("day-lantern-blue", 1.85f, 2.31f, 0.1f)
            : day == today ? ("day-lantern-lit", 1.85f, 2.31f, 0.02f) : ("day-lantern", 1.62f, 2.03f, -0.08f);
        var lantern = Add(new Node { Position = new(PlaceOf(day), Water, 0), IsHidden = true });
        var paper = lantern.Add(new Sprite(picture, width, height) { Y = above });
        paper.Add(new Label($"{rewards[day]}", IsLarge(day) ? 0.54f : 0.5f)
        {
            Y = 0.17f, Font = Font.Numbers, TextColour = IsLarge(day) ? Palette.Parchment : Palette.Ink, OutlineWidth = IsLarge(day) ? 0.16f : 0,
        });
        if (IsSpecial(day) || day == today)
            paper.Add(new Label($"{DayScreen.DayWord.ToUpperInvariant()} {day + 1}", 0.4f) { Y = height / 2 + 0.2f, Font = Font.Numbers, TextColour = Palette.Parchment, OutlineWidth = 0.2f });
        return lantern;
    }

    /// <summary>They come with a glint; the lights of past days go out, and what is left is today's.</summary>
    public Steps Play()
    {
        Sound.Play(SfxId.Bump);
        Start(Effects.ChangeYScale(glint, 4, 1, 0.2f));
        Start(Effects.ChangeAlphaElastic(glint, 1, 0.3f, 0.1f));
        foreach (var lantern in lanterns) lantern.IsHidden = false;
        RepeatEvery(Step, Bob);
        yield return Seconds(0.5);
        mark.IsHidden = false;
        Start(Effects.StraightMoveElasticLocal(mark, mark.Position with { X = PlaceOf(today) }, 0.05f, 0.01f));
        yield return Seconds(1);
        for (var day = 0; day < today; day++)
        {
            yield return Seconds(0.08);
            Sound.Play(SfxId.Ring, "count", pitch: Sound.Stair(day));
            GoOut(lanterns[day]);
        }
        yield return Seconds(1.5);
    }

    void GoOut(Node lantern)
    {
        Add(new ParticleEmitter(Bursts.Hit) { Position = lantern.Position, DrawOrder = 1 });
        var ring = Add(new Sprite("particle-ring", 1.1f, 1.1f) { Position = new(lantern.X, Water - 0.6f, 0), Alpha = 0.35f });
        Start(Effects.ChangePosScal(ring, ring.WorldPosition, new(1, 0.35f), 0.1f));
        lantern.Destroy();
    }

    /// <summary>Never in step.</summary>
    void Bob()
    {
        for (var i = 0; i < lanterns.Length; i++) lanterns[i].Y = Water + 0.05f * FastMath.Sin((float)World.Time * 1.6f + i * 2.4f);
    }
}

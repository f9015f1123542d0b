namespace VellowMere;

/// <summary>Who comes back to a run sees how far it has got: which of the seven days it is, or what he earns by coming every day. <code>
///     yield return Start(Add(new DayScreen()).Play()); </code></summary>
public class DayScreen : Node
{
    readonly int day = Math.Max(1, 7 - TimeLimit.Left.Days);      // a clock that was set back leads to no day before the first
    readonly Mere mere;
    readonly Cover cover = new() { DrawOrder = 20 };
    readonly Sprite key = new("cap-enter", 0.9f, 0.76f) { Position = new(13.5f, -7.45f, 0), Alpha = 0, DrawOrder = 11 };
    readonly Sprite gem = new("fragment-red", 1.7f, 1.7f) { DrawOrder = 10 };
    bool tapped;

    Manor Manor => field ??= World.Find<Manor>()!;

    public DayScreen()
    {
        DrawOrder = Manor.BeforeScenes + 1;
        HitArea = new(Viewport.Width, Viewport.Height);
        Pressed = () => tapped = true;
        KeyPressed = pressed =>
        {
            tapped |= pressed is Key.Enter or Key.Space;
            return pressed != Key.Escape;
        };
        Add(mere = new(day));
        Add(key);
        Add(cover);
    }

    /// <summary>" Day", as it stands after a number, without its blank.</summary>
    public static string DayWord => Texts.Day.Trim();

    public Steps Play()
    {
        Start(SoundOfRain());
        Start(Effects.ChangeAlphaElastic(cover, 1, 0, 0.1f));
        yield return Seconds(0.5);
        yield return Start(mere.DrawBack());
        var earned = LoginBonus.DailyCheck();
        yield return Start(earned > 0 ? ShowBonus(earned) : TellDay());
        yield return Start(WaitForTap());
        if (earned > 0) yield return Start(Pay(earned));
        yield return Start(Effects.ChangeAlphaElastic(cover, 0, 1, 0.1f));
        yield return Seconds(0.5);
        Manor.Red.Layer = null;
        Destroy();
    }

    static Steps SoundOfRain()
    {
        yield return Seconds(2.5);
        Sound.Play(SfxId.Rain);
    }

    Steps TellDay()
    {
        yield return Seconds(1.5);
        var ground = Add(new Sprite("day-ground", 16.2f, 1.8f) { Position = new(6.1f, -6.5f, 0), DrawOrder = 10 });
        var week = Game.RecSv.Round > 1 ? $"{Texts.Week(Game.RecSv.Round)} " : "";
        var words = Add(new Label($"{week}{DayWord} {day} {Texts.Corridor}", 1.15f)
        {
            Position = new(13, -6.5f, 0), Align = Align.Right, Font = Font.Numbers, TextColour = Palette.Parchment, OutlineWidth = 0.12f, DrawOrder = 10,
        });
        Start(Effects.ChangeAlphaElastic(ground, 0, 1, 0.1f));
        yield return Start(Effects.ChangeAlphaElastic(words, 0, 0.8f, 0.1f));
    }

    Steps ShowBonus(int earned)
    {
        yield return Start(Add(new LoginBonus { DrawOrder = 8 }).Play());
        Sound.Play(SfxId.Move);
        var words = Add(new Label(Texts.DailyBonus(earned), 0.92f) { Position = new(-6.4f, 2.4f, 0), TextColour = Palette.Parchment, Font = Font.Numbers, OutlineWidth = 0.12f, DrawOrder = 10 });
        gem.Position = new(-6.4f + new Label($"+{earned}", 2.3f) { Font = Font.Numbers }.TextSize.X / 2 + 1.3f, 1.3f, 0);
        Add(gem);
    }

    /// <summary>The key that ends it shows itself, and breathes.</summary>
    Steps WaitForTap()
    {
        tapped = false;
        for (var seen = 0f; !tapped; seen += 0.02f)
        {
            key.Alpha = MathF.Min(1, seen) * (0.75f + 0.25f * FastMath.Sin(seen * 3));
            yield return Step;
        }
        key.Alpha = 0;
    }

    /// <summary>It has long been booked; now it flies to the others.</summary>
    Steps Pay(int earned)
    {
        Manor.Red.Layer = Engine.Layer.Foreground;
        Manor.Red.StartUp(unseen: earned);
        for (var i = 0; i < 5; i++)
        {
            var flying = i < 4 ? Add(new Sprite("fragment-red", 0.8f, 0.8f) { Position = gem.Position, DrawOrder = 12 }) : gem;
            Start(Effects.ChangeScaleElastic(flying, flying.Scale.X, i < 4 ? 1 : 0.5f, 0.08f));
            Start(Manor.Red.Take(flying));
            yield return Seconds(0.1);
        }
        yield return Seconds(1);
    }
}

/*
 * Plays the welcome sequence as one coroutine, Play, which waits for smaller ones in turn: the
 * zoom over the lake, the bonus or the day caption, the wait for a tap, the flight into the wallet
 * and the fade to dark. The result of LoginBonus.DailyCheck picks the branch and later decides
 * whether fragments fly. The input handlers just set the flag tapped, which WaitForTap polls. Play
 * destroys the node at its end, so an instance serves for one showing.
 */
namespace VellowMere;

/// <summary>The welcome screen, which shows the day of the run or the daily bonus.</summary>
public class DayScreen : Node
{
    /// <summary>
    /// Days drops the started day: with 6 days and 5 hours left this is day 1, with 5 hours left
    /// day 7. Exactly 7 days left would give 0, hence the lower limit.
    /// </summary>
    readonly int day = Math.Max(1, 7 - RunClock.Remaining.Days);  // at least 1, also if the clock was set back
    readonly LakeView mere;
    readonly ScreenCover fadeCover = new() { DrawOrder = 20 };
    readonly Sprite enterKeyCap = new("cap-enter", 0.9f, 0.76f) { Position = new(13.5f, -7.45f), Alpha = 0, DrawOrder = 11 };
    readonly Sprite bonusFragment = new("fragment-red", 1.7f, 1.7f) { DrawOrder = 10 };
    bool tapped;

    /// <summary>
    /// Looked up at first use and then kept. The scene must exist by the end of Play, which needs
    /// it even without a bonus.
    /// </summary>
    ManorScene Manor => field ??= World.Find<ManorScene>()!;

    public DayScreen()
    {
        DrawOrder = ManorScene.DrawOrderAboveScenes + 1;
        HitArea = new(Viewport.Width, Viewport.Height);
        Pressed = () => tapped = true;
        // Enter and Space count as a tap. The result is false for Escape alone.
        KeyPressed = pressed =>
        {
            tapped |= pressed is Key.Enter or Key.Space;
            return pressed != Key.Escape;
        };
        Add(mere = new(day));
        Add(enterKeyCap);
        Add(fadeCover);
    }

    /// <summary>The translated word "Day".</summary>
    public static string DayText => Texts.Day.Trim();

    public Steps Play()
    {
        Start(PlayRainSound());
        Start(VisualEffect.ChangeAlphaElastic(fadeCover, 1, 0, 0.1f));
        yield return Seconds(0.5);
        yield return Start(mere.ZoomOut());
        // Call this once: it updates the saved record and the balance, and a second call on the
        // same day returns 0. What follows is just the display of a result already booked.
        var earned = LoginBonus.DailyCheck();
        yield return Start(earned > 0 ? ShowBonus(earned) : ShowDayCaption());
        yield return Start(WaitForTap());
        if (earned > 0) yield return Start(FlyBonusToWallet(earned));
        yield return Start(VisualEffect.ChangeAlphaElastic(fadeCover, 0, 1, 0.1f));
        yield return Seconds(0.5);
        // Takes back the layer that FlyBonusToWallet set, after the fade, so that the wallet stays
        // in front until the screen is covered.
        Manor.RedWallet.Layer = null;
        Destroy();
    }

    static Steps PlayRainSound()
    {
        yield return Seconds(2.5);
        SoundManager.PlaySound(SfxId.Rain);
    }

    Steps ShowDayCaption()
    {
        yield return Seconds(1.5);
        var ground = Add(new Sprite("day-ground", 16.2f, 1.8f) { Position = new(6.1f, -6.5f), DrawOrder = 10 });
        // The week is left out in the first round.
        var week = Game.RecSv.Round > 1 ? $"{Texts.Week(Game.RecSv.Round)} " : "";
        var words = Add(new Label($"{week}{DayText} {day} {Texts.Corridor}", 1.15f)
        {
            Position = new(13, -6.5f),
            Align = Align.Right,
            Font = Font.Numbers,
            TextColour = Palette.Parchment,
            OutlineWidth = 0.12f,
            DrawOrder = 10,
        });
        Start(VisualEffect.ChangeAlphaElastic(ground, 0, 1, 0.1f));
        yield return Start(VisualEffect.ChangeAlphaElastic(words, 0, 0.8f, 0.1f));
    }

    Steps ShowBonus(int bonus)
    {
        yield return Start(Add(new LoginBonus { DrawOrder = 8 }).Play());
        SoundManager.PlaySound(SfxId.Move);
        var words = Add(new Label(Texts.DailyBonus(bonus), 0.92f)
        {
            Position = new(-6.4f, 2.4f),
            TextColour = Palette.Parchment,
            Font = Font.Numbers,
            OutlineWidth = 0.12f,
            DrawOrder = 10,
        });
        // Puts the fragment to the right of the number. The new label is never added, it just
        // measures the text: at a width of 4, X is -6.4 + 2 + 1.3 = -3.1.
        bonusFragment.Position = new(-6.4f + new Label($"+{bonus}", 2.3f) { Font = Font.Numbers }.TextSize.X / 2 + 1.3f, 1.3f);
        Add(bonusFragment);
    }

    Steps WaitForTap()
    {
        // Forgets taps made during the animations before, so that the player has to tap again to
        // go on.
        tapped = false;
        for (var seen = 0f; !tapped; seen += 0.02f)
        {
            // Fades in during the first 50 steps, until seen reaches 1, and meanwhile pulses
            // between 50% and 100% of that.
            enterKeyCap.Alpha = MathF.Min(1, seen) * (0.75f + 0.25f * FastMath.Sin(seen * 3));
            yield return Step;
        }
        enterKeyCap.Alpha = 0;
    }

    /// <summary>Animates fragments flying into the wallet. The balance was raised before.</summary>
    Steps FlyBonusToWallet(int bonus)
    {
        Manor.RedWallet.Layer = Engine.Layer.Foreground;
        Manor.RedWallet.StartUp(amountToCountUp: bonus);
        for (var i = 0; i < 5; i++)
        {
            var flying = bonusFragment;
            // Four small copies start from the place of the large fragment, which itself flies
            // last. ShowBonus must have placed and added it.
            if (i < 4) flying = Add(new Sprite("fragment-red", 0.8f, 0.8f) { Position = bonusFragment.Position, DrawOrder = 12 });
            Start(VisualEffect.ChangeScaleElastic(flying, flying.Scale.X, i < 4 ? 1 : 0.5f, 0.08f));
            Start(Manor.RedWallet.AnimateIncomingFragment(flying));
            yield return Seconds(0.1);
        }
        // The flights were started without waiting for them, so this leaves them time before Play
        // fades the screen.
        yield return Seconds(1);
    }
}

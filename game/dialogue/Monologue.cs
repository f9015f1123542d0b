/*
 * Plays one thought as a sequence: fade in, show the fitted text, wait for a tap, fade out and
 * destroy the node. A repeating step moves the figure and its shadow alongside until the tap.
 * Since the node ends destroyed, each thought needs a new instance.
 */
namespace VellowMere;

/// <summary>A thought of the hero, beside his face on a darkened view. The text appears all at once.</summary>
public class Monologue : SpeechBox
{
    const float HiddenX = -12, ShownX = -9.6f;

    readonly ScreenCover backdrop = new(0);
    readonly Sprite glow = new("thought-light", 34, 34) { Position = new(3, 1), Alpha = 0 };
    readonly Sprite shadow = new("thought-shadow", 28, 21) { Position = new(4.5f, -2.7f), Alpha = 0 };
    readonly HeroFromFront figure = new(9.6f) { Position = new(HiddenX, -2.9f), Alpha = 0 };

    public Monologue()
    {
        MaxTextWidth = 17.5f;
        TextLabel = new("", 0.8f) { Align = Align.Left, TextColour = Palette.Parchment, LineHeight = 1.45f, Position = new(-4.2f, 0.4f) };
        TapHintPosition = new(13.2f, -6.9f);
        AddAll(backdrop, glow, shadow, figure, TextLabel);
    }

    /// <summary>Shows the thought until the player taps, then destroys this node.</summary>
    public Coroutine MonoModeOn(string text) => Start(MonoModeOnSteps(text));

    Steps MonoModeOnSteps(string text)
    {
        figure.Mood = Moods.GetMood(text, isHero: true);
        var drift = RepeatEvery(Step, MoveFigureAndShadow);
        yield return Start(Animate(0.6, AnimateOpening));
        // a leading space in the text only marks a thought
        TextLabel.Text = string.Join('\n', text.Split('\n').Select(line => line.TrimStart()));
        TextLabel.WrapWidth = MaxTextWidth;
        // True from about seven lines on, as the height is compared with 6.5 line heights. The
        // text must be wrapped before this, and balanced after it, because the font size changes
        // the line breaks.
        if (TextLabel.TextSize.Y > 6.5f * TextLabel.FontSize * TextLabel.LineHeight) TextLabel.FontSize = 0.66f;
        TextLabel.BalanceLines(MaxTextWidth);
        yield return Start(WaitTap());
        TextLabel.Text = "";
        drift.Stop();
        // Plays the opening backwards, from full opacity to none.
        yield return Start(Animate(0.4, part => AnimateOpening(1 - part)));
        Destroy();
    }

    void AnimateOpening(float progress)
    {
        backdrop.Alpha = 0.8f * progress;
        glow.Alpha = 0.9f * progress;
        shadow.Alpha = figure.Alpha = progress;
    }

    void MoveFigureAndShadow()
    {
        // Covers a share of the remaining way each step, so the figure slows down as it nears
        // ShownX. The shadow goes half as far in the opposite direction.
        var distance = (ShownX - figure.X) * 0.05f * (float)World.StepTime;
        figure.X += distance;
        shadow.X -= distance / 2;
    }

    protected override Steps ChangeMood(Mood mood) => figure.ChangeMood(mood);
}

namespace VellowMere;

/// <summary>The man thinks: the hall sinks away behind him, and his own shadow looks back. All words are there at once. <code>
///     yield return scene.Add(new Monologue()).MonoModeOn(Texts.NoResponseHmmI); </code></summary>
public class Monologue : Speech
{
    const float HiddenX = -12, ShownX = -9.6f;

    readonly Cover backdrop = new(0);
    readonly Sprite light = new("thought-light", 34, 34) { Position = new(3, 1, 0), Alpha = 0 };
    readonly Sprite shadow = new("thought-shadow", 28, 21) { Position = new(4.5f, -2.7f, 0), Alpha = 0 };
    readonly SpeakingMan figure = new(9.6f) { Position = new(HiddenX, -2.9f, 0), Alpha = 0 };

    public Monologue()
    {
        MaxTextWidth = 17.5f;
        TextLabel = new("", 0.8f) { Align = Align.Left, TextColour = Palette.Parchment, LineHeight = 1.45f, Position = new(-4.2f, 0.4f, 0) };
        Corner = new(13.2f, -6.9f, 0);
        AddAll(backdrop, light, shadow, figure, TextLabel);
    }

    /// <summary>Over when it has been read.</summary>
    public Coroutine MonoModeOn(string text) => Start(Think(text));

    Steps Think(string text)
    {
        figure.Mood = Moods.Of(text, ofMan: true);
        var creeping = RepeatEvery(Step, Creep);
        yield return Start(Glide(0.6, Come));
        (TextLabel.Text, TextLabel.WrapWidth) = (string.Join('\n', text.Split('\n').Select(line => line.TrimStart())), MaxTextWidth);   // the blank only says that it is a thought
        if (TextLabel.TextSize.Y > 6.5f * TextLabel.FontSize * TextLabel.LineHeight) TextLabel.FontSize = 0.66f;
        TextLabel.BalanceLines(MaxTextWidth);
        yield return Start(WaitTap());
        TextLabel.Text = "";
        creeping.Stop();
        yield return Start(Glide(0.4, part => Come(1 - part)));
        Destroy();
    }

    void Come(float part)
    {
        backdrop.Alpha = 0.8f * part;
        light.Alpha = 0.9f * part;
        shadow.Alpha = figure.Alpha = part;
    }

    /// <summary>He and his shadow, towards each other.</summary>
    void Creep()
    {
        var by = (ShownX - figure.X) * 0.05f * (float)World.StepTime;
        figure.X += by;
        shadow.X -= by / 2;
    }

    protected override Steps TurnTo(Mood mood) => figure.TurnTo(mood);
}

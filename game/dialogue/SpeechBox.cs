namespace VellowMere;

/// <summary>Base class of the boxes in which characters speak, word by word and page by page. A tap, Space, Enter or the down arrow shows the rest of a page, then turns the page.</summary>
public abstract class SpeechBox : Node
{
    const double SecondsPerWord = 0.1;

    bool hasTapped;

    protected SpeechBox()
    {
        Layer = Engine.Layer.Foreground;
        InputNode = Add(new Node
        {
            DrawOrder = 2,
            HitArea = new(Viewport.Width, Viewport.Height),
            Pressed = () => { },
            Released = () => hasTapped = true,
            KeyPressed = key =>
            {
                hasTapped |= key is Key.Space or Key.Enter or Key.Down;
                return key != Key.Escape;
            },
        });
    }

    /// <summary>A node in front of the speaker that receives taps and keys.</summary>
    protected Node InputNode { get; }

    protected override void OnCreated() => WorldPosition = Viewport.Centre;

    /// <summary>Whether the speech plays at the end of a lost run. Taps cannot make words appear sooner then.</summary>
    public bool InGameOver { get; init; }

    /// <summary>Called when a new page appears, before its first word.</summary>
    public Action? PageShown { get; init; }

    protected Label TextLabel { get; init; } = new();
    protected int LinesPerPage { get; init; }
    protected float MaxTextWidth { get; init; }

    bool IsSkipping => hasTapped && !InGameOver;

    /// <summary>Passes values that rise from 0 to 1 to `showProgress`, one in each step. A tap skips to 1.</summary>
    protected Steps Animate(double seconds, Action<float> showProgress)
    {
        hasTapped = false;
        var animation = VisualEffect.EaseInOut(this, 0, 1, seconds, showProgress);
        while (!IsSkipping && animation.MoveNext()) yield return animation.Current;
        showProgress(1);
    }

    /// <summary>Position of the drop-shaped sign that asks for a tap.</summary>
    protected Vector2 TapHintPosition { get; set; }

    protected Steps WaitTap()
    {
        hasTapped = false;
        var drop = InputNode.Add(new Sprite("icon-day", 0.42f, 0.56f) { Position = TapHintPosition, Pivot = new(0.5f, 1), Alpha = 0 });
        for (var time = 0f; !hasTapped; time += (float)World.StepTime)
        {
            drop.Alpha = MathF.Min(1, time * 2);
            drop.Scale = new(1, 1 + 0.12f * FastMath.Sin(time * 4));
            yield return Step;
        }
        drop.Destroy();
        hasTapped = false;
    }

    /// <summary>Shows the texts word by word. Waits for a tap before each new page, and ends when the last word appears.</summary>
    protected Steps TypeTexts(string[] texts)
    {
        var pages = texts.SelectMany(text => SplitIntoPages(text).Select(page => (page, Moods.GetMood(text, IsHeroSpeaking)))).ToArray();
        for (var i = 0; i < pages.Length; i++)
        {
            var (page, mood) = pages[i];
            if (i > 0) yield return Start(WaitTap());
            TextLabel.Text = page;
            TextLabel.BalanceLines(MaxTextWidth);
            TextLabel.VisibleWordCount = 0;
            OnPageShown();
            PageShown?.Invoke();
            yield return Start(ChangeMood(mood));
            for (var count = Markup.CountWords(page); TextLabel.VisibleWordCount < count && !IsSkipping;)
            {
                TextLabel.VisibleWordCount++;
                OnWordShown();
                yield return Seconds(SecondsPerWord);
            }
            TextLabel.VisibleWordCount = int.MaxValue;
            OnPageComplete();
        }
    }

    protected virtual bool IsHeroSpeaking => false;
    protected virtual void OnPageShown() { }
    protected abstract Steps ChangeMood(Mood mood);
    protected virtual void OnWordShown() { }
    protected virtual void OnPageComplete() { }

    /// <summary>Splits a text into pages, after a sentence if possible.</summary>
    IEnumerable<string> SplitIntoPages(string text)
    {
        var from = 0;
        while (true)
        {
            var pageEnd = from;
            var sentenceEnd = 0;
            for (var end = from; end < text.Length;)
            {
                end = text.IndexOf(' ', end + 1);
                if (end < 0) end = text.Length;
                if (!Fits(end) && pageEnd > from) break;
                pageEnd = end;
                if (text[end - 1] is '.' or '!' or '?') sentenceEnd = end;
            }
            var to = pageEnd < text.Length && sentenceEnd > from ? sentenceEnd : pageEnd;
            yield return Page(to);
            if (to >= text.Length) yield break;
            from = to + 1;
        }

        string Page(int to) => Markup.GetOpenTags(text[..from]) + text[from..to];
        bool Fits(int to)
        {
            (TextLabel.Text, TextLabel.WrapWidth) = (Page(to), MaxTextWidth);
            return TextLabel.TextSize.Y < (LinesPerPage + 0.5f) * TextLabel.FontSize * TextLabel.LineHeight;
        }
    }
}

namespace VellowMere;

/// <summary>What the boxes that speak have in common. Words come one by one, page after page; a tap, Space, Enter or the arrow
/// down hurries the page that is being written, and never skips the next.</summary>
public abstract class SpeechBox : Node
{
    const double SecondsPerWord = 0.1;

    bool hasTapped;

    protected SpeechBox()
    {
        Layer = Engine.Layer.Foreground;
        FrontNode = Add(new Node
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

    /// <summary>Stands before whoever speaks, and takes all taps.</summary>
    protected Node FrontNode { get; }

    protected override void OnCreated() => WorldPosition = Viewport.Centre;

    /// <summary>At the end of a run, taps turn the pages and hurry nothing.</summary>
    public bool InGameOver { get; init; }

    /// <summary>Told of each new page.</summary>
    public Action? PageShown { get; init; }

    protected Label TextLabel { get; init; } = new();
    protected int LinesPerPage { get; init; }
    protected float MaxTextWidth { get; init; }

    /// <summary>A tap has come while it moved or wrote: what is left of the page, or of the motion, is there at once.</summary>
    bool IsSkipping => hasTapped && !InGameOver;

    /// <summary>Goes from 0 to 1 in this time, or at once.</summary>
    protected Steps Animate(double seconds, Action<float> showProgress)
    {
        hasTapped = false;
        for (var gliding = VisualEffect.EaseInOut(this, 0, 1, seconds, showProgress); !IsSkipping && gliding.MoveNext();) yield return gliding.Current;
        showProgress(1);
    }

    /// <summary>Where a drop hangs as long as a page waits to be turned.</summary>
    protected Vector3 TapHintPosition { get; set; }

    protected Steps WaitTap()
    {
        hasTapped = false;
        var drop = FrontNode.Add(new Sprite("icon-day", 0.42f, 0.56f) { Position = TapHintPosition, Pivot = new(0.5f, 1), Alpha = 0 });
        for (var time = 0f; !hasTapped; time += (float)World.StepTime)
        {
            drop.Alpha = MathF.Min(1, time * 2);
            drop.Scale = new(1, 1 + 0.12f * FastMath.Sin(time * 4));
            yield return Step;
        }
        drop.Destroy();
        hasTapped = false;
    }

    /// <summary>Over when the last word stands; between two pages it waits for a tap.</summary>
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

    /// <summary>As many words on a page as it has lines for. Where a text needs more than one, it turns after a sentence if it can.</summary>
    IEnumerable<string> SplitIntoPages(string text)
    {
        var from = 0;
        while (true)
        {
            var (full, sentence) = (from, 0);
            for (var end = from; end < text.Length;)
            {
                end = text.IndexOf(' ', end + 1);
                if (end < 0) end = text.Length;
                if (!Fits(end) && full > from) break;
                full = end;
                if (text[end - 1] is '.' or '!' or '?') sentence = end;
            }
            var to = full < text.Length && sentence > from ? sentence : full;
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

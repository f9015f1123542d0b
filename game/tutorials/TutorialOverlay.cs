namespace VellowMere;

/// <summary>A lesson or a tip: a toy theatre is put up round the board, and its pages are played there one after the other.
/// Any press ends a page, and any key that it has no use for; they reach nothing else. Whoever opens it waits for it, and gives back what he has closed before: <code>
///     yield return World.Add(Tips.Of(Tip.Ore)).Play(); </code></summary>
public class TutorialOverlay(params Page[] pages) : Window
{
    const float FadeRate = 0.1f;
    /// <summary>In the end it hurries, for the player wants to play.</summary>
    internal const float ExitRate = 0.15f;

    /// <summary>The paper of another window would still shine through a thin veil.</summary>
    readonly float backdropAlpha = Top == null ? 0.8f : 0.92f;
    readonly Theatre theatre = new(pages.Length) { DrawOrder = 20 };
    bool tapped = true;

    /// <summary>Before anything is seen of it: so long the player sees what has just come.</summary>
    public double DelaySeconds { get; init; } = 1;

    protected override void HandlePressOutside() => tapped = true;
    protected override bool TryHandleKey(Key key)
    {
        if (!tapped) tapped = !Find<Page>()!.HandleKey(key);
        return true;
    }

    public Coroutine Play() => Start(PlaySteps());

    Steps PlaySteps()
    {
        try
        {
            Add(theatre);
            yield return Seconds(DelaySeconds);
            Start(VisualEffect.ChangeAlphaElastic(Backdrop, 0, backdropAlpha, FadeRate));
            SoundManager.PlaySound(SfxId.Move);
            theatre.Open();
            AcceptInput();
            foreach (var page in pages) yield return Start(ShowPage(page));
        }
        finally { Destroy(); }                                  // whatever happens, the player gets his game back
    }

    /// <summary>Until the player goes on. What he has pressed before he could see the page does not count.</summary>
    Steps ShowPage(Page page)
    {
        Add(page);
        page.Start(VisualEffect.ChangeSubtreeAlpha(page, 0, 1, FadeRate));
        yield return theatre.ShowText(page.Text, Array.IndexOf(pages, page));
        page.Start(page.Play());
        for (tapped = false; !tapped;) yield return Step;
        page.StopCoroutines();
        SoundManager.PlaySound(SfxId.Move);
        if (page == pages[^1])
        {
            theatre.Close();
            Start(VisualEffect.ChangeAlphaElastic(Backdrop, backdropAlpha, 0, ExitRate));
        }
        page.Start(page.PlayExit());
        yield return theatre.HideText();
        page.Destroy();
    }
}

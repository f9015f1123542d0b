namespace VellowMere;

/// <summary>A lesson on animated pages. Any press, and any key that a page does not handle, shows the next page.
/// In a battle, lock the player's piece until the lesson ends: `yield return World.Add(lesson).Play();`</summary>
public class TutorialOverlay(params Page[] pages) : Window
{
    const float FadeRate = 0.1f;
    /// <summary>Share of its opacity that a closing lesson loses in each fixed step.</summary>
    internal const float ExitRate = 0.15f;

    /// <summary>Darker over another window, whose bright paper would shine through.</summary>
    readonly float backdropAlpha = Top == null ? 0.8f : 0.92f;
    readonly ToyTheatre theatre = new(pages.Length) { DrawOrder = 20 };
    bool tapped = true;

    /// <summary>Seconds before the lesson appears, to show what has just happened.</summary>
    public double DelaySeconds { get; init; } = 1;

    protected override void HandlePressBesideButtons() => tapped = true;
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

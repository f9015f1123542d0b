namespace VellowMere;

/// <summary>A lesson or a tip: a toy theatre is put up round the board, and its pages are played there one after the other.
/// Any press ends a page, and any key that it has no use for; they reach nothing else. Whoever opens it waits for it, and gives back what he has closed before: <code>
///     yield return World.Add(Tips.Of(Tip.Ore)).Play(); </code></summary>
public class TutorialOverlay(params Page[] pages) : Window
{
    const float Rate = 0.1f;
    /// <summary>In the end it hurries, for the player wants to play.</summary>
    internal const float LeavingRate = 0.15f;

    /// <summary>The paper of another window would still shine through a thin veil.</summary>
    readonly float dark = Top == null ? 0.8f : 0.92f;
    readonly Theatre theatre = new(pages.Length) { DrawOrder = 20 };
    bool tapped = true;

    /// <summary>Before anything is seen of it: so long the player sees what has just come.</summary>
    public double Quiet { get; init; } = 1;

    protected override void HandlePressOutside() => tapped = true;
    protected override bool HandleKey(Key key)
    {
        if (!tapped) tapped = !Find<Page>()!.Take(key);
        return true;
    }

    public Coroutine Play() => Start(Playing());

    Steps Playing()
    {
        try
        {
            Add(theatre);
            yield return Seconds(Quiet);
            Start(VisualEffect.ChangeAlphaElastic(Backdrop, 0, dark, Rate));
            SoundManager.PlaySound(SfxId.Move);
            theatre.Open();
            AcceptInput();
            foreach (var page in pages) yield return Start(Show(page));
        }
        finally { Destroy(); }                                  // whatever happens, the player gets his game back
    }

    /// <summary>Until the player goes on. What he has pressed before he could see the page does not count.</summary>
    Steps Show(Page page)
    {
        Add(page);
        page.Start(VisualEffect.ChangeAlphaOfWhole(page, 0, 1, Rate));
        yield return theatre.Say(page.Words, Array.IndexOf(pages, page));
        page.Start(page.Play());
        for (tapped = false; !tapped;) yield return Step;
        page.StopCoroutines();
        SoundManager.PlaySound(SfxId.Move);
        if (page == pages[^1])
        {
            theatre.Close();
            Start(VisualEffect.ChangeAlphaElastic(Backdrop, dark, 0, LeavingRate));
        }
        page.Start(page.Leave());
        yield return theatre.Hush();
        page.Destroy();
    }
}

/*
 * Sends the sources one after another to a result, fading them out on the way, then puts them back
 * for the next round. The loop has no end of its own: TutorialOverlay starts it after the page's
 * text and stops it with StopCoroutines.
 */
namespace VellowMere;

/// <summary>Lesson page: one or more things turn into another, each time into the next of `results`.</summary>
class TransformationPage : Page
{
    readonly Sprite[] sources, results;

    public TransformationPage(string text, Sprite[] sources, Sprite[] results, params Node[] decorations) : base(text)
    {
        (this.sources, this.results) = (sources, results);
        AddAll([PageElements.CandleLight(), .. decorations, .. results, .. sources]);
    }

    public override Steps Play()
    {
        // Taken before the first move, because the flights change Position; the indices match
        // those of sources.
        var startPositions = Array.ConvertAll(sources, source => source.Position);
        for (var turn = 0; ; turn++)
        {
            yield return Seconds(2.2);                          // time to see everything
            // Wraps round: with two results, turns 0, 1, 2 give 0, 1, 0. An empty array would fail
            // here with a division by zero.
            var result = results[turn % results.Length];
            foreach (var source in sources)
            {
                source.Start(VisualEffect.StraightMoveElasticLocal(source, result.Position, 0.08f));
                source.Start(VisualEffect.ChangeAlphaElastic(source, 1, 0, 0.05f));
                yield return Seconds(0.08);
            }
            // With three sources the bump comes 3 × 0.08 + 0.35 = 0.59 seconds after the first one
            // starts.
            yield return Seconds(0.35);
            PlaySound(SfxId.Bump, "merge-2");
            result.Start(VisualEffect.Bigger(result, 1.15f, 0.05f));
            yield return Seconds(0.8);
            for (var i = 0; i < sources.Length; i++)
            {
                sources[i].Position = startPositions[i];
                sources[i].Start(VisualEffect.ChangeAlphaElastic(sources[i], 0, 1, 0.08f));
            }
        }
    }
}

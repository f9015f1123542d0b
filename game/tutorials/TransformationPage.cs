namespace VellowMere;

/// <summary>Things fly over to what they become, and that swells; if it can be one or the other, in turn.</summary>
class TransformationPage : Page
{
    readonly Sprite[] sources, results;

    public TransformationPage(string words, Sprite[] things, Sprite[] results, params Node[] signs) : base(words)
    {
        (this.sources, this.results) = (things, results);
        AddAll([Props.CandleLight(), .. signs, .. results, .. things]);
    }

    public override Steps Play()
    {
        var home = Array.ConvertAll(sources, thing => thing.Position);
        for (var turn = 0; ; turn++)
        {
            yield return Seconds(2.2);                          // all of it is to be seen first
            var result = results[turn % results.Length];
            foreach (var thing in sources)
            {
                thing.Start(VisualEffect.StraightMoveElasticLocal(thing, result.Position, 0.08f));
                thing.Start(VisualEffect.ChangeAlphaElastic(thing, 1, 0, 0.05f));
                yield return Seconds(0.08);
            }
            yield return Seconds(0.35);
            PlaySound(SfxId.Bump, "merge-2");
            result.Start(VisualEffect.Bigger(result, 1.15f, 0.05f));
            yield return Seconds(0.8);
            for (var i = 0; i < sources.Length; i++)
            {
                sources[i].Position = home[i];
                sources[i].Start(VisualEffect.ChangeAlphaElastic(sources[i], 0, 1, 0.08f));
            }
        }
    }
}

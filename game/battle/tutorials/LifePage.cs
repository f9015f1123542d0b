/*
 * Repeats the defeat of a figure: its life bar drains, it flashes and fades amid explosions, and
 * then a full bar and a new figure start the next round. Play sets the pace, while ShowDefeat and
 * Explode start effects that run beside it. The figure field is replaced in each round, so it must
 * not be kept elsewhere across rounds.
 */
using static VellowMere.PageElements;

namespace VellowMere;

/// <summary>Lesson page: a life bar runs empty, and its owner is defeated.</summary>
class LifePage : Page
{
    static readonly Vector2 figurePosition = new(0, -2.6f);

    readonly Func<Node> figureFactory;
    readonly SampleLifeBar lifeBar;
    Node figure;

    /// <summary>`name` and `figureFactory` show the owner of the life bar. `gauge` is his bar in the battle, if any.</summary>
    public LifePage(string text, string name, LifeGauge? gauge, Func<Node> figureFactory) : base(text)
    {
        this.figureFactory = figureFactory;
        Add(CandleLight(0, figurePosition.Y, 13));
        figure = Add(CreateFigure());
        // Without a gauge the bar takes a default length and full health, and on closing it has no
        // original to fly to.
        lifeBar = ShowCopy(new SampleLifeBar(gauge?.Bar, y: 2.6f), gauge?.Bar, bar => bar.CopyOriginalHealth());
        Add(new NamePlate(name) { Position = new(0, 1.5f), UniformScale = 1.2f, DrawOrder = 3 });
    }

    Node CreateFigure()
    {
        var newFigure = figureFactory();
        newFigure.Position = figurePosition;
        return newFigure;
    }

    public override Steps Play()
    {
        while (true)
        {
            yield return lifeBar.PlayChange(1, 0, 0.05f);
            ShowDefeat();
            // Not waited for: the five bursts take about 1.5 seconds and overlap the fade, but end
            // before the next figure appears, at least 2.5 seconds later.
            Start(Explode());
            yield return Seconds(0.5);
            yield return figure.Start(VisualEffect.FadeOutAndDestroy(figure, 0.1f));
            yield return Seconds(2);
            lifeBar.FrontFill.Scale = Vector2.One;
            figure = Add(CreateFigure());
            yield return Seconds(0.5);
        }
    }

    void ShowDefeat()
    {
        // The cast runs for each kind of figure, so the factory must return a Sprite although its
        // type only promises a Node. A hero flashes through his body parts instead of the figure
        // itself.
        Sprite[] parts = [(Sprite)figure];
        if (figure is PortraitFigure portrait) portrait.HasFainted = true;
        if (figure is HeroFigure hero)
        {
            hero.Expression = HeroExpression.Hurt;
            parts = hero.BodyParts;
        }
        foreach (var part in parts) part.Start(VisualEffect.Flash(part, 0.1f));
    }

    Steps Explode()
    {
        PlaySound(SfxId.Explosion, figure is HeroFigure ? "man" : "portrait");
        PlayBursts(figurePosition, 3, Particles.TorchExplosion);
        for (var i = 0; i < 5; i++)
        {
            PlayBursts(VisualEffect.GetRandomPointNear(figurePosition, 2, 2), 1, Particles.FlashRing, Particles.Flashbang);
            yield return Seconds(0.3);
        }
    }
}

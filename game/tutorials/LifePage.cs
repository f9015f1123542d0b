/*
 * Shows a life bar running down, then its owner being hit, blown up and faded out, over and over.
 * The caller's actor function supplies the first figure and another for each new round. Play sets
 * the order, Fall changes how the figure looks, and Explode runs beside the fading.
 */
using static VellowMere.Props;

namespace VellowMere;

/// <summary>A life runs out, and whose it was is gone. Then it begins again.</summary>
class LifePage : Page
{
    static readonly Vector3 stage = new(0, -2.6f, 0);

    readonly Func<Node> actor;
    readonly SampleLife life;
    Node figure;

    public LifePage(string words, string name, LifeGauge? gauge, Func<Node> actor) : base(words)
    {
        this.actor = actor;
        Add(Light(0, stage.Y, 13));
        figure = Add(Enter());
        life = Show(new SampleLife(gauge?.Bar, height: 2.6f), gauge?.Bar, bar => bar.BeReal());
        Add(new NamePlate(name) { Position = new(0, 1.5f, 0), UniformScale = 1.2f, DrawOrder = 3 });
    }

    Node Enter()
    {
        var who = actor();
        who.Position = stage;
        return who;
    }

    public override Steps Play()
    {
        while (true)
        {
            yield return life.Run(1, 0, 0.05f);
            Fall();
            // Not waited for: its five bursts take 5 × 0.3 = 1.5 seconds and go on while the
            // figure fades.
            Start(Explode());
            yield return Seconds(0.5);
            yield return figure.Start(VisualEffect.FadeAway(figure, 0.1f));
            yield return Seconds(2);
            life.Front.Scale = Vector2.One;
            figure = Add(Enter());
            yield return Seconds(0.5);
        }
    }

    void Fall()
    {
        // Whatever actor returns must be a Sprite, or this cast throws; for a StandingMan the
        // parts flash instead of the figure itself.
        var parts = new[] { (Sprite)figure };
        if (figure is PortraitFigure portrait) portrait.Faint = true;
        if (figure is StandingMan man) (man.Bearing, parts) = (Bearing.Hurt, man.Parts);
        foreach (var part in parts) part.Start(VisualEffect.Flash(part, 0.1f));
    }

    Steps Explode()
    {
        Hear(SfxId.Explosion, figure is StandingMan ? "man" : "portrait");
        Burst(stage, 3, Bursts.TorchExplosion);
        for (var i = 0; i < 5; i++)
        {
            Burst(VisualEffect.Around(stage, 2, 2), 1, Bursts.FlashRing, Bursts.Flashbang);
            yield return Seconds(0.3);
        }
    }
}

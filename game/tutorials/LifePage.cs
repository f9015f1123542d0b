using static VellowMere.Props;

namespace VellowMere;

/// A life runs out, and whose it was is gone. Then it begins again.
class LifePage : Page
{
    const float BarSize = 2;
    static readonly Vector3 stage = new(0, -2.6f, 0);

    readonly Func<Node> actor;
    readonly LifeGauge? gauge;
    readonly LifeBar bar;
    Node figure;
    Routine? draining;

    public LifePage(string words, string name, LifeGauge? gauge, int side, Func<Node> actor) : base(words)
    {
        (this.gauge, this.actor) = (gauge, actor);
        Add(Light(0, stage.Y, 13));
        figure = Add(Enter());
        bar = Show(new LifeBar { Length = gauge?.Bar.Length ?? 3, Scale = new(BarSize * side, BarSize) }, gauge?.Bar);
        bar.Back.Hidden = true;
        bar.Place = new(-side * BarSize * (LifeBar.Inset + bar.Length / 2), 2.6f, 0);
        Add(new NamePlate(name) { Place = new(0, 1.5f, 0), Size = 1.2f, Order = 3 });
    }

    Node Enter()
    {
        var who = actor();
        who.Place = stage;
        return who;
    }

    public override Steps Play()
    {
        while (true)
        {
            yield return draining = Start(Effects.ChangeXScale(bar.Front, 1, 0, 0.05f));
            Fall();
            Start(Explode());
            yield return Seconds(0.5);
            yield return figure.Start(Effects.FadeAway(figure, 0.1f));
            yield return Seconds(2);
            bar.Front.Scale = Vector2.One;
            figure = Add(Enter());
            yield return Seconds(0.5);
        }
    }

    void Fall()
    {
        var parts = new[] { (Sprite)figure };
        if (figure is PortraitFigure portrait) portrait.Faint = true;
        if (figure is StandingMan man) (man.Bearing, parts) = (Bearing.Hurt, man.Parts);
        foreach (var part in parts) part.Start(Effects.Flash(part, 0.1f));
    }

    /// As the real one is.
    internal override Steps Leave()
    {
        draining?.Stop();
        bar.Front.Scale = gauge?.Bar.Front.Scale ?? Vector2.One;
        return base.Leave();
    }

    Steps Explode()
    {
        Hear(SfxId.Explosion, figure is StandingMan ? "man" : "portrait");
        Burst(stage, 3, Bursts.TorchExplosion);
        for (var i = 0; i < 5; i++)
        {
            var at = stage + new Vector3(World.Random.NextSingle() * 4 - 2, World.Random.NextSingle() * 4 - 2, 0);
            Burst(at, 1, Bursts.FlashRing, Bursts.Flashbang);
            yield return Seconds(0.3);
        }
    }
}

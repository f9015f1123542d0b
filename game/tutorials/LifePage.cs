namespace VellowMere;

/// A life runs out, and whose it was is gone. Then it begins again.
class LifePage : Page
{
    const float BarLength = 7;
    static readonly Vector3 middle = new(0, -2.2f, 0);

    readonly Func<Node> make;
    readonly Sprite bar = new("gauge-fill", BarLength, 0.31f) { Place = new(-BarLength / 2, 0, 0), Pivot = new(0, 0.5f), Order = 1 };
    Node figure;

    public LifePage(string words, string name, Func<Node> make) : base(words)
    {
        this.make = make;
        figure = Add(Enter());
        Add(Tips.Light(0, middle.Y, 13));
        Add(new Node
        {
            Place = new(0, 2.6f, 0), Size = 1.3f, Order = 2,
            Children =
            {
                new Sprite("gauge-ground", BarLength + 0.12f, 0.31f), bar,
                new Sprite("gauge-frame", BarLength + 0.46f, 0.625f) { Corners = 36, Order = 2 },
                new Sprite("gauge-knob", 0.625f, 0.625f) { Place = new(-BarLength / 2 - 0.21f, 0, 0), Order = 3 },
                new NamePlate(name) { Place = new(0, -0.62f, 0), Order = 3 },
            },
        });
    }

    Node Enter()
    {
        var who = make();
        who.Place = middle;
        return who;
    }

    public override Steps Play()
    {
        while (true)
        {
            yield return bar.Start(Effects.ChangeXScale(bar, 1, 0, 0.05f));
            figure.Start(Effects.Flash((Sprite)figure, 1));
            Start(Explode());
            yield return Seconds(0.5);
            yield return figure.Start(Effects.FadeAway(figure, 0.1f));
            yield return Seconds(2);
            bar.Scale = Vector2.One;
            figure = Add(Enter());
            yield return Seconds(0.5);
        }
    }

    Steps Explode()
    {
        Burst(Bursts.TorchExplosion, middle, 3);
        for (var i = 0; i < 5; i++)
        {
            var at = middle + new Vector3(World.Random.NextSingle() * 4 - 2, World.Random.NextSingle() * 4 - 2, 0);
            Burst(Bursts.FlashRing, at);
            Burst(Bursts.Flashbang, at);
            yield return Seconds(0.3);
        }
    }

    void Burst(Burst burst, Vector3 at, float size = 1) => Add(new Particles(burst) { Place = at, Size = size, Order = 5 });
}

namespace VellowMere;

/// <summary>The battle: what stands where, from back to front.</summary>
public static class BattleScene
{
    const float ViewWidth = 28.44f, ViewHeight = 16;

    /// <summary>Starts a battle from the records, against this portrait at this level.</summary>
    public static Node Load(PortraitId portrait, int savedLevel)
    {
        var progress = GameManager.Current.ProSv;
        progress.SelectedPort = portrait;
        progress.PortNameLvl[(int)portrait] = savedLevel;
        return World.Current.Load(Build(portrait));
    }

    static Node Build(PortraitId portrait)
    {
        var heroInk = new Dying { Place = new(-3.6f, 14.5f, 0) };
        var portraitInk = new Dying { Place = new(18.6f, 14.5f, 0) };
        var ink = new Sprite("ink-splash", 8, 11) { Place = new(18.8f, 8.2f, 0), Layer = Layer.Background, Order = 5 };
        var torch = new Sprite("torch", 1.5f, 1.5f) { Place = new(17.5f, 2.75f, 0), Layer = Layer.Background, Order = 25, Children = { new Flame("torch-flame", 3, 3.25f) { Place = new(0, 0.6f, 0), Order = -1 } } };
        var relic = new RelicBox(GameManager.Current.RelicForNxtPuz) { Place = Grid.RelicPos, Layer = Layer.Background, Order = 26 };
        return new()
        {
            Name = "battle",
            Children =
            {
                Room(),
                ink,
                Board(portrait),
                new Node { Name = "dying", Layer = Layer.Background, Order = 7, Children = { heroInk, portraitInk } },
                TurnLight(),
                torch,
                new Jonathan { Place = new(-2.2f, 3, 0), Layer = Layer.Background, Order = 30 },
                new Christina(portrait) { Place = new(18.75f, 9.6f, 0), Turn = 15, Layer = Layer.Background, Order = 30 },
                relic,
                new HeroLifeGauge(heroInk) { Place = new(-6.6f, -1.1f, 0), Scale = new(0.9f), Order = 10 },
                new EnemyLifeGauge(portraitInk) { Place = new(21.6f, 14, 0), Scale = new(0.9f), Order = 10 },
                new RedFrag { Place = new(-6.05f, 13.6f, 0), Order = 10 },
                new NextAttackNum { Place = new(17.95f, 0.6f, 0), Order = 10 },
                new ComboIndi { Place = new(7.5f, 9.2f, 0) },
                new DroppingBlock(),
                new Spawner { Place = new(7.5f, 12.5f, 0) },
                new TouchManager(),
                new VirtualKeypad(),
                new Referee { Ink = ink, Torch = torch, RelicBox = relic },
            },
        };
    }

    static Node Room() => new()
    {
        Name = "room",
        Layer = Layer.Background,
        Children =
        {
            new Sprite("", ViewWidth + 3, ViewHeight + 3) { Place = Grid.CenterPos, Tint = Colour.Hex("#0c1512") },      // seen at the edges when the picture shakes
            new Sprite("room-sky", ViewWidth, ViewHeight) { Place = Grid.CenterPos },
            new Mask(ViewWidth, ViewHeight) { Place = Grid.CenterPos, Children = { new Storm() } },
            new Sprite("room", ViewWidth, ViewHeight) { Place = Grid.CenterPos },
            new Candle { Place = new(20.9f, 2.6f, 0) },
        },
    };

    static Node Board(PortraitId portrait) => new Grid
    {
        Children =
        {
            new Sprite($"board-{Christina.PictureOf(portrait)}", 18, ViewHeight) { Place = Grid.CenterPos, Layer = Layer.Background, Order = 10 },
            new Guideline(2, 12) { Picture = "guideline", Place = new(7.5f, 5.5f, 0), Layer = Layer.Background, Order = 12 },
            new LightningProphecy { Place = new(7.5f, 6.5f, 0), Layer = Layer.Background, Order = 13, Hidden = true },
            new Laser { Layer = Layer.Blocks, Order = 18, Hidden = true },
        },
    };

    static Node TurnLight() => new TurnLight
    {
        Layer = Layer.Background,
        Order = 8,
        Children =
        {
            new Sprite("turn-beam", 6.25f, 15) { Place = new(0, 7, 0), Glows = true },
            new Sprite("turn-ray-1", 3.1f, 15) { Place = new(-0.5f, 7, 0), Glows = true },
            new Sprite("turn-ray-2", 1.9f, 15) { Place = new(0.9f, 7, 0), Glows = true },
        },
    };
}

/// <summary>Rain beyond the window, and lightning now and then.</summary>
class Storm : Node
{
    const float RainHeight = 16, RainSpeed = 14;

    readonly Sprite lightning = new("room-lightning-1", 28.44f, 16) { Alpha = 0 };
    readonly Node rain = new()
    {
        Place = new(-11.1f, 0, 0),
        Children = { new Sprite("room-rain", 6.25f, RainHeight), new Sprite("room-rain", 6.25f, RainHeight) { Place = new(0, RainHeight, 0) } },
    };

    public Storm()
    {
        Add(lightning);
        Add(rain);
    }

    protected override void Created()
    {
        Start(Rain());
        Start(Lightning());
    }

    Steps Rain()
    {
        while (true)
        {
            rain.Y = -(float)(World.Time * RainSpeed % RainHeight);
            yield return Step;
        }
    }

    Steps Lightning()
    {
        while (true)
        {
            yield return Seconds(World.Random.Next(4, 14));
            lightning.Picture = $"room-lightning-{World.Random.Next(1, 4)}";
            lightning.Alpha = 1;
            yield return Seconds(0.08);
            lightning.Alpha = 0.3f;
            yield return Seconds(0.06);
            yield return Start(Effects.ChangeAlphaElastic(lightning, 1, 0, 0.12f));
        }
    }
}

/// <summary>A candle on the wall.</summary>
class Candle : Node
{
    readonly Sprite glow = new("glow-candle", 9.5f, 9.5f) { Place = new(-0.05f, 1.3f, 0) };

    public Candle()
    {
        Add(glow);
        Add(new Sprite("candle", 2.19f, 2.34f) { Place = new(0.07f, 0.07f, 0) });
        Add(new Flame("candle-flame", 0.625f, 1) { Place = new(-0.06f, 0.84f, 0) });
    }

    protected override void Created() => Start(Flicker());

    Steps Flicker()
    {
        while (true)
        {
            var time = (float)World.Time;
            glow.Alpha = 0.9f + 0.1f * FastMath.Sin(time * 5) * FastMath.Sin(time * 1.7f);
            yield return Step;
        }
    }
}

/// <summary>It stands on its foot and never stands still.</summary>
class Flame : Sprite
{
    public Flame(string picture, float width, float height) : base(picture, width, height) => Pivot = new(0.5f, 0);

    protected override void Created() => Start(Flicker());

    Steps Flicker()
    {
        while (true)
        {
            var time = (float)World.Time;
            Scale = new(1, 1 + 0.08f * FastMath.Sin(time * 9) * FastMath.Sin(time * 2.3f));
            yield return Step;
        }
    }
}

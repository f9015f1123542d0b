/*
 * Load turns the selected portrait into one tree of nodes and hands it to World.Current as the
 * scene to load. Build makes that tree and calls Board for the branch under the Grid. Nodes that
 * another node must act on are made first and kept in locals, so that the tree and the gauge or
 * Referee that receives them share one instance. Layer and Order are set here, so a new node needs
 * values that fit between its neighbours.
 */
namespace VellowMere;

/// <summary>The battle: what stands where, from back to front.</summary>
public static class BattleScene
{
    /// <summary>Starts the battle that the records tell of: the selected portrait, at its level. It reads them, and changes none.</summary>
    public static Node Load() => World.Current.Load(Build(Game.ProSv.SelectedPort));

    static Node Build(PortraitId portrait)
    {
        var room = new Room(PortraitFigure.PictureOf(portrait)) { Layer = Layer.Background };
        // Each Dying hangs under the "dying" node and also goes to the life gauge of its side. A
        // second instance made for the gauge would not be the one in the tree.
        var heroInk = new Dying { Place = new(-3.6f, 14.5f, 0) };
        var portraitInk = new Dying { Place = new(18.6f, 14.5f, 0) };
        var ink = new Sprite("ink-splash", 8, 11) { Place = new(18.8f, 8.2f, 0), Layer = Layer.Background, Order = 5 };
        // The flame is a child, so it moves with the torch. Its pivot is its lower end: the torch
        // stands at 2.75, so the flame starts at 2.75 + 0.6 = 3.35.
        var torch = new Sprite("torch", 1.5f, 1.5f)
        {
            Place = new(17.5f, 2.75f, 0),
            Layer = Layer.Background,
            Order = 25,
            Children = { new Flame("torch-flame", 3, 3.25f) { Place = new(0, 0.6f, 0), Order = -1 } },
        };
        var relic = new RelicBox(Game.RelicForNxtPuz) { Place = Grid.RelicPos, Layer = Layer.Background, Order = 26 };
        return new()
        {
            Name = "battle",
            Children =
            {
                room,
                ink,
                Board(portrait),
                new Node { Name = "dying", Layer = Layer.Background, Order = 7, Children = { heroInk, portraitInk } },
                new TurnLight { Layer = Layer.Background, Order = 8 },
                torch,
                new Jonathan { Place = new(-2.2f, 3, 0), Layer = Layer.Background, Order = 30 },
                new Christina(portrait) { Place = new(18.75f, 9.6f, 0), Turn = 15, Layer = Layer.Background, Order = 30 },
                relic,
                new HeroLifeGauge(heroInk) { Place = new(-6.6f, -1.1f, 0), Scale = new(0.9f), Order = 10 },
                new EnemyLifeGauge(portraitInk) { Place = new(21.6f, 14, 0), Scale = new(0.9f), Order = 10 },
                new RedFrag { Place = new(-6.05f, 13.6f, 0), Order = 10 },
                new MenuBtn { Place = new(21, 12.8f, 0), Scale = new(0.85f), Order = 10 },
                new NextAttackNum { Place = new(17.95f, 0.6f, 0), Order = 10 },
                new ComboIndi { Place = new(7.5f, 9.2f, 0) },
                new DroppingBlock(),
                new Spawner { Place = new(7.5f, 12.5f, 0) },
                new TouchManager(),
                new VirtualKeypad(),
                new Referee { Room = room, Ink = ink, Torch = torch, RelicBox = relic },
            },
        };
    }

    /// <summary>
    /// The board picture is named after the portrait's picture: "lady" would need a "board-lady".
    /// EnterCap takes its Order from Effects.OverBlocks, and so stays one below it if that changes.
    /// </summary>
    static Node Board(PortraitId portrait) => new Grid
    {
        Children =
        {
            new Sprite($"board-{PortraitFigure.PictureOf(portrait)}", 18, Picture.Height) { Place = Grid.CenterPos, Layer = Layer.Background, Order = 10 },
            new Guideline { X = Grid.CenterPos.X, Layer = Layer.Background, Order = 12 },
            new DangerLine { Place = new(Grid.CenterPos.X, Grid.OverflowRow - 0.5f, 0), Layer = Layer.Blocks, Order = 1 },
            new LightningProphecy { Place = Grid.CenterPos, Layer = Layer.Background, Order = 13, Hidden = true },
            new Laser { Layer = Layer.Blocks, Order = 18, Hidden = true },
            new EnterCap { Layer = Layer.Blocks, Order = Effects.OverBlocks - 1 },
        },
    };
}

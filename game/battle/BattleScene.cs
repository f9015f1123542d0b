/*
 * Builds the node tree of a battle in one go and hands it to the world as a scene. Load reads the
 * selected portrait, Build uses it for the pictures of room and board, and CreateBoard nests what
 * belongs to the grid. Objects that others need are made first as locals, then both placed in the
 * tree and passed on, so that all work on the same instance.
 */
namespace VellowMere;

/// <summary>All objects of a battle and their positions.</summary>
public static class BattleScene
{
    /// <summary>Loads the battle against the portrait selected in the save, at its level.</summary>
    public static Node Load() => World.Current.LoadScene(Build(Game.ProSv.SelectedPort));

    static Node Build(PortraitId portraitId)
    {
        var room = new BattleRoom(PortraitFigure.GetPictureName(portraitId)) { Layer = Layer.Background };
        // Each of the two goes under the node "dying" and also to the life gauge of its side.
        var heroInk = new Dying { Position = new(-3.6f, 14.5f) };
        var portraitInk = new Dying { Position = new(18.6f, 14.5f) };
        var ink = new Sprite("ink-splash", 8, 11) { Position = new(18.8f, 8.2f), Layer = Layer.Background, DrawOrder = 5 };
        // Draw orders add up from parent to child, so the flame comes to 25 - 1 = 24, just behind
        // the torch.
        var torch = new Sprite("torch", 1.5f, 1.5f)
        {
            Position = new(17.5f, 2.75f),
            Layer = Layer.Background,
            DrawOrder = 25,
            Children = { new Flame("torch-flame", 3, 3.25f) { Position = new(0, 0.6f), DrawOrder = -1 } },
        };
        var relic = new RelicBox(Game.RelicForNxtPuz) { Position = Grid.RelicPos, Layer = Layer.Background, DrawOrder = 26 };
        // Within a layer the summed draw order decides, and the place in this list only among
        // equals. In Background, the ink splash at 5, "dying" at 7 and the turn light at 8 lie
        // behind the board picture at 10, and the figures at 30 in front of it.
        return new()
        {
            Name = "battle",
            Children =
            {
                room,
                ink,
                CreateBoard(portraitId),
                new Node { Name = "dying", Layer = Layer.Background, DrawOrder = 7, Children = { heroInk, portraitInk } },
                new TurnLight { Layer = Layer.Background, DrawOrder = 8 },
                torch,
                new Jonathan { Position = new(-2.2f, 3), Layer = Layer.Background, DrawOrder = 30 },
                new Christina(portraitId) { Position = new(18.75f, 9.6f), Rotation = 15, Layer = Layer.Background, DrawOrder = 30 },
                relic,
                new HeroLifeGauge(heroInk) { Position = new(-6.6f, -1.1f), Scale = new(0.9f), DrawOrder = 10 },
                new EnemyLifeGauge(portraitInk) { Position = new(21.6f, 14), Scale = new(0.9f), DrawOrder = 10 },
                new RedFrag { Position = new(-6.05f, 13.6f), DrawOrder = 10 },
                new MenuBtn { Position = new(21, 12.8f), Scale = new(0.85f), DrawOrder = 10 },
                new NextAttackNum { Position = new(17.95f, 0.6f), DrawOrder = 10 },
                new ComboIndi { Position = new(7.5f, 9.2f) },
                new DroppingBlock(),
                new Spawner { Position = new(7.5f, 12.5f) },
                new TouchManager(),
                new VirtualKeypad(),
                new Referee { Room = room, Ink = ink, MagicTorch = torch, RelicBox = relic },
            },
        };
    }

    /// <summary>
    /// The grid is given no layer here, so each child names its own: guideline and prophecy lie
    /// just over the board picture in Background, while danger line, laser and key hint go to
    /// Blocks.
    /// </summary>
    static Node CreateBoard(PortraitId portraitId) => new Grid
    {
        Children =
        {
            new Sprite($"board-{PortraitFigure.GetPictureName(portraitId)}", 18, Viewport.Height) { Position = Grid.CenterPos, Layer = Layer.Background, DrawOrder = 10 },
            new Guideline { X = Grid.CenterPos.X, Layer = Layer.Background, DrawOrder = 12 },
            new DangerLine { Position = new(Grid.CenterPos.X, Grid.OverflowRow - 0.5f), Layer = Layer.Blocks, DrawOrder = 1 },
            new LightningProphecy { Position = Grid.CenterPos, Layer = Layer.Background, DrawOrder = 13, IsHidden = true },
            new Laser { Layer = Layer.Blocks, DrawOrder = 18, IsHidden = true },
            new EnterKeyHint { Layer = Layer.Blocks, DrawOrder = VisualEffect.FrontDrawOrder - 1 },
        },
    };
}

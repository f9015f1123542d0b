namespace VellowMere;

/// <summary>The hall after the last hour: the red water stands at the frames, and one of them has the last word.
/// Nobody knows which, as long as fewer than two have fallen; at the end of all it shows its true face.</summary>
class FloodedHall : Node
{
    readonly HallWall wall = new() { StaysBehind = true };
    readonly Node portraits = new() { DrawOrder = 1 };
    readonly Node flood = new() { IsHidden = true, DrawOrder = 2 };
    readonly RedWater water = new(-3.2f) { DrawOrder = 2 }, nearWater = new(-6.2f) { DrawOrder = 8 };
    readonly Sprite rays, reflection;

    public FloodedHall()
    {
        var who = Game.ProSv.PrevPort;
        (Speaker, var light, var strength) = Game.ProSv.Demise switch
        {
            < 2 => (new PortraitFigure("nobody", 7.5f) { ComesForward = false }, "nobody", 0.5f),
            2 => (new PortraitFigure(who, 7.5f) { ComesForward = false }, PortraitFigure.PictureOf(who), 1f),
            _ => (new PortraitFigure(who, 7.5f) { ComesForward = false, Awake = true }, "lady", 0.45f),
        };
        (Speaker.Position, Speaker.Rotation, Speaker.DrawOrder) = (new(-2.7f, 2, 0), 4, 6);
        Speaker.EyeLight = Speaker.Awake ? 0 : 0.8f;
        rays = new($"speak-rays-{light}", 19, 19) { Position = new(-2.7f, 2.2f, 0), Alpha = strength, DrawOrder = 1 };
        reflection = new(Speaker.Picture, 7.5f, 9.75f) { Position = new(-2.7f, -8.5f, 0), Scale = new(1, -1), Rotation = -4, Alpha = 0.28f, DrawOrder = 5 };
        Add(wall);
        Add(portraits);
        Add(flood);
        flood.AddAll(new Cover(0.45f), rays, water, reflection, Speaker, Man, nearWater);
        Hang();
    }

    public PortraitFigure Speaker { get; }
    public Listener Man { get; } = new(-5.3f) { DrawOrder = 7 };

    /// <summary>As all of it was a moment ago.</summary>
    void Hang()
    {
        var who = Game.AllHaveFallen ? [Game.ProSv.PrevPort] : Enum.GetValues<PortraitId>();
        foreach (var one in who)
        {
            var portrait = portraits.Add(new PortraitFigure(one) { Position = HallWall.Nails[who.Length == 1 ? 1 : (int)one], Mood = Mood.Mocking });
            portrait.LookAsRecorded();
        }
    }

    /// <summary>Unseen, in the dark.</summary>
    public void Flood()
    {
        wall.Light = 0;
        (portraits.IsHidden, flood.IsHidden) = (true, false);
        Start(VisualEffect.Spin(rays, 2 * (float)World.StepTime));
        RepeatEvery(Step, Drift);
    }

    /// <summary>A little, with each page that is said.</summary>
    public void Rise()
    {
        SoundManager.PlaySound(SfxId.Rain, "drop");
        Start(Rising());
    }

    Steps Rising()
    {
        for (var left = 0.1f; left > 0.002f; left *= 0.95f)
        {
            water.Surface += 0.05f * left;
            nearWater.Surface += 0.05f * left;
            yield return Step;
        }
    }

    void Drift()
    {
        reflection.Picture = Speaker.Picture;
        reflection.X = -2.7f + 0.08f * FastMath.Sin((float)World.Time * 1.3f);
    }
}

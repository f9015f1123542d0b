namespace VellowMere;

/// <summary>The fire of a red jewel that bursts: first a white-hot heart, then flames round the cross that its preview has promised.</summary>
public class Blaze : Node
{
    /// <summary>So much wider and higher than the cross, and so much of it is seen outside the play field.</summary>
    const float Rim = 2, Outside = 0.2f;
    const int InFront = VisualEffect.OverBlocks + 1, Behind = VisualEffect.OverBlocks - 1;

    static readonly (int Steps, float From, float To)[] frames = [(4, 0.7f, 1), (6, 0.98f, 1.03f), (9, 1, 1.05f)];

    readonly Mask field = new(Grid.W + 2 * Outside, Grid.OverflowRow + 2 * Outside) { Position = Grid.FieldMiddle };
    readonly BlockShape shape;
    readonly Vector3 at;

    public Blaze(Block jewel)
    {
        (shape, at, Layer) = (jewel.Shape, jewel.Position - Grid.FieldMiddle, Engine.Layer.Blocks);
        Add(field);
    }

    protected override void OnCreated() => Start(Play());

    Steps Play()
    {
        Embers();
        yield return Start(shape == BlockShape.B4x4 ? Wheel() : Cross());
        Destroy();
    }

    Steps Cross()
    {
        var (w, h) = (shape.Width(), shape.Height());
        var (x, y) = shape.BlastReach();
        if (shape == BlockShape.B4x3) Start(Burn("row", at with { X = 0 }, Grid.W, h + 1, 0));
        if (shape == BlockShape.B3x4) Start(Burn("row", at with { Y = 0 }, Grid.W, w + 1, 90));
        return shape switch
        {
            BlockShape.B4x3 => Burn("4x3", at, w + Rim, h + 2 * y + Rim, 0),
            BlockShape.B3x4 => Burn("3x4", at, w + 2 * x + Rim, h + Rim, 0),
            BlockShape.B2x3 or BlockShape.B2x4 => Burn($"{h}x{w}", at, h + 2 * y + Rim, w + 2 * x + Rim, 90),
            _ => Burn($"{w}x{h}", at, w + 2 * x + Rim, h + 2 * y + Rim, 0),
        };
    }

    /// <summary>Only the first frame hides the shards; the others leave the stones to be seen.</summary>
    Steps Burn(string name, Vector3 place, float width, float height, float turn)
    {
        var fire = field.Add(new Sprite("", width, height) { Position = place, Rotation = turn });
        for (var frame = 0; frame < (name == "1x1" ? 2 : 3); frame++)
        {
            var (steps, from, to) = frames[frame];
            (fire.Picture, fire.DrawOrder) = ($"blast-{name}-{frame + 1}", frame == 0 ? InFront : Behind);
            var side = frame % 2 == 0 ? 1 : -1;
            for (var i = 0; i < steps; i++)
            {
                var part = (i + 1f) / steps;
                var size = from + (to - from) * part;
                fire.Scale = new(side * (name == "row" ? 1 : size), size);
                if (frame == 2) fire.Alpha = 1 - part * part;
                yield return Step;
            }
        }
    }

    /// <summary>The largest one burns everything: a ring of fire goes over the whole board.</summary>
    Steps Wheel()
    {
        const int steps = 25, heartSteps = 5;
        var ring = field.Add(new Sprite("blast-ring", 8, 8) { Position = at, DrawOrder = Behind });
        var heart = field.Add(new Sprite("blast-3x3-1", 14, 14) { Position = at, DrawOrder = InFront });
        for (var i = 1; i <= steps; i++)
        {
            var part = (float)i / steps;
            heart.UniformScale = 0.7f + 0.07f * i;
            heart.IsHidden = i > heartSteps;
            (ring.UniformScale, ring.Rotation, ring.Alpha) = (0.5f + 3.2f * MathF.Pow(part, 0.75f), 24 * part, 1 - part * part * part);
            yield return Step;
        }
    }

    /// <summary>Sparks fly out along the four arms.</summary>
    void Embers()
    {
        var (x, y) = shape.BlastReach();
        foreach (var (turn, reach, breadth) in ((float, int, int)[])[(0, y, shape.Width()), (90, x, shape.Height()), (180, y, shape.Width()), (270, x, shape.Height())])
            VisualEffect.PlayParticleAnimation(Grid.FieldMiddle + at, Bursts.BlastArm(Math.Min(reach, 8), breadth)).Rotation = turn;
    }
}

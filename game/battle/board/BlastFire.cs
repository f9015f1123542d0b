/*
 * Plays once and removes itself: creation starts Play, which throws sparks, waits for one of two
 * fires and then destroys the node. A 4x4 jewel burns the whole board, other shapes burn a cross.
 * The pictures are children of a mask slightly larger than the play field, which cuts them off at
 * its edge. Shape and position are read in the constructor, so the fire does not need the jewel
 * afterwards.
 */
namespace VellowMere;

/// <summary>The fire of an exploding red jewel, over all cells that its blast reaches.</summary>
public class BlastFire : Node
{
    const float FireMargin = 2, FieldMargin = 0.2f;
    const int InFront = VisualEffect.FrontDrawOrder + 1, Behind = VisualEffect.FrontDrawOrder - 1;

    /// <summary>
    /// One entry for each picture of Burn: how many fixed steps it lasts and the scale it runs
    /// through. All three together take 4 + 6 + 9 = 19 steps.
    /// </summary>
    static readonly (int Steps, float From, float To)[] frameTimings = [(4, 0.7f, 1), (6, 0.98f, 1.03f), (9, 1, 1.05f)];

    readonly Mask fieldMask = new(Grid.Width + 2 * FieldMargin, Grid.OverflowRow + 2 * FieldMargin) { Position = Grid.FieldCentre };
    readonly BlockShape shape;
    readonly Vector2 centre;

    public BlastFire(Block jewel)
    {
        shape = jewel.Shape;
        // Relative to the field's centre, because the mask that holds the pictures sits there.
        // EmitSparks adds the field's centre again.
        centre = jewel.Position - Grid.FieldCentre;
        Layer = Engine.Layer.Blocks;
        Add(fieldMask);
    }

    protected override void OnCreated() => Start(Play());

    Steps Play()
    {
        EmitSparks();
        yield return Start(shape == BlockShape.B4x4 ? BurnWholeBoard() : BurnCross());
        Destroy();
    }

    Steps BurnCross()
    {
        var (w, h) = (shape.Width(), shape.Height());
        var (x, y) = shape.BlastReach();
        // The long fire across the field is not waited for. It lasts 19 steps like the main fire
        // returned below, so Destroy does not cut it short. For 3x4 it is turned by 90 degrees and
        // runs vertically.
        if (shape == BlockShape.B4x3) Start(Burn("row", centre with { X = 0 }, Grid.Width, h + 1, 0));
        if (shape == BlockShape.B3x4) Start(Burn("row", centre with { Y = 0 }, Grid.Width, w + 1, 90));
        // Upright 2x3 and 2x4 jewels use the lying pictures 3x2 and 4x2, turned by 90 degrees.
        // Width and height are therefore swapped: a 2x3 jewel gets the width 3 + 2 * y + 2. The
        // 4x3 and 3x4 fires leave out the reach along their long fire, which already covers it.
        return shape switch
        {
            BlockShape.B4x3 => Burn("4x3", centre, w + FireMargin, h + 2 * y + FireMargin, 0),
            BlockShape.B3x4 => Burn("3x4", centre, w + 2 * x + FireMargin, h + FireMargin, 0),
            BlockShape.B2x3 or BlockShape.B2x4 => Burn($"{h}x{w}", centre, h + 2 * y + FireMargin, w + 2 * x + FireMargin, 90),
            _ => Burn($"{w}x{h}", centre, w + 2 * x + FireMargin, h + 2 * y + FireMargin, 0),
        };
    }

    /// <summary>Plays the pictures `blast-NAME-1`, `-2` and so on.</summary>
    Steps Burn(string name, Vector2 position, float width, float height, float rotation)
    {
        var fire = fieldMask.Add(new Sprite("", width, height) { Position = position, Rotation = rotation });
        // A 1x1 fire has two pictures and ends after 10 steps, without the fade of the third.
        for (var frame = 0; frame < (name == "1x1" ? 2 : 3); frame++)
        {
            var (steps, from, to) = frameTimings[frame];
            fire.Picture = $"blast-{name}-{frame + 1}";
            fire.DrawOrder = frame == 0 ? InFront : Behind;
            // A negative horizontal scale mirrors the second picture.
            var side = frame % 2 == 0 ? 1 : -1;
            for (var i = 0; i < steps; i++)
            {
                var part = (i + 1f) / steps;
                var size = from + (to - from) * part;
                // A row keeps its full length and only its thickness changes, as a scale of 0.7
                // would leave gaps at the walls.
                fire.Scale = new(side * (name == "row" ? 1 : size), size);
                if (frame == 2) fire.Alpha = 1 - part * part;
                yield return Step;
            }
        }
    }

    Steps BurnWholeBoard()
    {
        const int steps = 25, heartSteps = 5;
        var ring = fieldMask.Add(new Sprite("blast-ring", 8, 8) { Position = centre, DrawOrder = Behind });
        var heart = fieldMask.Add(new Sprite("blast-3x3-1", 14, 14) { Position = centre, DrawOrder = InFront });
        for (var i = 1; i <= steps; i++)
        {
            var part = (float)i / steps;
            heart.UniformScale = 0.7f + 0.07f * i;
            heart.IsHidden = i > heartSteps;
            // The power below 1 makes the ring grow fastest at the start. It ends at 3.7 times its
            // size of 8.
            ring.UniformScale = 0.5f + 3.2f * MathF.Pow(part, 0.75f);
            ring.Rotation = 24 * part;
            ring.Alpha = 1 - part * part * part;
            yield return Step;
        }
    }

    void EmitSparks()
    {
        var (x, y) = shape.BlastReach();
        (float, int, int)[] rays = [(0, y, shape.Width()), (90, x, shape.Height()), (180, y, shape.Width()), (270, x, shape.Height())];
        // Opposite rays share reach and breadth: those at 0 and 180 degrees are as broad as the
        // jewel is wide, the other two as it is high. The reach is capped at 8.
        foreach (var (turn, reach, breadth) in rays)
            VisualEffect.PlayParticleAnimation(Grid.FieldCentre + centre, Particles.BlastRay(Math.Min(reach, 8), breadth)).Rotation = turn;
    }
}

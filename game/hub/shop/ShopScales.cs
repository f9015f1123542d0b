/*
 * Builds a balance from a beam and two hanging pans and tilts it, at once or as a damped swing.
 * SetAngle places beam and pans for an angle; SwingTo calls it once per step until the beam rests.
 * Both share the speed field, which also makes the pans trail behind the motion.
 */
namespace VellowMere;

/// <summary>Scales with a lantern in the left pan and fragments in the right one.</summary>
public class ShopScales : Node
{
    const float ArmLength = 3.05f;

    readonly Sprite beam = new("shop-beam", 6.6f, 0.86f), lantern = new("", 2.9f, 2.72f) { Position = new(-0.05f, -1.75f) };
    readonly Node leftPan = new(), rightPan = new();
    float speed;

    public ShopScales(string reward)
    {
        Add(new Sprite("shop-post", 3.3f, 5.76f) { Y = -2.55f });
        AddPan(leftPan, lantern);
        AddPan(rightPan, FragmentHeap);
        rightPan.Add(new Sprite("shop-tag", 2.7f, 1.73f) { Y = -4.2f });
        rightPan.Add(new Label(reward, 0.72f) { Y = -4.06f, TextColour = Palette.Ember, Font = Font.Numbers });
        rightPan.Add(new Label(Markup.StripTags(Texts.RedFragments).Trim()) { Y = -4.68f, TextColour = Palette.Ink }).ShrinkToFit(0.42f, 2.3f);
        Add(beam);
        SetAngle(0);
    }

    public Sprite FragmentHeap { get; } = new("shop-fragments", 2.4f, 1.8f) { Y = -2.05f };

    void AddPan(Node pan, Node goods)
    {
        Add(pan);
        pan.Add(new Sprite("shop-strings", 3.1f, 3.83f) { Y = -1.85f });
        pan.Add(goods);
        pan.Add(new Sprite("shop-bowl", 3.1f, 3.83f) { Y = -1.85f });
    }

    public bool IsLanternLit { set => lantern.Picture = value ? "shop-lantern" : "shop-lantern-out"; }

    /// <summary>Tilts the beam at once. Positive degrees raise the fragments.</summary>
    public void SetAngle(float degrees)
    {
        beam.Rotation = degrees;
        // The pans follow the beam's ends but do not turn with it. At 14 degrees the right pan is
        // at about (2.96, 0.64) and the left one at (-2.96, -0.84).
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        leftPan.Position = new(-ArmLength * cos, -ArmLength * sin - 0.1f);
        rightPan.Position = new(ArmLength * cos, ArmLength * sin - 0.1f);
        leftPan.Rotation = rightPan.Rotation = -0.06f * speed;
    }

    public Steps SwingTo(float degrees)
    {
        // A damped spring: each step keeps 96.5% of the speed and adds 0.9 for each degree still
        // to go. The end condition sums speed and distance, so a fast pass through the target
        // doesn't end the swing.
        do
        {
            speed = 0.965f * speed + 0.9f * (degrees - beam.Rotation);
            SetAngle(beam.Rotation + speed * (float)World.StepTime);
            yield return Step;
        } while (MathF.Abs(speed) + MathF.Abs(degrees - beam.Rotation) > 0.1f);
        // Cleared before the last SetAngle, which would otherwise leave the pans slanted.
        speed = 0;
        SetAngle(degrees);
    }
}

namespace VellowMere;

/// <summary>A lantern in one pan, fragments in the other. The beam swings until it has come to rest, and the pans with it.</summary>
public class Scales : Node
{
    const float Arm = 3.05f;

    readonly Sprite beam = new("shop-beam", 6.6f, 0.86f), lantern = new("", 2.9f, 2.72f) { Position = new(-0.05f, -1.75f, 0) };
    readonly Node left = new(), right = new();
    float speed;

    public Scales(string price)
    {
        Add(new Sprite("shop-post", 3.3f, 5.76f) { Y = -2.55f });
        Hang(left, lantern);
        Hang(right, Heap);
        right.Add(new Sprite("shop-tag", 2.7f, 1.73f) { Y = -4.2f });
        right.Add(new Label(price, 0.72f) { Y = -4.06f, TextColour = Palette.Ember, Font = Font.Numbers });
        right.Add(new Label(Markup.StripTags(Texts.RedFragments).Trim()) { Y = -4.68f, TextColour = Palette.Ink }).ShrinkToFit(0.42f, 2.3f);
        Add(beam);
        Lean(0);
    }

    public Sprite Heap { get; } = new("shop-fragments", 2.4f, 1.8f) { Y = -2.05f };

    /// <summary>Goods lie between the strings and the bowl.</summary>
    void Hang(Node pan, Node goods)
    {
        Add(pan);
        pan.Add(new Sprite("shop-strings", 3.1f, 3.83f) { Y = -1.85f });
        pan.Add(goods);
        pan.Add(new Sprite("shop-bowl", 3.1f, 3.83f) { Y = -1.85f });
    }

    public bool Lit { set => lantern.Picture = value ? "shop-lantern" : "shop-lantern-out"; }

    /// <summary>At once, to so many degrees; then the fragments hang higher.</summary>
    public void Lean(float degrees)
    {
        beam.Rotation = degrees;
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        left.Position = new(-Arm * cos, -Arm * sin - 0.1f, 0);
        right.Position = new(Arm * cos, Arm * sin - 0.1f, 0);
        left.Rotation = right.Rotation = -0.06f * speed;
    }

    public Steps SwingTo(float degrees)
    {
        do
        {
            speed = 0.965f * speed + 0.9f * (degrees - beam.Rotation);
            Lean(beam.Rotation + speed * (float)World.StepTime);
            yield return Step;
        } while (MathF.Abs(speed) + MathF.Abs(degrees - beam.Rotation) > 0.1f);
        speed = 0;
        Lean(degrees);
    }
}

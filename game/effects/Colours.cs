namespace VellowMere;

/// <summary>This part changes opacity and colour. A colour change ends when the red channel reaches its end; the others then jump to theirs.</summary>
public static partial class VisualEffect
{
    /// <summary>Fades a sprite or label with ease-out. Its children keep their opacity.</summary>
    public static Steps ChangeAlphaElastic(Drawable drawable, float start, float end, float rate) =>
        EaseOut(drawable, start, end, rate, alpha => drawable.Alpha = alpha);

    /// <summary>Fades a node with all its descendants. `start` and `end` are factors of their present opacity.</summary>
    public static Steps ChangeSubtreeAlpha(Node node, float start, float end, float rate)
    {
        var parts = node.FindAll<Drawable>().Select(part => (Part: part, Own: part.Alpha)).ToArray();
        return EaseOut(node, start, end, rate, alpha =>
        {
            foreach (var (part, own) in parts) part.Alpha = alpha * own;
        });
    }

    public static Steps FadeOutAndDestroy(Node node, float rate)
    {
        yield return node.Start(ChangeSubtreeAlpha(node, 1, 0, rate));
        node.Destroy();
    }

    /// <summary>Fades each drawable from its present opacity to `end`, with ease-out.</summary>
    public static Steps ChangeAlphaListElastic(IEnumerable<Drawable> drawables, float end, float rate)
    {
        var left = drawables.ToList();
        while (left.Count > 0)
        {
            for (var i = left.Count - 1; i >= 0; i--)
            {
                left[i].Alpha = Approach(left[i].Alpha, end, rate);
                if (IsFar(left[i].Alpha, end) && left[i].IsAlive) continue;
                left[i].Alpha = end;
                left.RemoveAt(i);
            }
            yield return Step;
        }
    }

    public static Steps ChangeColor(Sprite sprite, Colour start, Colour end, float speed) => ChangeColorLinearly(sprite, start, end, speed);
    /// <summary>Changes the tint with ease-out.</summary>
    public static Steps ChangeColorElastic(Sprite sprite, Colour start, Colour end, float rate) => EaseColor(sprite, start, end, rate, 0.01f);

    public static Steps ChangeTextColor(Label label, Colour start, Colour end, float speed) => ChangeColorLinearly(label, start, end, speed);
    /// <summary>Changes the text colour with ease-out.</summary>
    public static Steps ChangeTextColorElastic(Label label, Colour start, Colour end, float rate) => EaseColor(label, start, end, rate, 0.1f);

    static Colour GetColor(Drawable drawable) => drawable is Label words ? words.TextColour : drawable.Tint;
    static void SetColor(Drawable drawable, Colour colour)
    {
        if (drawable is Label words) words.TextColour = colour;
        else drawable.Tint = colour;
    }

    static Steps EaseColor(Drawable drawable, Colour start, Colour end, float rate, float tolerance)
    {
        SetColor(drawable, start);
        do
        {
            SetColor(drawable, Approach(GetColor(drawable), end, rate));
            yield return Step;
        } while (drawable.IsAlive && IsFar(GetColor(drawable).R, end.R, tolerance));
        SetColor(drawable, end);
    }

    static Steps ChangeColorLinearly(Drawable drawable, Colour start, Colour end, float speed)
    {
        var direction = end.R > start.R ? 1 : -1;
        var by = direction * speed * StepTime;
        SetColor(drawable, start);
        do
        {
            var c = GetColor(drawable);
            SetColor(drawable, new(c.R + by, c.G + by, c.B + by, c.A + by));
            yield return Step;
        } while (drawable.IsAlive && direction * (end.R - GetColor(drawable).R) > 0.01f);
        SetColor(drawable, end);
    }

    /// <summary>Turns a sprite white, then lets the white fade.</summary>
    public static Steps Flash(Sprite sprite, float rate)
    {
        for (var amount = 1f; sprite.IsAlive && amount > 0.01f; amount = Approach(amount, 0, rate))
        {
            sprite.Flash = amount;
            yield return Step;
        }
        sprite.Flash = 0;
    }

    /// <summary>Lets sprites flash together until stopped. Then call <see cref="SetFlashList"/> with 0.</summary>
    public static Steps FlashList(IEnumerable<Sprite> list, float maxAmount, float rate)
    {
        var sprites = list.ToArray();
        while (true)
        {
            SetFlashList(sprites, maxAmount);
            yield return Seconds(0.3);
            for (var amount = Approach(maxAmount, 0, rate); Approach(amount, 0, rate) >= 0.01f; amount = Approach(amount, 0, rate))
            {
                SetFlashList(sprites, amount);
                yield return Step;
            }
            SetFlashList(sprites, 0);
            yield return Step;
        }
    }

    /// <summary>Sets <see cref="Sprite.Flash"/> of several sprites: 0 is their normal look, 1 white.</summary>
    public static void SetFlashList(IReadOnlyList<Sprite> sprites, float amount)
    {
        for (var i = 0; i < sprites.Count; i++) sprites[i].Flash = amount;
    }
}

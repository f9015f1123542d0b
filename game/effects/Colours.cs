namespace VellowMere;

/// <summary>Fades, colours and flashes. Each object has its own tint and flash; they combine, and touch no other object.</summary>
public static partial class VisualEffect
{
    /// <summary>For pictures and for words.</summary>
    public static Steps ChangeAlphaElastic(Drawable what, float start, float end, float rate) =>
        ByShare(what, start, end, rate, alpha => what.Alpha = alpha);

    /// <summary>With all that stands below it. 1 is as each part is by itself, so what was unseen stays so.</summary>
    public static Steps ChangeAlphaOfWhole(Node what, float start, float end, float rate)
    {
        var parts = what.FindAll<Drawable>().Select(part => (Part: part, Own: part.Alpha)).ToArray();
        return ByShare(what, start, end, rate, alpha =>
        {
            foreach (var (part, own) in parts) part.Alpha = alpha * own;
        });
    }

    /// <summary>To nothing, with all that stands below it, and gone.</summary>
    public static Steps FadeAway(Node what, float rate)
    {
        yield return what.Start(ChangeAlphaOfWhole(what, 1, 0, rate));
        what.Destroy();
    }

    /// <summary>Each from the alpha it has; over when the last one has arrived.</summary>
    public static Steps ChangeAlphaListElastic(IEnumerable<Drawable> list, float end, float rate)
    {
        var left = list.ToList();
        while (left.Count > 0)
        {
            for (var i = left.Count - 1; i >= 0; i--)
            {
                left[i].Alpha = Toward(left[i].Alpha, end, rate);
                if (Far(left[i].Alpha, end) && left[i].IsAlive) continue;
                left[i].Alpha = end;
                left.RemoveAt(i);
            }
            yield return Step;
        }
    }

    /// <summary>A picture's tint. Red alone decides when a change of colour is over; what the others lack, they jump.</summary>
    public static Steps ChangeColor(Sprite what, Colour start, Colour end, float speed) => ColorBySpeed(what, start, end, speed);
    public static Steps ChangeColorElastic(Sprite what, Colour start, Colour end, float rate) => ColorByShare(what, start, end, rate, 0.01f);

    /// <summary>The ink of words; their alpha stays free for fades.</summary>
    public static Steps ChangeTextColor(Label what, Colour start, Colour end, float speed) => ColorBySpeed(what, start, end, speed);
    public static Steps ChangeTextColorElastic(Label what, Colour start, Colour end, float rate) => ColorByShare(what, start, end, rate, 0.1f);

    static Colour ColorOf(Drawable what) => what is Label words ? words.TextColour : what.Tint;
    static void SetColor(Drawable what, Colour to)
    {
        if (what is Label words) words.TextColour = to;
        else what.Tint = to;
    }

    static Steps ColorByShare(Drawable what, Colour start, Colour end, float rate, float near)
    {
        SetColor(what, start);
        do
        {
            SetColor(what, Toward(ColorOf(what), end, rate));
            yield return Step;
        } while (what.IsAlive && Far(ColorOf(what).R, end.R, near));
        SetColor(what, end);
    }

    /// <summary>All four channels move by the same amount, in the direction of red.</summary>
    static Steps ColorBySpeed(Drawable what, Colour start, Colour end, float speed)
    {
        var direction = end.R > start.R ? 1 : -1;
        var by = direction * speed * StepTime;
        SetColor(what, start);
        do
        {
            var c = ColorOf(what);
            SetColor(what, new(c.R + by, c.G + by, c.B + by, c.A + by));
            yield return Step;
        } while (what.IsAlive && direction * (end.R - ColorOf(what).R) > 0.01f);
        SetColor(what, end);
    }

    /// <summary>One flash to white that dies away.</summary>
    public static Steps Flash(Sprite what, float rate)
    {
        for (var amount = 1f; what.IsAlive && amount > 0.01f; amount = Toward(amount, 0, rate))
        {
            what.Flash = amount;
            yield return Step;
        }
        what.Flash = 0;
    }

    /// <summary>All pulse together until it is stopped; then SetFlashList(list, 0) gives them back their look.</summary>
    public static Steps FlashList(IEnumerable<Sprite> list, float peak, float rate)
    {
        var sprites = list.ToArray();
        while (true)
        {
            SetFlashList(sprites, peak);
            yield return Seconds(0.3);
            for (var amount = Toward(peak, 0, rate); Toward(amount, 0, rate) >= 0.01f; amount = Toward(amount, 0, rate))
            {
                SetFlashList(sprites, amount);
                yield return Step;
            }
            SetFlashList(sprites, 0);
            yield return Step;
        }
    }

    public static void SetFlashList(IReadOnlyList<Sprite> list, float amount)
    {
        for (var i = 0; i < list.Count; i++) list[i].Flash = amount;
    }
}

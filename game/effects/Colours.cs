namespace VellowMere;

/// Fades, colours and flashes. Each object has its own tint and flash; they combine, and touch no other object.
public static partial class Effects
{
    /// For pictures and for words. It keeps its own count, so of two fades on one object the one started last is seen.
    public static Steps ChangeAlphaElastic(Drawable what, float start, float end, float rate)
    {
        var alpha = start;
        do
        {
            what.Alpha = alpha = Toward(alpha, end, rate);
            yield return Step;
        } while (what.Alive && Far(alpha, end));
        what.Alpha = end;
    }

    /// Each from the alpha it has; over when the last one has arrived.
    public static Steps ChangeAlphaListElastic(IEnumerable<Drawable> list, float end, float rate)
    {
        var left = list.ToList();
        while (left.Count > 0)
        {
            for (var i = left.Count - 1; i >= 0; i--)
            {
                left[i].Alpha = Toward(left[i].Alpha, end, rate);
                if (Far(left[i].Alpha, end) && left[i].Alive) continue;
                left[i].Alpha = end;
                left.RemoveAt(i);
            }
            yield return Step;
        }
    }

    /// A picture's tint. Red alone decides when a change of colour is over; what the others lack, they jump.
    public static Steps ChangeColor(Sprite what, Colour start, Colour end, float speed)
    {
        what.Tint = start;
        do
        {
            what.Tint = Shifted(what.Tint, start, end, speed);
            yield return Step;
        } while (what.Alive && !Reached(what.Tint, start, end));
        what.Tint = end;
    }

    public static Steps ChangeColorElastic(Sprite what, Colour start, Colour end, float rate)
    {
        what.Tint = start;
        do
        {
            what.Tint = Toward(what.Tint, end, rate);
            yield return Step;
        } while (what.Alive && Far(what.Tint.R, end.R));
        what.Tint = end;
    }

    /// The ink of words; their alpha stays free for fades.
    public static Steps ChangeTextColor(Label what, Colour start, Colour end, float speed)
    {
        what.Ink = start;
        do
        {
            what.Ink = Shifted(what.Ink, start, end, speed);
            yield return Step;
        } while (what.Alive && !Reached(what.Ink, start, end));
        what.Ink = end;
    }

    public static Steps ChangeTextColorElastic(Label what, Colour start, Colour end, float rate)
    {
        what.Ink = start;
        do
        {
            what.Ink = Toward(what.Ink, end, rate);
            yield return Step;
        } while (what.Alive && Far(what.Ink.R, end.R, 0.1f));
        what.Ink = end;
    }

    static float Direction(Colour start, Colour end) => end.R > start.R ? 1 : -1;

    static Colour Shifted(Colour now, Colour start, Colour end, float speed)
    {
        var by = Direction(start, end) * speed * StepTime;
        return new(now.R + by, now.G + by, now.B + by, now.A + by);
    }

    static bool Reached(Colour now, Colour start, Colour end) => Direction(start, end) * (end.R - now.R) <= 0.01f;

    /// One flash to white that dies away.
    public static Steps Flash(Sprite what, float rate)
    {
        for (var amount = 1f; what.Alive && amount > 0.01f; amount = Toward(amount, 0, rate))
        {
            what.Flash = amount;
            yield return Step;
        }
        what.Flash = 0;
    }

    /// All pulse together until it is stopped; then SetFlashList(list, 0) gives them back their look.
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

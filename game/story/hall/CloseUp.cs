namespace VellowMere;

/// The hall comes nearer round one of its portraits, and all others sink into the dark. The portrait and its plate stand before it then.
public class CloseUp(Node hall, PortraitFigure portrait, HallPlate plate) : Node
{
    const float Nearer = 1.46f, VeilAlpha = 0.76f, SpotAlpha = 0.6f;
    /// What hangs in the hall has smaller orders.
    const int BeforeHall = 30;

    readonly Cover veil = new(0) { Order = BeforeHall };
    readonly Sprite spot = new("hall-spot", 9.6f, 12) { Alpha = 0, Order = BeforeHall };

    /// There is always room for a letter to its right.
    public Routine Come()
    {
        hall.Add(veil);
        hall.Add(spot);
        (portrait.Order, plate.Order, plate.Chosen) = (BeforeHall + 1, BeforeHall + 2, true);
        var at = portrait.WorldPlace - hall.WorldPlace;
        spot.Place = at with { Y = at.Y - 1.45f };
        return Start(Glide(0, 1, new Vector3(at.X * 0.47f - 1.5f, 0.2f, 0) - Nearer * new Vector3(at.X, at.Y - 1.55f, 0)));
    }

    public Routine Go() => Start(GoBack());

    Steps GoBack()
    {
        yield return Start(Glide(1, 0, hall.Place));
        (portrait.Order, plate.Order, plate.Chosen) = (0, 0, false);
        veil.Destroy();
        spot.Destroy();
    }

    /// From 0, the whole hall, to 1, with the hall at this place.
    Steps Glide(float from, float to, Vector3 near)
    {
        const float seconds = 0.5f;
        for (var time = 0f; time < seconds;)
        {
            time = MathF.Min(seconds, time + (float)World.StepTime);
            var part = time / seconds;
            part = float.Lerp(from, to, part * part * (3 - 2 * part));
            (hall.Place, hall.Size) = (near * part, 1 + (Nearer - 1) * part);
            (veil.Alpha, spot.Alpha) = (VeilAlpha * part, SpotAlpha * part);
            yield return Step;
        }
    }
}

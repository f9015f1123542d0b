namespace VellowMere;

/// <summary>The hall comes nearer round one of its portraits, and all others sink into the dark. The portrait and its plate stand before it then.</summary>
public class CloseUp(Node hall, PortraitFigure portrait, HallPlate plate) : Node
{
    const float Nearer = 1.46f, VeilAlpha = 0.76f, SpotAlpha = 0.6f;
    /// <summary>What hangs in the hall has smaller orders.</summary>
    const int BeforeHall = 30;

    readonly Cover veil = new(0) { DrawOrder = BeforeHall };
    readonly Sprite spot = new("hall-spot", 9.6f, 12) { Alpha = 0, DrawOrder = BeforeHall };
    /// <summary>Of the hall, when it is near.</summary>
    Vector3 near;

    /// <summary>There is always room for a letter to its right.</summary>
    public Coroutine Come()
    {
        hall.Add(veil);
        hall.Add(spot);
        (portrait.DrawOrder, plate.DrawOrder, plate.Chosen) = (BeforeHall + 1, BeforeHall + 2, true);
        var at = portrait.WorldPosition - hall.WorldPosition;
        spot.Position = at with { Y = at.Y - 1.45f };
        near = new Vector3(at.X * 0.47f - 1.5f, 0.2f, 0) - Nearer * new Vector3(at.X, at.Y - 1.55f, 0);
        return Start(VisualEffect.Glide(this, 0, 1, 0.5, Show));
    }

    public Coroutine Go() => Start(GoBack());

    Steps GoBack()
    {
        yield return Start(VisualEffect.Glide(this, 1, 0, 0.5, Show));
        (portrait.DrawOrder, plate.DrawOrder, plate.Chosen) = (0, 0, false);
        veil.Destroy();
        spot.Destroy();
    }

    /// <summary>From 0, the whole hall, to 1.</summary>
    void Show(float part)
    {
        (hall.Position, hall.UniformScale) = (near * part, 1 + (Nearer - 1) * part);
        (veil.Alpha, spot.Alpha) = (VeilAlpha * part, SpotAlpha * part);
    }
}

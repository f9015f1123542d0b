/*
 * The picture below already shows the stars lit; OnCreated covers each with an unlit sprite, and
 * LightUp destroys these from left to right.
 */
namespace VellowMere;

/// <summary>Five stars that light up one after the other, when the game asks for a rating.</summary>
public class RatingStars : Node
{
    const float UnitsPerPixel = 12.1f / 560;

    protected override void OnCreated()
    {
        Add(new Sprite("letter-stars", 560 * UnitsPerPixel, 160 * UnitsPerPixel));
        const float size = 108 * UnitsPerPixel;
        (int X, int Y, int Turn)[] places = [(-220, 18, 13), (-112, -12, 6), (0, -23, 0), (112, -12, -6), (220, 18, -13)];
        // ToList makes Select run now. Otherwise each cover would be added only when LightUp
        // reached it, and destroyed at once.
        var dark = places.Select(at => Add(new Sprite("letter-star-off", size, size)
        {
            Position = new(at.X * UnitsPerPixel, at.Y * UnitsPerPixel),
            Rotation = at.Turn,
        })).ToList();
        Start(LightUp(dark));
    }

    Steps LightUp(List<Sprite> unlitStars)
    {
        yield return Seconds(0.6);
        foreach (var star in unlitStars)
        {
            star.Destroy();
            yield return Seconds(0.1);
        }
    }
}

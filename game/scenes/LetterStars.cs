namespace VellowMere;

/// <summary>Five stars on a string, over a letter's rim. They light up one after the other.</summary>
public class LetterStars : Node
{
    const float Dot = 12.1f / 560;

    protected override void OnCreated()
    {
        Add(new Sprite("letter-stars", 560 * Dot, 160 * Dot));
        var dark = new (int X, int Y, int Turn)[] { (-220, 18, 13), (-112, -12, 6), (0, -23, 0), (112, -12, -6), (220, 18, -13) }
            .Select(at => Add(new Sprite("letter-star-off", 108 * Dot, 108 * Dot) { Position = new(at.X * Dot, at.Y * Dot, 0), Rotation = at.Turn })).ToList();
        Start(LightUp(dark));
    }

    Steps LightUp(List<Sprite> dark)
    {
        yield return Seconds(0.6);
        foreach (var star in dark)
        {
            star.Destroy();
            yield return Seconds(0.1);
        }
    }
}

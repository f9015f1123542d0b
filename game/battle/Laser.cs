namespace VellowMere;

/// <summary>The beam that shoots through a big gray stone as it bursts.</summary>
public class Laser(string picture, float width, float height) : Sprite(picture, width, height)
{
    public void LaserOn(Vector2 at) => throw new NotImplementedException();
}

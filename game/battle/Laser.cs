namespace VellowMere;

/// <summary>A beam of light through a bursting gray block. Shows that the hero's damage is upgraded.</summary>
public class Laser() : Sprite("laser", 1, 45)
{
    Coroutine? beamRoutine;

    public void LaserOn(Vector2 position)
    {
        WorldPosition = position;
        Rotation = World.Random.NextSingle() * 100 - 50;
        Restart(ref beamRoutine, ShrinkBeam());
    }

    Steps ShrinkBeam()
    {
        IsHidden = false;
        for (var width = 0.94f; width > 0; width -= 0.06f)
        {
            Scale = new(width, 1);
            yield return Step;
        }
        IsHidden = true;
    }
}

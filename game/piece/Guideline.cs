/*
 * Pulses a sprite's opacity between start and stop, and leaves it invisible the rest of the time.
 */
namespace VellowMere;

/// The glowing column below the falling piece.
public class Guideline(float width, float height) : Sprite("", width, height)
{
    Routine? glow;

    protected override void Created() => Alpha = 0;

    public void StartGlowing() => Restart(ref glow, Glow());

    public void StopGlowing()
    {
        // Without the stop, Glow would raise Alpha again after it is set to 0.
        glow?.Stop();
        Alpha = 0;
    }

    Steps Glow()
    {
        while (true)
        {
            // Takes 19 steps, from 0.475 to 0.025.
            for (Alpha = 0.475f; Alpha > 0.01f; Alpha -= 0.025f) yield return Step;
            Alpha = 0.5f;
            yield return Seconds(1);
        }
    }
}

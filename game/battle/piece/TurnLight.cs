/*
 * Shows the turn by the node's place and its scale: TurnOnLight sets both at once, TurnOffLight
 * narrows the light to nothing. The three beams sway in endless coroutines started at creation,
 * which go on while the scale is 0.
 */
namespace VellowMere;

/// <summary>A light beside the board, on the side of whoever has the turn.</summary>
public class TurnLight : Node
{
    const float PlayerX = -3, PortraitX = 19;

    readonly Sprite
        mainBeam = CreateBeam("turn-beam", 6.25f, 0),
        ray = CreateBeam("turn-ray-1", 3.1f, -0.5f),
        thinRay = CreateBeam("turn-ray-2", 1.9f, 0.9f);
    Coroutine? shrinkRoutine;

    public TurnLight() => AddAll(mainBeam, ray, thinRay);

    static Sprite CreateBeam(string picture, float width, float x) => new(picture, width, 15) { Position = new(x, 7), IsAdditive = true };

    protected override void OnCreated()
    {
        UniformScale = 0;
        Start(Sway(mainBeam, 1, 0.02f, 0.04f));
        Start(Sway(ray, 0.5f, 0.08f, 0.1f));
        Start(Sway(thinRay, 0.7f, 0.05f, 0.07f));
    }

    public void TurnOnLight(bool playerSide)
    {
        // A shrink still running would go on narrowing the light that is switched on here.
        shrinkRoutine?.Stop();
        UniformScale = 1;
        Position = new(playerSide ? PlayerX : PortraitX, 0);
    }

    public void TurnOffLight() => Restart(ref shrinkRoutine, VisualEffect.ChangeXScale(this, Scale.X, 0, 0.5f));

    Steps Sway(Sprite beam, float swing, float rateOut, float rateBack)
    {
        for (var isOut = true; ; isOut = !isOut)
        {
            // Rays also aim relative to the main beam, so they swing round it. The main beam
            // itself goes from 0 to 1 and back to 0.
            var to = mainBeam.Position + new Vector2(isOut ? swing : -swing, 0);
            do
            {
                beam.Position += (to - beam.Position) * (isOut ? rateOut : rateBack);
                yield return Step;
            } while (Vector2.Distance(beam.Position, to) > 0.1f);
            // Easing by a share of the rest never quite arrives, so the last 0.1 is a jump.
            // Without it the main beam's next target would be off and its path would drift.
            beam.Position = to;
        }
    }
}

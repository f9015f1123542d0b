namespace VellowMere;

/// <summary>The hero's fist, which comes up from below, breaks a portrait's canvas and goes back.</summary>
class Fist(PortraitFigure portrait) : Node
{
    readonly int side = portrait.PortraitId == PortraitId.Chris ? 1 : -1;  // from the middle of the hall, unless the portrait hangs there

    /// <summary>Punches the portrait. The coroutine ends at the hit, before the fist goes back.</summary>
    public Coroutine Punch() => Start(PunchSteps());

    Steps PunchSteps()
    {
        WorldPosition = portrait.WorldPosition;
        var (from, to) = (new Vector2(7.2f * side, -18), new Vector2(3.35f * side, -6.85f));
        var fist = Add(new Sprite("man-fist", 4.3f, 11.2f) { Rotation = 19 * side, DrawOrder = 1 });
        for (var part = 0.25f; part <= 1; part += 0.25f)
        {
            fist.Position = Vector2.Lerp(from, to, part);
            yield return Step;
        }
        Start(BreakCanvas(fist, from));
    }

    Steps BreakCanvas(Sprite fist, Vector2 startPosition)
    {
        var flash = Add(CreateImpact("blow-flash"));
        var hole = Add(CreateImpact("blow-hole"));
        yield return Seconds(0.06);
        flash.Destroy();
        yield return Seconds(0.3);
        Start(VisualEffect.FadeOutAndDestroy(hole, 0.15f));
        Start(VisualEffect.StraightMoveElasticLocal(fist, startPosition, 0.2f));
    }

    Sprite CreateImpact(string picture) => new(picture, 7, 7) { Position = new(1.2f * side, -1.1f), Rotation = 10 * side };
}

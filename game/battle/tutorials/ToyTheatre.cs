/*
 * Frames a lesson with scenery that slides in and out, and shows the text and lamp of the current
 * page. The constructor builds all parts and puts them in the closed state; Open and Close then
 * animate SetOpenness, sharing openRoutine, and Open also sways the sign. ShowText and HideText
 * fade only the label, so pages can change while the theatre stays open.
 */
namespace VellowMere;

/// <summary>The toy theatre round a lesson: curtains, a sign with the text, and a light for each page.</summary>
public class ToyTheatre : Node
{
    const float LightSpacing = 1.75f, SignTop = 8, FontSize = 0.76f, TextWidth = 17.2f, TextHeight = 2.1f;

    readonly Sprite leftCurtain = new("stage-curtain", 5.2f, 13.975f);
    readonly Sprite rightCurtain = new("stage-curtain", 5.2f, 13.975f) { Scale = new(-1, 1) };
    readonly Node front = new() { DrawOrder = 1, Children = { new Sprite("stage-front", 29.5f, 16.625f) } };
    readonly Node ropes = new() { DrawOrder = 3 };
    readonly Label instructionText = new() { Position = new(0, -0.14f), TextColour = Palette.Ink, LineHeight = 1.12f, DrawOrder = 1 };
    readonly Sprite[] lights;
    Coroutine? openRoutine;

    public ToyTheatre(int pageCount)
    {
        // Centres the row of lamps. Four pages give x = -2.625, -0.875, 0.875 and 2.625; the float
        // divisor keeps the half that an integer division would drop.
        lights = [.. Enumerable.Range(0, pageCount).Select(i => new Sprite("stage-light-out", 1.35f, 2.025f)
        {
            Position = new((i - (pageCount - 1) / 2f) * LightSpacing, -6.55f),
            DrawOrder = 1,
        })];
        foreach (var light in lights) front.Add(light);
        front.Add(new Sprite("cap-enter", 1, 0.84f) { Position = new(12.2f, -7.15f), DrawOrder = 1 });
        // The ropes node sits at SignTop when open, so this offset of -2.25 puts the sign at 5.75
        // and lets it swing about a point above it.
        ropes.Add(new Sprite("stage-sign", 19, 4) { Y = 5.75f - SignTop, Children = { instructionText } });
        AddAll(leftCurtain, rightCurtain, front, ropes);
        SetOpenness(0);
    }

    public void Open()
    {
        Restart(ref openRoutine, VisualEffect.EaseInOut(this, 0, 1, 0.74, SetOpenness));
        Start(SwaySign());
    }

    public void Close() => Restart(ref openRoutine, VisualEffect.EaseInOut(this, 1, 0, 0.57, SetOpenness));

    /// <summary>0 puts frame, curtains and sign outside the view, 1 in their places.</summary>
    void SetOpenness(float openness)
    {
        // At openness 0 the front is enlarged to 1.45, the curtains stand at -17.5 and 17.5, and
        // the ropes at 13.
        var away = 1 - openness;
        front.UniformScale = 1 + 0.45f * away;
        (leftCurtain.Position, rightCurtain.Position) = (new(-10.9f - 6.6f * away, 0.4f), new(10.9f + 6.6f * away, 0.4f));
        ropes.Y = SignTop + 5 * away;
    }

    Steps SwaySign()
    {
        for (var time = 0f; time < 3; time += (float)World.StepTime)
        {
            // A damped swing: by 3 seconds its amplitude is about 0.006 degrees, so the final
            // reset to 0 makes no visible jump.
            ropes.Rotation = 2.5f * MathF.Exp(-2 * time) * MathF.Sin(6 * time);
            yield return Step;
        }
        ropes.Rotation = 0;
    }

    /// <summary>Fades in the text of a page and lights the lamp for that page.</summary>
    public Coroutine ShowText(string text, int pageIndex)
    {
        for (var i = 0; i < lights.Length; i++) lights[i].Picture = i == pageIndex ? "stage-light" : "stage-light-out";
        instructionText.Text = text;
        // Has to follow the new text, since the fitting size depends on it.
        instructionText.ShrinkToFit(FontSize, TextWidth, TextHeight);
        return Start(VisualEffect.ChangeAlphaElastic(instructionText, 0, 1, 0.1f));
    }

    public Coroutine HideText() => Start(VisualEffect.ChangeAlphaElastic(instructionText, 1, 0, TutorialOverlay.ExitRate));
}

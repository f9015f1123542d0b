namespace VellowMere;

/// <summary>A thought of the hero in large letters on black, between three beams of light: the gazes of the portraits.</summary>
class ThoughtCaption : Node
{
    readonly Label captionText = new() { TextColour = Palette.Parchment, LineHeight = 1.1f };
    readonly Node beams = new();
    Coroutine? growRoutine;

    readonly (Sprite Beam, Vector2 FinalPosition, Vector2 StartOffset)[] beamPaths =
    [
        (new("look-lady", 26, 0.69f) { Rotation = 7 }, new(-1, 3.1f), new(-27, 0)),
        (new("look-knight", 26, 0.69f) { Rotation = 172 }, new(1, 3), new(27, 0)),
        (new("look-old", 26, 0.69f) { Rotation = 1.5f }, new(0, -2.9f), new(-27, 0)),
    ];

    public ThoughtCaption()
    {
        IsHidden = true;
        Add(new ScreenCover());
        Add(beams);
        foreach (var (beam, _, _) in beamPaths) beams.Add(beam);
        Add(captionText);
    }

    public void ShowCaption(string text)
    {
        captionText.Text = text;
        captionText.ShrinkToFit(2.1f, 22, 4.2f);
        IsHidden = beams.IsHidden = false;
        Start(AnimateBeams());
    }

    /// <summary>Hides text and beams, but keeps the black background.</summary>
    public void HideContent()
    {
        captionText.Text = "";
        beams.IsHidden = true;
    }

    /// <summary>Shows a text after `delay` seconds, for `hold` seconds. If calls overlap, the first to end hides the text of all.</summary>
    public Steps Flash(string text, double delay, double hold)
    {
        yield return Seconds(delay);
        ShowCaption(text);
        yield return Seconds(hold);
        IsHidden = true;
    }

    /// <summary>Starts to enlarge the text slowly, from its normal size.</summary>
    public void GrowText()
    {
        captionText.UniformScale = 1;
        Restart(ref growRoutine, VisualEffect.ChangeScale(captionText, 2, 0.02f));
    }

    public void ShakeBeams() => Start(VisualEffect.Shake(beams, Vector2.Zero, 0.3f, 0.25f));

    Steps AnimateBeams()
    {
        const int steps = 5;
        for (var i = 1; i <= steps; i++)
        {
            foreach (var (beam, finalPosition, startOffset) in beamPaths)
                beam.Position = finalPosition + startOffset * (1 - (float)i / steps);
            yield return Step;
        }
    }
}

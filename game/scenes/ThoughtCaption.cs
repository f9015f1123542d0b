namespace VellowMere;

/// <summary>A thought of the hero in large letters on black, between three beams: the gazes of the portraits.</summary>
class ThoughtCaption : Node
{
    readonly Label captionText = new() { TextColour = Palette.Parchment, LineHeight = 1.1f };
    readonly Node beams = new();
    Coroutine? growRoutine;

    /// <summary>The beams, their final positions, and the offsets from which they fly in.</summary>
    readonly (Sprite Look, Vector3 Home, Vector3 From)[] beamPaths =
    [
        (new("look-lady", 26, 0.69f) { Rotation = 7 }, new(-1, 3.1f, 0), new(-27, 0, 0)),
        (new("look-knight", 26, 0.69f) { Rotation = 172 }, new(1, 3, 0), new(27, 0, 0)),
        (new("look-old", 26, 0.69f) { Rotation = 1.5f }, new(0, -2.9f, 0), new(-27, 0, 0)),
    ];

    public ThoughtCaption()
    {
        IsHidden = true;
        Add(new ScreenCover());
        Add(beams);
        foreach (var (look, _, _) in beamPaths) beams.Add(look);
        Add(captionText);
    }

    public void ShowCaption(string text)
    {
        captionText.Text = text;
        captionText.ShrinkToFit(2.1f, 22, 4.2f);
        IsHidden = beams.IsHidden = false;
        Start(AnimateBeams());
    }

    /// <summary>Hides the text and the beams of light, but keeps the black background.</summary>
    public void HideContent()
    {
        captionText.Text = "";
        beams.IsHidden = true;
    }

    /// <summary>Shows a text after a delay, for some seconds. If several calls overlap, the first to end also hides the others' text.</summary>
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

    public void ShakeBeams() => Start(VisualEffect.Shake(beams, Vector3.Zero, 0.3f, 0.25f));

    Steps AnimateBeams()
    {
        const int steps = 5;
        for (var i = 1; i <= steps; i++)
        {
            foreach (var (look, home, from) in beamPaths) look.Position = home + from * (1 - (float)i / steps);
            yield return Step;
        }
    }
}

namespace VellowMere;

/// <summary>What the man cannot stop thinking, in big letters on black. Three looks close round it.</summary>
class Caption : Node
{
    readonly Label captionText = new() { TextColour = Palette.Parchment, LineHeight = 1.1f };
    readonly Node looks = new();
    Coroutine? growing;

    /// <summary>Where each look comes to rest, and from where it shoots in.</summary>
    readonly (Sprite Look, Vector3 Home, Vector3 From)[] ways =
    [
        (new("look-lady", 26, 0.69f) { Rotation = 7 }, new(-1, 3.1f, 0), new(-27, 0, 0)),
        (new("look-knight", 26, 0.69f) { Rotation = 172 }, new(1, 3, 0), new(27, 0, 0)),
        (new("look-old", 26, 0.69f) { Rotation = 1.5f }, new(0, -2.9f, 0), new(-27, 0, 0)),
    ];

    public Caption()
    {
        IsHidden = true;
        Add(new Cover());
        Add(looks);
        foreach (var (look, _, _) in ways) looks.Add(look);
        Add(captionText);
    }

    public void ShowCaption(string text)
    {
        captionText.Text = text;
        captionText.ShrinkToFit(2.1f, 22, 4.2f);
        IsHidden = looks.IsHidden = false;
        Start(ShootIn());
    }

    /// <summary>The words and the looks go, the black stays.</summary>
    public void Empty()
    {
        captionText.Text = "";
        looks.IsHidden = true;
    }

    /// <summary>After a delay, for a while. Several may be started together: whichever hides it, hides it.</summary>
    public Steps Flash(string text, double delay, double hold)
    {
        yield return Seconds(delay);
        ShowCaption(text);
        yield return Seconds(hold);
        IsHidden = true;
    }

    /// <summary>It comes nearer, slowly; each time from the start.</summary>
    public void Grow()
    {
        captionText.UniformScale = 1;
        Restart(ref growing, VisualEffect.ChangeScale(captionText, 2, 0.02f));
    }

    /// <summary>With each heartbeat.</summary>
    public void Tremble() => Start(VisualEffect.Shake(looks, Vector3.Zero, 0.3f, 0.25f));

    Steps ShootIn()
    {
        const int steps = 5;
        for (var i = 1; i <= steps; i++)
        {
            foreach (var (look, home, from) in ways) look.Position = home + from * (1 - (float)i / steps);
            yield return Step;
        }
    }
}

namespace VellowMere;

/// <summary>He has his name again, and stands in the light. His shadow grows out of his feet, and has a frame.</summary>
class NameShadow : Node
{
    const float Ground = -1.7f, Length = 6.4f;

    readonly Sprite man = new("name-man"), shadow = new("name-shadow");
    readonly Sprite heart = new("name-drop", 0.8f, 1) { Position = new(5.94f, 1.98f, 0) };
    readonly Mask light = new(Viewport.Width, 0);

    public NameShadow()
    {
        Add(light).Add(shadow);
        Add(man);
        Add(heart);
    }

    public void Beat() => Start(VisualEffect.Bigger(heart, 1.5f, 0.1f));

    /// <summary>As the light swallows all the rest, his heart is what remains.</summary>
    public Steps Glimmer()
    {
        (IsHidden, man.Alpha, heart.Alpha) = (false, 0, 0);
        yield return Seconds(3);
        yield return Start(VisualEffect.ChangeAlphaElastic(heart, 0, 1, 0.01f));
    }

    public void Appear()
    {
        Start(VisualEffect.ChangeAlphaElastic(man, 0, 1, 0.1f));
        Start(Grow());
    }

    Steps Grow()
    {
        yield return Seconds(0.5);
        while (light.Height < Length)
        {
            light.Height += 2 * (float)World.StepTime;
            light.Y = Ground - light.Height / 2;
            shadow.Y = -light.Y;
            yield return Step;
        }
    }
}

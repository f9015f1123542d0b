namespace VellowMere;

/// <summary>A silhouette of the hero, whose shadow has a frame like a portrait. Shown when he remembers his name.</summary>
class HeroWithShadow : Node
{
    const float GroundY = -1.7f, ShadowLength = 6.4f;

    readonly Sprite hero = new("name-man"), shadow = new("name-shadow");
    readonly Sprite heart = new("name-drop", 0.8f, 1) { Position = new(5.94f, 1.98f) };
    readonly Mask shadowMask = new(Viewport.Width, 0);

    public HeroWithShadow()
    {
        Add(shadowMask).Add(shadow);
        Add(hero);
        Add(heart);
    }

    public void PlayHeartbeat() => Start(VisualEffect.Bigger(heart, 1.5f, 0.1f));

    /// <summary>Waits 3 s, then fades in only the hero's heart, a red drop.</summary>
    public Steps ShowHeart()
    {
        IsHidden = false;
        hero.Alpha = heart.Alpha = 0;
        yield return Seconds(3);
        yield return Start(VisualEffect.ChangeAlphaElastic(heart, 0, 1, 0.01f));
    }

    public void ShowHero()
    {
        Start(VisualEffect.ChangeAlphaElastic(hero, 0, 1, 0.1f));
        Start(GrowShadow());
    }

    Steps GrowShadow()
    {
        yield return Seconds(0.5);
        while (shadowMask.Height < ShadowLength)
        {
            shadowMask.Height += 2 * (float)World.StepTime;
            shadowMask.Y = GroundY - shadowMask.Height / 2;
            shadow.Y = -shadowMask.Y;
            yield return Step;
        }
    }
}

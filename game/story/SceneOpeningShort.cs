namespace VellowMere;

/// <summary>The opening when the player returns to a saved game: the manor, and a zoom into the title.</summary>
public class SceneOpeningShort : StoryScene
{
    readonly StormyNight night = new();
    readonly TitleLogo title = new() { DrawOrder = 2 };
    readonly LightBox flash = new() { IsHidden = true };

    public SceneOpeningShort()
    {
        AddAll(night, title, flash);
        night.Add(new Rain(5));
        foreach (var fog in night.FogLayers) Start(VisualEffect.DirectionalMoveLocal(fog, fog.Position with { X = -12 }, 0.03f));
    }

    public override Steps Play()
    {
        yield return Seconds(1);
        title.PlayZoomIntoDrop();
        yield return Seconds(0.7);
        night.IsHidden = true;
        yield return PlayThunder();
        title.Silhouette.IsHidden = true;
        yield return flash.PlayFlash(0.1);
        yield return Seconds(0.1);
    }
}

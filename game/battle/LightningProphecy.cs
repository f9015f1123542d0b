namespace VellowMere;

/// <summary>Lightning over the column where the portrait's next block will land.</summary>
public class LightningProphecy(string picture, float width, float height) : Sprite(picture, width, height)
{
    /// <summary>Strikes as soon as the player can move, unless a newer call takes over.</summary>
    public void StartLightningProphecy() => throw new NotImplementedException();
    public void PlayLightning() => throw new NotImplementedException();
}

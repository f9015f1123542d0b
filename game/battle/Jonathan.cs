namespace VellowMere;

/// <summary>The hero's figure beside the board.</summary>
public class Jonathan(string picture, float width, float height) : Sprite(picture, width, height)
{
    public void GetHit(float x, float y) => throw new NotImplementedException();
    public void StopHover() => throw new NotImplementedException();
    public void ResetSetting() => throw new NotImplementedException();
    public void EyeShadeOn() => throw new NotImplementedException();
    public void EyeShadeOff() => throw new NotImplementedException();
}

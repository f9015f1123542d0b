namespace VellowMere;

/// The glowing column below the falling piece.
public class Guideline() : Sprite("", 2, 12)
{
    public void StartGlowing() => throw new NotImplementedException();
    public void StopGlowing() => throw new NotImplementedException();
}

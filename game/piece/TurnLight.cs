namespace VellowMere;

/// The light beside the board that stands with whoever has the turn.
public class TurnLight : Node
{
    public void TurnOnLight(bool playerSide) => throw new NotImplementedException();
    public void TurnOffLight() => throw new NotImplementedException();
}

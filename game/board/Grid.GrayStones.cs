namespace VellowMere;

public partial class Grid
{
    /// For the whole stage: big gray blocks count down while the player is at play, and shoot at him.
    public Steps BigGrayBlockAttack() => throw new NotImplementedException();
}

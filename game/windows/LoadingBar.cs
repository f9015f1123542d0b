namespace VellowMere;

/// <summary>Animated dots, shown while the game is busy.</summary>
public class LoadingBar : Label
{
    protected override void OnCreated() => Start(AnimateDots());

    Steps AnimateDots()
    {
        for (var dots = 6; ; dots = dots > 1 ? dots - 1 : 6)
        {
            Text = new('.', dots);
            yield return Seconds(0.5);
        }
    }
}

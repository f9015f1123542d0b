namespace VellowMere;

/// <summary>The manor in the last picture of the ending. Red eyes open in its windows.</summary>
class AwakeManor : Node
{
    static readonly Vector2[] windowPositions =
    [
        new(4.66f, 0.32f), new(7.35f, 0.29f), new(6.46f, 0.29f), new(3.2f, 1.63f), new(5.1f, 1.58f), new(7.64f, 1.57f),
        new(6.32f, 1.38f), new(3.69f, 1.59f), new(6.69f, 1.38f), new(4.68f, 1.58f), new(7.83f, 2.84f),
    ];

    readonly Sprite house = new("title-manor", 32, 18) { Alpha = 0 };
    readonly LitWindow towerWindow = new() { Position = new(3.13f, 3.59f) };

    public AwakeManor() => AddAll(house, towerWindow);

    /// <summary>Fades in the manor and opens the eyes one after the other.</summary>
    public Steps OpenEyes()
    {
        Start(VisualEffect.ChangeAlphaElastic(house, 0, 0.55f, 0.05f));
        foreach (var window in windowPositions)
        {
            yield return Seconds(0.15);
            OpenEye(window, 0.84f);
        }
    }

    /// <summary>Replaces the light in the tower's window with a red eye.</summary>
    public void PutOutTowerLight()
    {
        towerWindow.Destroy();
        OpenEye(towerWindow.Position, 1.2f);
    }

    void OpenEye(Vector2 position, float scale)
    {
        var eye = Add(new Sprite("title-window-awake", 1.375f * scale, 1.875f * scale) { Position = position });
        Start(VisualEffect.ChangeYScale(eye, 0, 1, 0.12f));
    }
}

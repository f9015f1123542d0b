namespace VellowMere;

/// The manor as it waits for who comes back: one window after another opens its eye.
class AwakeManor : Sprite
{
    /// In the manor's own picture; the last one is that of the tower, and larger.
    static readonly (float X, float Y, float Size)[] windows =
    [
        (4.5f, 1.05f, 1), (6.6f, 1.05f, 1), (2.75f, 2.55f, 1), (8.05f, 2.55f, 0.9f), (5.05f, 2.55f, 1), (6.5f, 2.35f, 0.9f), (3.4f, 2.55f, 0.85f),
        (6.95f, 2.35f, 0.9f), (4.55f, 2.55f, 1), (7.7f, 1.05f, 0.9f), (8.3f, 4.1f, 0.85f), (2.75f, 4.1f, 1), (2.7f, 4.95f, 1.35f),
    ];

    public AwakeManor() : base("title-manor", 32, 18) => Alpha = 0;

    public Steps Wake()
    {
        Start(Effects.ChangeAlphaElastic(this, 0, 0.55f, 0.05f));
        foreach (var (x, y, size) in windows)
        {
            yield return Seconds(0.18);
            var window = Add(new Sprite("title-window-awake", 1.375f, 1.875f) { Place = new(x, y, 0), Size = size, Order = 1 });
            Start(Effects.ChangeAlphaElastic(window, 0, 1, 0.2f));
        }
    }
}

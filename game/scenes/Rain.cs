namespace VellowMere;

/// <summary>Endless rain in one or more panes side by side, each 6.25 units wide.</summary>
class Rain : Node
{
    const float PaneWidth = 6.25f, Height = 16, Speed = 14;

    readonly Node drops = new();

    public Rain(int paneCount = 1)
    {
        Add(drops);
        for (var i = 0; i < paneCount; i++)
            foreach (var y in (float[])[0, Height]) drops.Add(new Sprite("room-rain", PaneWidth, Height) { Position = new((i - (paneCount - 1) / 2f) * PaneWidth, y, 0) });
    }

    protected override void OnCreated() => RepeatEvery(Step, () => drops.Y = -(float)World.Time * Speed % Height);

    /// <summary>Plays rain as it sounds indoors. Scenes without music would be silent otherwise.</summary>
    public static void PlayIndoorSound() => SoundManager.PlaySound(SfxId.Rain, volume: 0.4, pitch: 0.7);
}

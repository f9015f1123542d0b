namespace VellowMere;

class Rain : Node
{
    const float TileWidth = 6.25f, Height = 16, Speed = 14;

    readonly Node drops = new();

    /// <summary>Creates endless rain, `tileCount` times 6.25 units wide.</summary>
    public Rain(int tileCount = 1)
    {
        Add(drops);
        for (var i = 0; i < tileCount; i++)
            foreach (var y in (float[])[0, Height])
                drops.Add(new Sprite("room-rain", TileWidth, Height) { Position = new((i - (tileCount - 1) / 2f) * TileWidth, y) });
    }

    protected override void OnCreated() => RepeatEvery(Step, () => drops.Y = -(float)World.Time * Speed % Height);

    /// <summary>Plays rain as it sounds indoors, for scenes that would otherwise be silent.</summary>
    public static void PlayIndoorSound() => SoundManager.PlaySound(SfxId.Rain, volume: 0.4, pitch: 0.7);
}

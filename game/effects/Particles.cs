using static VellowMere.Palette;

namespace VellowMere;

public static class Particles
{
    // ---- figures and gauges

    /// <summary>Shards when the hero or a portrait is hit.</summary>
    public static readonly EmitterSettings HitShards = new()
    {
        Picture = "particle-shard", Count = 26, Speed = (2, 8), Gravity = 9,
        Size = (0.4f, 0.1f), Spin = (-400, 400), Colour = Garnet, EndColour = Ember,
    };
    /// <summary>Drops from the end of a life bar while it changes.</summary>
    public static readonly EmitterSettings Bleeding = new()
    {
        Picture = "particle-drop", Count = 9, Speed = (0.5f, 2.5f), Gravity = 8,
        Size = (0.35f, 0.15f), Colour = Ember, IsAdditive = false,
    };
    /// <summary>Embers around an awakened portrait in a battle, until stopped.</summary>
    public static readonly EmitterSettings RageEmbers = new()
    {
        Picture = "particle-ember", EmissionDuration = 1, Count = 22, Loops = true, SpawnArea = (4.5f, 6),
        Lifetime = (0.8f, 1.8f), Speed = (0.5f, 2), SpreadAngle = 60,
        Size = (0.3f, 0.05f), Colour = Garnet,
    };
    public static readonly EmitterSettings TorchFlare = new()
    {
        Picture = "particle-ember", Count = 30, Lifetime = (0.4f, 1), Speed = (0.5f, 3.5f), Gravity = -2, SpeedRetention = 0.3f,
        Size = (0.35f, 0.05f), Colour = Fire, EndColour = Garnet,
    };

    // ---- in the hall

    /// <summary>Embers around an awakened portrait in the hall, until stopped.</summary>
    public static readonly EmitterSettings AwakenedPortraitEmbers = new()
    {
        Picture = "hour-ember", EmissionDuration = 4, Count = 7, Loops = true, SpawnArea = (6.6f, 2),
        Lifetime = (3, 4), Speed = (1.3f, 1.7f), SpreadAngle = 0,
        Size = (0.45f, 0.25f),
    };
    /// <summary>Chips of paint from a portrait that cracks.</summary>
    public static readonly EmitterSettings PaintChips = new()
    {
        Picture = "particle-shard", Count = 16, Lifetime = (0.4f, 1), Speed = (2, 7), Gravity = 9,
        Size = (0.4f, 0.15f), Spin = (-500, 500), Colour = Parchment, EndColour = Storm, IsAdditive = false,
    };
    /// <summary>Chips of paint from a portrait that explodes.</summary>
    public static readonly EmitterSettings PaintExplosion = PaintChips with
    {
        Count = 60, Lifetime = (0.6f, 1.6f), Speed = (3, 12), Colour = Garnet, EndColour = Wine,
    };
    /// <summary>Flakes of gold in three shapes, from a name plate that gets a new letter.</summary>
    public static readonly EmitterSettings[] GoldFlakes = [.. new[] { 1, 2, 3 }.Select(form => new EmitterSettings
    {
        Picture = $"gold-flake-{form}", Count = 2, SpawnArea = (2.4f, 0.6f),
        Lifetime = (1.3f, 1.8f), Speed = (3, 6), SpreadAngle = 150, Gravity = 7, SpeedRetention = 0.4f,
        Size = (0.75f, 0.5f), Spin = (-300, 300), IsAdditive = false,
    })];

    // ---- bursts and explosions

    public static readonly EmitterSettings RedJewelShards = new()
    {
        Picture = "particle-shard", Count = 34, Lifetime = (0.3f, 0.9f), Speed = (2, 9), SpeedRetention = 0.1f, Gravity = 6,
        Size = (0.5f, 0.1f), Spin = (-500, 500), Colour = Garnet, EndColour = Ember,
    };
    static readonly EmitterSettings blastRay = new()
    {
        Picture = "particle-ember", Lifetime = (0.2f, 0.5f), SpreadAngle = 8, SpeedRetention = 0.02f, Gravity = 3,
        Size = (0.26f, 0.04f), Colour = Parchment, EndColour = Garnet,
    };
    /// <summary>One ray of an exploding red jewel. `reach` and `width` are in cells of the board.</summary>
    public static EmitterSettings BlastRay(int reach, int width) => blastRay with
    {
        Count = 2 + (int)(2 * width * MathF.Sqrt(reach)), Speed = (3 + reach, 6 + 4 * reach), SpawnArea = (0.8f * width, 0.4f),
    };
    public static readonly EmitterSettings GrayStoneShards = new()
    {
        Picture = "particle-stone", Count = 22, Lifetime = (0.3f, 0.8f), Speed = (1.5f, 6), SpeedRetention = 0.2f, Gravity = 9,
        Size = (0.5f, 0.2f), Spin = (-300, 300), Colour = Stone, EndColour = Ash, IsAdditive = false,
    };
    /// <summary>Shards of a block that breaks, more from a larger one.</summary>
    public static EmitterSettings BlockShards(BlockColor color, BlockShape shape)
    {
        var look = color == BlockColor.Red ? RedJewelShards : GrayStoneShards;
        return look with
        {
            SpawnArea = (shape.Width() * 0.7f, shape.Height() * 0.7f),
            Count = look.Count * (2 + shape.Width() * shape.Height()) / 3,
        };
    }
    /// <summary>Sparks around a block that smaller blocks have merged into.</summary>
    public static EmitterSettings MergeSparks(BlockColor color, BlockShape shape) => (color switch
    {
        BlockColor.Red => RelicSparks with { EndColour = Garnet },
        BlockColor.Purple => RelicSparks with { EndColour = Amethyst },
        _ => dust with { SpreadAngle = 180, Speed = (1, 4) },
    }) with { SpawnArea = (shape.Width(), shape.Height()), Count = 8 + 2 * shape.Width() * shape.Height() };
    /// <summary>The glaring centre of an explosion.</summary>
    public static readonly EmitterSettings Flashbang = new()
    {
        Picture = "particle-burst", Count = 2, Lifetime = (0.12f, 0.26f), Speed = (0, 0.3f),
        Size = (3, 0.6f), Spin = (-90, 90), Colour = Parchment, EndColour = Fire,
    };
    public static readonly EmitterSettings FlashRing = new()
    {
        Picture = "particle-ring", Count = 1, Lifetime = (0.3f, 0.3f), Speed = (0, 0),
        Size = (0.8f, 3), Colour = Fire,
    };
    /// <summary>Embers of any large explosion, not only of a torch.</summary>
    public static readonly EmitterSettings TorchExplosion = new()
    {
        Picture = "particle-ember", Count = 110, SpawnArea = (0.8f, 1),
        Lifetime = (0.5f, 1.6f), Speed = (0.3f, 3.4f), SpeedRetention = 0.15f, Gravity = 0.4f,
        Size = (0.17f, 0.02f), Spin = (-300, 300), Colour = Fire, EndColour = Ember,
    };
    /// <summary>Embers from behind a portrait that comes to life.</summary>
    public static readonly EmitterSettings AwakeningEmbers = new()
    {
        Picture = "particle-ember", EmissionDuration = 2, Count = 420, SpawnArea = (4.8f, 6.2f),
        Lifetime = (0.8f, 2.4f), Speed = (1, 8), SpeedRetention = 0.3f, Gravity = -1.5f,
        Size = (0.55f, 0.05f), Spin = (-300, 300), Colour = Garnet, EndColour = Ember,
    };
    /// <summary>Sparks when a relic takes effect.</summary>
    public static readonly EmitterSettings RelicSparks = new()
    {
        Picture = "particle-spark", Count = 36, Lifetime = (0.4f, 1.1f), Speed = (0.5f, 2.7f), SpeedRetention = 0.2f,
        Size = (0.4f, 0.04f), Colour = Parchment, EndColour = Fire,
    };
    public static readonly EmitterSettings RelicCaseSplinters = new()
    {
        Picture = "particle-shard", Count = 34, Lifetime = (0.4f, 1), Speed = (2, 9), Gravity = 14, SpawnArea = (2, 2.4f),
        Size = (0.5f, 0.2f), Spin = (-600, 600), Colour = Gold, EndColour = Bronze, IsAdditive = false,
    };

    static readonly EmitterSettings dust = new()
    {
        Picture = "particle-dust", Lifetime = (0.2f, 0.46f), SpreadAngle = 44, SpeedRetention = 0.004f, Gravity = -0.9f,
        Size = (0.4f, 0.95f), Spin = (-60, 60), Colour = Parchment with { A = 0.9f }, EndColour = Stone with { A = 0 }, IsAdditive = false,
    };
    /// <summary>Dust at a lower corner of a block that lands, with an impact from 0 to 1.</summary>
    public static EmitterSettings LandingDust(BlockShape shape, float impact) => dust with
    {
        Count = 3 + (int)(3 * impact * Math.Min(shape.Width(), 3)), Speed = (2, 3 + 5 * impact),
    };
    /// <summary>Dust along the whole lower edge of the board.</summary>
    public static readonly EmitterSettings GroundDust = new()
    {
        Picture = "particle-stone", EmissionDuration = 0.3f, Count = 90, SpawnArea = (16, 0.5f),
        Lifetime = (0.4f, 0.9f), Speed = (2, 6), SpreadAngle = 70, Gravity = 10,
        Size = (0.4f, 0.15f), Spin = (-300, 300), Colour = Stone, EndColour = Ash, IsAdditive = false,
    };

    // ---- shots: a sprite and a trail of embers

    static readonly EmitterSettings baseShot = new()
    {
        Picture = "particle-ember", Loops = true, EmissionDuration = 1, Count = 70,
        Lifetime = (0.2f, 0.6f), Speed = (0.1f, 1.2f), Gravity = 1.5f,
        Size = (0.34f, 0.04f),
    };
    /// <summary>A shot from a red jewel to the fragment counter.</summary>
    public static readonly EmitterSettings RedShot = baseShot with { LeadingSprite = ("shot-garnet", 0.9f), Colour = Rose, EndColour = Ember, Size = (0.25f, 0.03f) };
    /// <summary>A shot from a gray stone to the portrait.</summary>
    public static readonly EmitterSettings ShotAtPortrait = baseShot with { LeadingSprite = ("shot-soul", 1.3f), Colour = Parchment, EndColour = Storm };
    /// <summary>A shot from a gray stone to the hero.</summary>
    public static readonly EmitterSettings ShotAtHero = baseShot with { LeadingSprite = ("shot-fire", 1.3f), Colour = Fire, EndColour = Ember };
    /// <summary>A shot from a purple jewel to the hero or portrait that it heals.</summary>
    public static readonly EmitterSettings HealShot = baseShot with { LeadingSprite = ("shot-life", 1.3f), Colour = Parchment, EndColour = Amethyst };
    /// <summary>A shot of blood in a special attack.</summary>
    public static readonly EmitterSettings BloodShot = baseShot with { LeadingSprite = ("shot-blood", 2), Colour = Garnet, EndColour = Ember, Size = (0.5f, 0.05f) };

    // ---- chains and gates

    /// <summary>Sparks of a scraping iron gate, until stopped.</summary>
    public static readonly EmitterSettings GateSparks = new()
    {
        Picture = "particle-spark", EmissionDuration = 0.2f, Count = 20, Loops = true, Lifetime = (0.2f, 0.5f), Speed = (1, 5), Gravity = 9,
        Size = (0.5f, 0.05f), Colour = Fire,
    };
    /// <summary>Links of an iron chain that breaks.</summary>
    public static readonly EmitterSettings ChainExplosion = new()
    {
        Picture = "particle-link", Count = 16, Speed = (2, 7), Gravity = 14,
        Size = (0.45f, 0.3f), Spin = (-500, 500), Colour = Stone, IsAdditive = false,
    };
    public static readonly EmitterSettings PadlockShards = new()
    {
        Picture = "particle-shard", Count = 14, Speed = (2, 6), Gravity = 12,
        Size = (0.4f, 0.15f), Spin = (-500, 500), Colour = Gold, EndColour = Bronze,
    };
}

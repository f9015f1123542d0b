using HarfBuzzSharp;
using SkiaSharp;
using VellowMere.Engine;
using Font = VellowMere.Engine.Font;

namespace VellowMere.Desktop;

/// <summary>The typefaces by their role, and for each letter the first one that has it. Those that come with the program are taken before the system's.</summary>
sealed class Fonts
{
    /// <summary>A typeface that turns text into placed glyphs, with its kerning and its ligatures.</summary>
    public sealed class Face
    {
        /// <summary>Glyphs are placed for letters of this size and scaled from there.</summary>
        public const float Em = 64;
        static readonly Feature[] features = [new(new Tag('l', 'n', 'u', 'm'))];

        readonly SKData file;                                   // the shaper reads from it as long as it lives
        readonly HarfBuzzSharp.Font shaper;
        public SKTypeface Typeface { get; }
        public SKFont Font { get; }

        /// <summary>`size` evens out families that look larger than others at the same height.</summary>
        public Face(SKTypeface typeface, float size, bool bolder)
        {
            Typeface = typeface;
            Font = new SKFont(typeface, Em * size) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias, Embolden = bolder };
            using var stream = typeface.OpenStream(out var index);
            file = SKData.Create(stream);
            shaper = new HarfBuzzSharp.Font(new HarfBuzzSharp.Face(new Blob(file.Data, (int)file.Size, MemoryMode.ReadOnly), index));
            var scale = (int)(Em * size * 64);
            shaper.SetScale(scale, scale);
            shaper.SetFunctionsOpenType();
        }

        public bool Has(int letter) => Font.ContainsGlyph(letter);

        public (ushort[] Glyphs, SKPoint[] Places, float Width) Shape(string text)
        {
            using var buffer = new HarfBuzzSharp.Buffer();
            buffer.AddUtf16(text);
            buffer.GuessSegmentProperties();
            shaper.Shape(buffer, features);
            var (infos, places) = (buffer.GlyphInfos, buffer.GlyphPositions);
            var (glyphs, points) = (new ushort[infos.Length], new SKPoint[infos.Length]);
            var x = 0f;
            for (var i = 0; i < infos.Length; i++)
            {
                glyphs[i] = (ushort)infos[i].Codepoint;
                points[i] = new(x + places[i].XOffset / 64f, -places[i].YOffset / 64f);
                x += places[i].XAdvance / 64f;
            }
            return (glyphs, points, x);
        }
    }

    static readonly (string Family, float Size)[]
        words = [("EB Garamond", 1), ("EB Garamond 12", 1), ("Georgia", 0.86f), ("Times New Roman", 0.95f), ("DejaVu Serif", 0.82f)],
        strong = [("Linux Libertine O", 0.96f), ("Linux Libertine", 0.96f), ("Georgia", 0.86f), ("Times New Roman", 0.95f), ("DejaVu Serif", 0.82f)],
        hangul = [("NanumMyeongjo", 0.92f), ("Nanum Myeongjo", 0.92f), ("Batang", 0.9f), ("AppleMyungjo", 0.9f)];

    /// <summary>The typefaces in assets/fonts beside the program. None if it was built where the Debian packages are not installed.</summary>
    static readonly SKTypeface[] bundled = Directory.Exists(Assets.Folder("fonts"))
        ? [.. Directory.EnumerateFiles(Assets.Folder("fonts"), "*.?tf").Select(file => SKTypeface.FromFile(file)).OfType<SKTypeface>()] : [];

    readonly Dictionary<(bool Strong, int Letter), Face> byLetter = [];
    readonly Dictionary<bool, List<Face>> chains = [];
    readonly Dictionary<(string, bool), Face> others = [];
    bool lacks;

    /// <summary>Speech is set in a light old face; titles, numbers and bold words in a strong one.</summary>
    public Face For(Font role, bool bold, int letter)
    {
        var strongly = bold || role != Font.Speech;
        if (byLetter.TryGetValue((strongly, letter), out var known)) return known;
        if (!chains.TryGetValue(strongly, out var chain)) chains[strongly] = chain = Chain(strongly);
        var face = chain.Find(f => f.Has(letter)) ?? Other(letter, strongly) ?? Lacking(letter, chain[0]);
        return byLetter[(strongly, letter)] = face;
    }

    static List<Face> Chain(bool strongly)
    {
        var faces = new List<Face>();
        foreach (var family in new[] { strongly ? strong : words, hangul })
            foreach (var (name, size) in family)
                if (Find(name, strongly) is { } t)
                {
                    faces.Add(new(t, size, bolder: strongly ? !t.IsBold : family == hangul));       // light Hangul would be thinner than the letters beside it
                    break;
                }
        if (faces.Count == 0 && SKFontManager.Default.MatchCharacter('a') is { } any) faces.Add(new(any, 0.85f, false));
        if (faces.Count == 0) throw new MissingException("This machine has no fonts to write with. Georgia or EB Garamond would be best.");
        return faces;
    }

    /// <summary>Returns null if neither the program nor the system has this family.</summary>
    public static SKTypeface? Find(string family, bool bold) =>
        Array.Find(bundled, t => t.IsBold == bold && Is(t, family))
        ?? (SKFontManager.Default.MatchFamily(family, bold ? SKFontStyle.Bold : SKFontStyle.Normal) is { } t && Is(t, family) ? t : null);

    /// <summary>Some systems give another family for one they lack. On a Korean one, NanumMyeongjo calls itself 나눔명조.</summary>
    static bool Is(SKTypeface t, string name) => t.FamilyName.StartsWith(name[..5], StringComparison.OrdinalIgnoreCase) || t.FamilyName.Any(c => c > 127);

    Face? Other(int letter, bool strongly)
    {
        if (SKFontManager.Default.MatchCharacter(letter) is not { } t) return null;
        if (!others.TryGetValue((t.FamilyName, strongly), out var face)) others[(t.FamilyName, strongly)] = face = new(t, 0.85f, strongly && !t.IsBold);
        return face;
    }

    /// <summary>Said once: where one letter of a script is missing, all are.</summary>
    Face Lacking(int letter, Face instead)
    {
        if (!lacks) World.Current.ReportError($"No font on this machine has \"{char.ConvertFromUtf32(letter)}\". For Korean, Nanum Myeongjo would be best.");
        lacks = true;
        return instead;
    }
}

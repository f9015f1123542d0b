using HarfBuzzSharp;
using SkiaSharp;
using VellowMere.Engine;
using Font = VellowMere.Engine.Font;

namespace VellowMere.Desktop;

/// <summary>Finds a typeface for each character: from the best family installed, a Korean one, or any that has it. Prefers fonts that come with the program.</summary>
sealed class Fonts
{
    /// <summary>A typeface that turns text into positioned glyphs, with kerning and ligatures.</summary>
    public sealed class Face
    {
        /// <summary>Font size at which glyphs are positioned. Other sizes are scaled from it.</summary>
        public const float EmSize = 64;
        static readonly Feature[] shapingFeatures = [new(new Tag('l', 'n', 'u', 'm'))];

        readonly SKData file;                                   // the shaper reads from it as long as it lives
        readonly HarfBuzzSharp.Font shaper;
        public SKTypeface Typeface { get; }
        public SKFont Font { get; }

        /// <summary>`size` scales the glyphs: some families look larger than others at the same font size.</summary>
        public Face(SKTypeface typeface, float size, bool bolder)
        {
            Typeface = typeface;
            Font = new SKFont(typeface, EmSize * size)
            {
                Subpixel = true,
                LinearMetrics = true,
                Hinting = SKFontHinting.None,
                Edging = SKFontEdging.Antialias,
                Embolden = bolder,
            };
            using var stream = typeface.OpenStream(out var index);
            file = SKData.Create(stream);
            shaper = new HarfBuzzSharp.Font(new HarfBuzzSharp.Face(new Blob(file.Data, (int)file.Size, MemoryMode.ReadOnly), index));
            var scale = (int)(EmSize * size * 64);
            shaper.SetScale(scale, scale);
            shaper.SetFunctionsOpenType();
        }

        public bool HasGlyph(int codePoint) => Font.ContainsGlyph(codePoint);

        public (ushort[] Glyphs, SKPoint[] Places, float Width) Shape(string text)
        {
            using var buffer = new HarfBuzzSharp.Buffer();
            buffer.AddUtf16(text);
            buffer.GuessSegmentProperties();
            shaper.Shape(buffer, shapingFeatures);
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

    static readonly string bundledFonts = Assets.GetFolder("fonts");

    static readonly (string Family, float Size)[]
        regularFamilies = [("EB Garamond", 1), ("EB Garamond 12", 1), ("Georgia", 0.86f), ("Times New Roman", 0.95f), ("DejaVu Serif", 0.82f)],
        boldFamilies = [("Linux Libertine O", 0.96f), ("Linux Libertine", 0.96f), ("Georgia", 0.86f), ("Times New Roman", 0.95f), ("DejaVu Serif", 0.82f)],
        koreanFamilies = [("NanumMyeongjo", 0.92f), ("Nanum Myeongjo", 0.92f), ("Batang", 0.9f), ("AppleMyungjo", 0.9f)];

    readonly Dictionary<(bool IsBold, int CodePoint), Face> facesByCodePoint = [];
    readonly Dictionary<bool, List<Face>> fallbackFaces = [];
    readonly Dictionary<(string, bool), Face> substituteFaces = [];
    bool hasReportedMissingGlyph;

    /// <summary>Returns the first typeface that has the character. Titles and numbers are always bold, speech only if `isBold`.</summary>
    public Face FindFace(Font font, bool isBold, int codePoint)
    {
        isBold |= font != Font.Speech;
        if (facesByCodePoint.TryGetValue((isBold, codePoint), out var known)) return known;
        if (!fallbackFaces.TryGetValue(isBold, out var faces)) fallbackFaces[isBold] = faces = LoadFallbackFaces(isBold);
        var face = faces.Find(f => f.HasGlyph(codePoint)) ?? FindSubstitute(codePoint, isBold) ?? ReportMissingGlyph(codePoint, faces[0]);
        return facesByCodePoint[(isBold, codePoint)] = face;
    }

    static List<Face> LoadFallbackFaces(bool isBold)
    {
        var faces = new List<Face>();
        foreach (var family in new[] { isBold ? boldFamilies : regularFamilies, koreanFamilies })
            foreach (var (name, size) in family)
                if (Find(name, isBold) is { } t)
                {
                    // light Hangul would be thinner than the letters beside it
                    faces.Add(new(t, size, bolder: isBold ? !t.IsBold : family == koreanFamilies));
                    break;
                }
        if (faces.Count == 0 && SKFontManager.Default.MatchCharacter('a') is { } any) faces.Add(new(any, 0.85f, false));
        if (faces.Count == 0) throw new StartupException("This machine has no fonts to write with. Georgia or EB Garamond would be best.");
        return faces;
    }

    /// <summary>Returns null if neither the program nor the system has this family.</summary>
    public static SKTypeface? Find(string family, bool bold)
    {
        if (LoadBundled(bold ? family + " Bold" : family) is { } bundled) return bundled;
        var installed = SKFontManager.Default.MatchFamily(family, bold ? SKFontStyle.Bold : SKFontStyle.Normal);
        return installed != null && IsFamily(installed, family) ? installed : null;
    }

    /// <summary>Returns a font that comes with the program, or null. Compares file names, since family names depend on the system's language.</summary>
    static SKTypeface? LoadBundled(string name) =>
        Directory.Exists(bundledFonts) && Directory.EnumerateFiles(bundledFonts, name + ".?tf").FirstOrDefault() is { } file
            ? SKTypeface.FromFile(file) : null;

    /// <summary>Whether the typeface is of this family: some systems return another one. Names in other scripts pass, as NanumMyeongjo is 나눔명조 in Korean.</summary>
    static bool IsFamily(SKTypeface typeface, string family) =>
        typeface.FamilyName.StartsWith(family[..5], StringComparison.OrdinalIgnoreCase) || typeface.FamilyName.Any(c => c > 127);

    Face? FindSubstitute(int codePoint, bool isBold)
    {
        if (SKFontManager.Default.MatchCharacter(codePoint) is not { } t) return null;
        if (!substituteFaces.TryGetValue((t.FamilyName, isBold), out var face))
            substituteFaces[(t.FamilyName, isBold)] = face = new(t, 0.85f, isBold && !t.IsBold);
        return face;
    }

    /// <summary>Reports only the first missing glyph, as more will follow. Returns `substitute`.</summary>
    Face ReportMissingGlyph(int codePoint, Face substitute)
    {
        if (!hasReportedMissingGlyph)
            World.Current.ReportError($"No font on this machine has \"{char.ConvertFromUtf32(codePoint)}\". For Korean, Nanum Myeongjo would be best.");
        hasReportedMissingGlyph = true;
        return substitute;
    }
}

using SkiaSharp;

namespace Drovane.Engine;

/// <summary>One font file: which letters it has and how wide they are. All measures are shares of the text's size.</summary>
internal sealed class Face
{
    private const float MeasureSize = 1000f;
    private const int Direct = 0x500;

    private readonly SKTypeface _type;
    private readonly SKFont _measuring;
    private readonly ushort[] _direct = new ushort[Direct];
    private readonly Dictionary<int, ushort> _others = [];
    private readonly Dictionary<ushort, float> _advances = [];
    private readonly float[] _width = new float[1];

    private Face(SKTypeface type)
    {
        _type = type;
        _measuring = Sized(MeasureSize);
        CapHeight = _measuring.Metrics.CapHeight / MeasureSize;
        for (var i = 0; i < Direct; i++)
            _direct[i] = _measuring.GetGlyph(i);
    }

    public float CapHeight { get; }

    public static Face? Open(string file) => SKTypeface.FromFile(file) is { } type ? new(type) : null;

    public static Face Of(SKTypeface type) => new(type);

    /// <summary>The number of the letter's drawing, or 0.</summary>
    public ushort Glyph(int rune)
    {
        if (rune < Direct)
            return _direct[rune];

        if (!_others.TryGetValue(rune, out var glyph))
            _others[rune] = glyph = _measuring.GetGlyph(rune);
        return glyph;
    }

    public float Advance(ushort glyph)
    {
        if (_advances.TryGetValue(glyph, out var advance))
            return advance;

        _measuring.GetGlyphWidths([glyph], _width, null);
        return _advances[glyph] = _width[0] / MeasureSize;
    }

    /// <summary>A font to draw with, without hints: letters keep their shape at every size.</summary>
    public SKFont Sized(float pixels) => new(_type, pixels) { Subpixel = true, Hinting = SKFontHinting.None, LinearMetrics = true };
}

namespace Drovane.Engine;

/// <summary>The letters of one text. Measures are shares of the text's size.</summary>
internal sealed class Wording
{
    private static readonly LetterReader Reader = new();

    private readonly List<Letter> _letters = [];
    private Font? _font;

    public IReadOnlyList<Letter> Letters => _letters;

    public float CapHeight => _font?.CapHeight ?? 0.7f;

    /// <summary>Width of the longest line when none is broken.</summary>
    public float Width { get; private set; }

    /// <summary>Lines when none is broken.</summary>
    public int LineCount { get; private set; }

    /// <summary>What stands for letters that were left out.</summary>
    public Letter? Dots => _font is not null && _font.Find('…', out var face, out var glyph)
        ? new(face, glyph, null, face.Advance(glyph), Break.None, null)
        : null;

    public void Read(ReadOnlySpan<char> text, Font font, bool plain, bool isOutlined = false)
    {
        _font = font;
        Reader.Read(text, font, plain, isOutlined, _letters);
        (Width, LineCount) = (0f, 1);
        var x = 0f;
        foreach (var letter in _letters)
        {
            x = letter.Break == Break.Line ? 0f : x + letter.Advance;
            LineCount += letter.Break == Break.Line ? 1 : 0;
            if (letter.Break != Break.Space)
                Width = MathF.Max(Width, x);
        }
    }
}

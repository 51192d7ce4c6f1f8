namespace Drovane.Engine;

/// <summary>The letters of one text, broken into lines. Measures are shares of the text's size until it is drawn.</summary>
internal sealed class TextBlock
{
    /// <summary>From one line to the next.</summary>
    public const float LineHeight = 1.3f;

    /// <summary>A single line needs no more than this to look whole.</summary>
    private const float LeastHeight = 1f;

    private const float Slack = 0.001f;

    private static readonly LetterReader Reader = new();

    private readonly List<Letter> _letters = [];
    private readonly List<TextLine> _lines = [];
    private Font? _font;
    private bool _splitsWord;

    public IReadOnlyList<Letter> Letters => _letters;

    public IReadOnlyList<TextLine> Lines => _lines;

    /// <summary>What ends the last line when something was left out.</summary>
    public Letter? Dots { get; private set; }

    public float CapHeight { get; private set; }

    /// <summary>Width of the longest line as it was broken last.</summary>
    public float Width { get; private set; }

    public void Read(string text, Font font, bool plain)
    {
        Reader.Read(text, font, plain, _letters);
        CapHeight = font.CapHeight;
        _font = font;
    }

    /// <summary>Breaks the text for a room of that size and returns the size of the letters with which it fits.</summary>
    public float Fit(Vector2 room, float size, float minSize, bool wrap, int most)
    {
        var smallest = minSize > 0f ? MathF.Min(minSize, size) : size;
        while (true)
        {
            BreakLines(wrap ? room.X / size : float.PositiveInfinity, most);
            if (size <= smallest || Fits(room, size))
                break;

            // One line shrinks in one go, several are broken anew at each size.
            var shrunk = _lines.Count == 1 && Width > 0f ? MathF.Min(room.X / Width, size - 0.01f) : size * 0.95f;
            if (_lines.Count == 1 && Height(1) * size > room.Y)
                shrunk = MathF.Min(shrunk, room.Y / Height(1));
            size = MathF.Max(smallest, shrunk);
        }
        if (most > 0 && !wrap)
            Cut(room.X / size);
        return size;
    }

    private bool Fits(Vector2 room, float size) =>
        !_splitsWord && Width * size <= room.X + Slack && Height(_lines.Count) * size <= room.Y + Slack;

    private static float Height(int lines) => (lines - 1) * LineHeight + LeastHeight;

    private void BreakLines(float width, int most)
    {
        _lines.Clear();
        Dots = null;
        _splitsWord = false;
        Width = 0f;
        for (var start = 0; start <= _letters.Count;)
        {
            var (end, next, length) = Line(start, width + Slack);
            if (most > 0 && _lines.Count == most - 1 && next <= _letters.Count)
            {
                AddCut(start, width);
                return;
            }

            _lines.Add(new(start, end, length));
            Width = MathF.Max(Width, length);
            start = next;
        }
    }

    // Ends after the last word that fits, or within a word that is longer than the whole line.
    private (int End, int Next, float Length) Line(int start, float width)
    {
        var (x, inked) = (0f, 0f);
        var (end, next, length) = (-1, 0, 0f);
        for (var i = start; i < _letters.Count; i++)
        {
            var letter = _letters[i];
            if (letter.Break == Break.Line)
                return (i, i + 1, inked);

            if (letter.Break == Break.Space)
                (end, next, length) = (i, i + 1, inked);
            x += letter.Advance;
            if (letter.Break != Break.Space)
            {
                if (x > width && i > start)
                {
                    _splitsWord |= end < 0;
                    return end >= 0 ? (end, next, length) : (i, i, inked);
                }

                inked = x;
            }
            if (letter.Break == Break.After)
                (end, next, length) = (i + 1, i + 1, inked);
        }
        return (_letters.Count, _letters.Count + 1, inked);
    }

    private void AddCut(int start, float width)
    {
        var end = start;
        while (end < _letters.Count && _letters[end].Break != Break.Line)
            end++;
        _lines.Add(new(start, end, 0f));
        CutLine(width, always: true);
    }

    private void Cut(float width)
    {
        if (Width > width + Slack && _lines.Count == 1)
            CutLine(width, always: false);
    }

    // Leaves out letters at the end of the last line until the dots fit.
    private void CutLine(float width, bool always)
    {
        if (_font is null || !_font.Find('…', out var face, out var glyph))
            return;

        var dots = new Letter(face, glyph, null, face.Advance(glyph), Break.None, null);
        var line = _lines[^1];
        var (end, length) = (line.Start, 0f);
        while (end < line.End && length + _letters[end].Advance + dots.Advance <= width + Slack)
            length += _letters[end++].Advance;
        if (!always && end == line.End)
            return;

        while (end > line.Start && _letters[end - 1].Break == Break.Space)
            length -= _letters[--end].Advance;
        Dots = dots;
        _lines[^1] = new(line.Start, end, length + dots.Advance);
        Width = MathF.Max(_lines.Count == 1 ? 0f : Width, length + dots.Advance);
    }
}

/// <summary>From the first letter up to the one after the last.</summary>
internal readonly record struct TextLine(int Start, int End, float Width);

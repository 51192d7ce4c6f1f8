namespace Drovane.Engine;

/// <summary>From the first letter up to the one after the last.</summary>
internal readonly record struct TextLine(int Start, int End, float Width);

/// <summary>A text broken into lines, with the size of letters that fits. Widths are shares of that size.</summary>
internal sealed class TextLines
{
    /// <summary>From one line to the next.</summary>
    public const float LineHeight = 1.3f;

    /// <summary>A single line needs no more than this to look whole.</summary>
    private const float LeastHeight = 1f;

    private const float Slack = 0.001f;
    private const float ShrinkStep = 0.95f;
    private const int EvenSteps = 6;

    private readonly List<TextLine> _lines = [];
    private Wording _text = null!;
    private bool _splitsWord;

    public IReadOnlyList<TextLine> Lines => _lines;

    /// <summary>What ends the last line when something was left out.</summary>
    public Letter? Dots { get; private set; }

    /// <summary>Width of the longest line.</summary>
    public float Width { get; private set; }

    /// <summary>Size of the letters.</summary>
    public float Size { get; private set; }

    /// <summary>Room that the lines take.</summary>
    public Vector2 Extent => new Vector2(Width, _lines.Count * LineHeight) * Size;

    /// <summary>Breaks the text for a room of that size and shrinks the letters as far as allowed.</summary>
    /// <param name="minSize">0: they never shrink.</param>
    /// <param name="most">The most lines; 0: any number.</param>
    public void Fit(Wording text, Vector2 room, float size, float minSize, bool wrap, int most)
    {
        _text = text;
        Size = size;
        var smallest = minSize > 0f ? MathF.Min(minSize, size) : size;
        while (true)
        {
            BreakAll(wrap ? room.X / Size : float.PositiveInfinity, most);
            if (Size <= smallest || Fits(room))
                break;

            Size = MathF.Max(smallest, Shrunk(room));
        }
        if (most > 0 && _lines.Count == 1 && Width * Size > room.X + Slack)
            Cut(room.X / Size);
    }

    /// <summary>Makes the lines about equally long, so that no single word is left for the last one.</summary>
    public void Even()
    {
        if (_lines.Count < 2 || _splitsWord || Dots is not null)
            return;

        var (count, narrow, wide) = (_lines.Count, Width / 2f, Width);
        for (var step = 0; step < EvenSteps; step++)
        {
            var width = (narrow + wide) / 2f;
            BreakAll(width, 0);
            if (_lines.Count == count && !_splitsWord)
                wide = width;
            else
                narrow = width;
        }
        BreakAll(wide, 0);
    }

    /// <summary>Whether everything stands within the room, with no word split and nothing left out.</summary>
    public bool Fits(Vector2 room) =>
        !_splitsWord && Dots is null && Width * Size <= room.X + Slack && Height(_lines.Count) * Size <= room.Y + Slack;

    /// <summary>Where the lines lie within a rectangle.</summary>
    public Box Place(in Box rect, Align align)
    {
        var corner = rect.Min + (rect.Size - Extent) * align.Share();
        return new(corner, corner + Extent);
    }

    /// <summary>The left end and the middle height of a line.</summary>
    public (float Left, float Centre) Begin(int line, in Box box, Align align) =>
        (box.Left + (box.Width - _lines[line].Width * Size) * align.Share().X, box.Top - (line + 0.5f) * LineHeight * Size);

    /// <summary>The place before a letter.</summary>
    public Vector2 PlaceOf(int letter, in Box box, Align align)
    {
        var line = _lines.FindLastIndex(l => l.Start <= letter);
        var (x, centre) = Begin(line, box, align);
        for (var i = _lines[line].Start; i < Math.Min(letter, _text.Letters.Count); i++)
            x += _text.Letters[i].Advance * Size;
        return new(x, centre);
    }

    /// <summary>The letter whose beginning lies nearest.</summary>
    public int Nearest(Vector2 place, in Box box, Align align)
    {
        var line = Math.Clamp((int)((box.Top - place.Y) / (LineHeight * Size)), 0, _lines.Count - 1);
        var x = Begin(line, box, align).Left;
        for (var i = _lines[line].Start; i < _lines[line].End; i++)
        {
            var advance = _text.Letters[i].Advance * Size;
            if (place.X < x + advance / 2f)
                return i;

            x += advance;
        }
        return _lines[line].End;
    }

    private static float Height(int lines) => (lines - 1) * LineHeight + LeastHeight;

    // One line shrinks in one go, several are broken anew at each size.
    private float Shrunk(Vector2 room) => _lines.Count > 1 || _splitsWord || Dots is not null
        ? Size * ShrinkStep
        : MathF.Min(room.X / MathF.Max(Width, Slack), room.Y / LeastHeight);

    private void BreakAll(float width, int most)
    {
        _lines.Clear();
        Dots = null;
        _splitsWord = false;
        Width = 0f;
        for (var start = 0; start <= _text.Letters.Count;)
        {
            var (end, next, length) = BreakOne(start, width + Slack);
            if (most > 0 && _lines.Count == most - 1 && next <= _text.Letters.Count)
            {
                _lines.Add(new(start, EndOfLine(start), 0f));
                Cut(width);
                return;
            }

            _lines.Add(new(start, end, length));
            Width = MathF.Max(Width, length);
            start = next;
        }
    }

    // Ends after the last word that fits, or within a word that is longer than the whole line.
    private (int End, int Next, float Length) BreakOne(int start, float width)
    {
        var (x, inked) = (0f, 0f);
        var (end, next, length) = (-1, 0, 0f);
        var letters = _text.Letters;
        for (var i = start; i < letters.Count; i++)
        {
            var letter = letters[i];
            if (letter.Break == Break.Line)
                return (i, i + 1, inked);

            if (letter.Break == Break.Space)
            {
                end = i;
                next = i + 1;
                length = inked;
            }
            x += letter.Advance;
            if (letter.Break == Break.Space)
                continue;

            if (x > width && i > start)
            {
                _splitsWord |= end < 0;
                return end >= 0 ? (end, next, length) : (i, i, inked);
            }

            inked = x;
            if (letter.Break == Break.After)
            {
                end = i + 1;
                next = i + 1;
                length = inked;
            }
        }
        return (letters.Count, letters.Count + 1, inked);
    }

    private int EndOfLine(int start)
    {
        var end = start;
        while (end < _text.Letters.Count && _text.Letters[end].Break != Break.Line)
            end++;
        return end;
    }

    // Leaves out letters at the end of the last line until the dots fit.
    private void Cut(float width)
    {
        Dots = _text.Dots;
        var dots = Dots?.Advance ?? 0f;
        var line = _lines[^1];
        var (end, length) = (line.Start, 0f);
        while (end < line.End && length + _text.Letters[end].Advance + dots <= width + Slack)
            length += _text.Letters[end++].Advance;
        while (end > line.Start && _text.Letters[end - 1].Break == Break.Space)
            length -= _text.Letters[--end].Advance;
        _lines[^1] = new(line.Start, end, length + dots);
        Width = _lines.Count == 1 ? length + dots : MathF.Max(Width, length + dots);
    }
}

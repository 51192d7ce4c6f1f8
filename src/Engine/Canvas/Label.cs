namespace Drovane.Engine;

/// <summary>A text in one font, with markup for colour, weight and line breaks.</summary>
public class Label : Widget, ITinted
{
    private static readonly TextLines Measuring = new();

    private readonly Wording _text = new();
    private readonly TextLines _lines = new();
    private readonly TextPicture _picture = new();
    private string? _shown = "";
    private char[] _written = [];
    private int _writtenLength;
    private int _fontVersion = -1;
    private bool _isRead;
    private Vector2 _room = new(float.NaN);

    /// <summary>Gives the text for an id and its arguments. The localisation service fills it.</summary>
    public static Func<string, IReadOnlyList<object?>, string>? Translate { get; set; }

    [Authored("What is shown.")]
    public string? Text
    {
        get;
        set
        {
            if (_writtenLength > 0)
            {
                _writtenLength = 0;
                Reword();
            }
            Reword(ref field, value);
        }
    }

    [Authored("The id of a text in the player's language.", Literal = true, IsTextId = true)]
    public string? Key { get; set => Reword(ref field, value); }

    [Authored("The arguments of that text.")]
    public IReadOnlyList<object?>? With
    {
        get;
        set
        {
            // Bindings bring a new list at every refresh.
            if (field == value || (field is not null && value is not null && field.SequenceEqual(value)))
                return;

            field = value;
            Reword();
        }
    }

    [Authored("Label, Text or Damage.")]
    public string Font { get; set => Reword(ref field, value); } = "Label";

    [Authored("Height of the letters.")]
    public float Size { get; set => Reshape(ref field, value); } = 30f;

    [Authored("Shrinks down to this size to fit. 0: never.")]
    public float MinSize { get; set => Reshape(ref field, value); }

    [Authored("Colour of the letters.")]
    public Color Color { get; set; } = Color.White;

    [Authored("Width of the line around the letters. Left out: as the font has it.")]
    public float? Outline { get; set => Reword(ref field, value); }

    [Authored("Colour of that line.")]
    public Color OutlineColor { get; set; } = Color.Ink;

    [Authored("How far that line is drawn out downwards, as a shadow.")]
    public float Drop { get; set; }

    [Authored("In the heavier cut of the font.")]
    public bool Bold { get; set => Reword(ref field, value); }

    [Authored("Where the text stands in its rectangle.")]
    public Align Align { get; set => Reshape(ref field, value); }

    [Authored("Breaks lines that are too long.")]
    public bool Wrap { get; set => Reshape(ref field, value); }

    [Authored("The most lines shown. 0: all.")]
    public int Lines { get; set => Reshape(ref field, value); }

    [Authored("Shows markup as it was typed: for everything that players wrote.")]
    public bool Plain { get; set => Reword(ref field, value); }

    /// <summary>The text as it is shown, in the player's language.</summary>
    public string Shown
    {
        get
        {
            Read();
            return _shown ??= new string(_written, 0, _writtenLength);
        }
    }

    /// <summary>The box around the letters, in the label's own units.</summary>
    public Box TextBox
    {
        get
        {
            Fit(Rect.Size);
            return _lines.Place(Rect, Align);
        }
    }

    /// <summary>
    /// In place of <see cref="Text"/>, for what changes many times a second: the letters are copied, and no garbage is left.
    /// </summary>
    public void Write(ReadOnlySpan<char> text)
    {
        if (_writtenLength > 0 && text.SequenceEqual(_written.AsSpan(0, _writtenLength)))
            return;

        Text = null;
        if (_written.Length < text.Length)
            _written = new char[Math.Max(16, text.Length)];
        text.CopyTo(_written);
        _writtenLength = text.Length;
        Reword();
    }

    /// <summary>Whether letters stand outside of its room, a word is split, or the end is left out.</summary>
    public bool Overflows
    {
        get
        {
            Fit(Rect.Size);
            return !_lines.Fits(Rect.Size);
        }
    }

    public override Vector2 Measure(float width = float.PositiveInfinity)
    {
        Read();
        if (_text.Width * Size <= width && (Lines == 0 || _text.LineCount <= Lines) && Height is null)
            return new Vector2(_text.Width, _text.LineCount * TextLines.LineHeight) * Size;

        Measuring.Fit(_text, new(width, Height ?? float.PositiveInfinity), Size, MinSize, Wrap, Lines);
        return Measuring.Extent;
    }

    internal override bool CanShrink(bool across) => MinSize > 0f && Grow == 0f && (across ? Width is null : Wrap && Height is null);

    /// <summary>Where a caret stands before a letter, and how high it is.</summary>
    internal (Vector2 At, float Height) CaretAt(int letter)
    {
        Fit(Rect.Size);
        return (_lines.PlaceOf(letter, TextBox, Align), _lines.Size);
    }

    /// <summary>The letter before which a caret stands that is put there.</summary>
    internal int LetterAt(Vector2 place)
    {
        Fit(Rect.Size);
        return _lines.Nearest(place, TextBox, Align);
    }

    /// <summary>The text to show when neither binding nor markup gave one.</summary>
    private protected virtual string Compose() =>
        Key is { Length: > 0 } key ? Translate?.Invoke(key, With ?? []) ?? key : Text ?? "";

    /// <summary>What <see cref="Compose"/> gives has changed.</summary>
    private protected void Reword()
    {
        _isRead = false;
        Reshape();
    }

    internal override void Paint(Painter painter, in Matrix3x2 place, in Tint tint)
    {
        Fit(Rect.Size);
        _picture.Build(_text, _lines, Rect, Align, Outline ?? Fonts.Named(Font).Outline * _lines.Size, Density(place));
        _picture.Draw(painter, place, Color, OutlineColor, Drop, tint.Color);
    }

    // Letters are drawn for the size in which they rest. What is enlarged for good gets finer ones.
    private static float Density(in Matrix3x2 place)
    {
        var scale = new Vector2(place.M11, place.M12).Length();
        return Screen.PixelsPerUnit * (scale <= 1.25f ? 1f : scale <= 2.5f ? 2f : 4f);
    }

    private void Reword<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Reword();
    }

    private void Reshape<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Reshape();
    }

    // A label with a size of its own costs no layout when its text changes.
    private void Reshape()
    {
        _room = new(float.NaN);
        if (Width is null || Height is null)
            MarkLayout();
    }

    private void Read()
    {
        var font = Fonts.Named(Font);
        if (_isRead)
        {
            if (_fontVersion == font.Version)
                return;

            // Other letters may be wider.
            Reshape();
        }
        (_isRead, _fontVersion) = (true, font.Version);
        _shown = _writtenLength > 0 ? null : Compose();
        _text.Read(_shown is null ? _written.AsSpan(0, _writtenLength) : _shown, Bold ? Fonts.Bold(font) : font, Plain,
            isOutlined: (Outline ?? font.Outline) > 0f);
        _room = new(float.NaN);
    }

    private void Fit(Vector2 room)
    {
        Read();
        if (_room == room)
            return;

        _room = room;
        _lines.Fit(_text, room, Size, MinSize, Wrap, Lines);
        if (Align.Share().X == 0.5f)
            _lines.Even();
        _picture.Forget();
    }
}

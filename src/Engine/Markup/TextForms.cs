using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Reflection;

namespace Drovane.Engine;

public delegate bool TextParser<T>(string text, [MaybeNullWhen(false)] out T value);

/// <summary>How values are written in attributes. A type with a static <c>bool TryParse(string, out T)</c> is found by itself.</summary>
public static class TextForms
{
    private static readonly Dictionary<Type, (Delegate Parser, string Expected)> Known = new()
    {
        [typeof(string)] = (Parser<string>(static (string text, [MaybeNullWhen(false)] out string value) => (value = text) is not null),
            "a text"),
        [typeof(bool)] = (Parser<bool>(bool.TryParse), "true or false"),
        [typeof(int)] = (Parser<int>(static (string text, out int value) =>
            int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value)), "a whole number"),
        [typeof(long)] = (Parser<long>(static (string text, out long value) =>
            long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value)), "a whole number"),
        [typeof(float)] = (Parser<float>(static (string text, out float value) => TryNumber(text, out value)), "a number"),
        [typeof(double)] = (Parser<double>(static (string text, out double value) =>
            double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value)), "a number"),
        [typeof(IReadOnlyList<object?>)] =
            (Parser<IReadOnlyList<object?>>(static (string text, [MaybeNullWhen(false)] out IReadOnlyList<object?> value) =>
            (value = text.Split(',', StringSplitOptions.TrimEntries)) is not null), "texts with commas between them"),
        [typeof(Vector2)] = (Parser<Vector2>(TryVector), "two numbers, such as 1 0.5"),
        [typeof(Box)] = (Parser<Box>(TryBox), "the four numbers left, bottom, right, top"),
        [typeof(FloatRange)] = (Parser<FloatRange>(TryRange), "a number or a range, such as 0.5..1"),
        [typeof(LayerMask)] = (Parser<LayerMask>(TryMask), "names of layers with commas between them"),
        [typeof(Color)] = (Parser<Color>(TryColor), "a colour, such as #ffc07a, or a name from palettes.xml"),
        [typeof(Curve)] = (Parser<Curve>(TryCurve), "times and values, such as 0 0, 0.5 1, 1 0"),
        [typeof(Gradient)] = (Parser<Gradient>(TryGradient), "times and colours, such as 0 #fff, 1 #fff0"),
    };

    /// <summary>Sets how a type is written, and how errors describe it.</summary>
    public static void Add<T>(string expected, TextParser<T> parser) => (TextForm<T>.Parser, TextForm<T>.Expected) = (parser, expected);

    internal static (Delegate? Parser, string Expected) For(Type type)
    {
        if (Known.TryGetValue(type, out var known))
            return known;

        if (type.IsEnum)
            return (Make(nameof(EnumParser), type), "one of " + string.Join(", ", Enum.GetNames(type)));

        if (Nullable.GetUnderlyingType(type) is { } inner)
            return (Make(nameof(NullableParser), inner), For(inner).Expected);

        if (type.IsArray || (type.IsGenericType && type.GetGenericTypeDefinition() is var open
            && (open == typeof(List<>) || open == typeof(IReadOnlyList<>) || open == typeof(IList<>))))
        {
            var item = type.IsArray ? type.GetElementType()! : type.GenericTypeArguments[0];
            var (parser, expected) = For(item);
            return (parser is null ? null : Make(type.IsArray ? nameof(ArrayParser) : nameof(ListParser), item, type),
                $"a list, each item {expected}");
        }

        var method = type.GetMethod("TryParse", BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic,
            [typeof(string), type.MakeByRefType()]);
        return (method?.CreateDelegate(typeof(TextParser<>).MakeGenericType(type)), type.Name);
    }

    /// <summary>Reads a value whose type is known only at run time.</summary>
    internal static object? Parse(Type type, string text)
    {
        object?[] given = [text, null];
        var parser = (Delegate?)typeof(TextForm<>).MakeGenericType(type).GetProperty(nameof(TextForm<>.Parser))!.GetValue(null);
        return parser?.DynamicInvoke(given) is true ? given[1] : throw new FormatException($"'{text}' is no {type.Name}");
    }

    internal static bool TryNumber(ReadOnlySpan<char> text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);

    /// <summary>Reads as many numbers as there is room for, with spaces between them, and no more.</summary>
    internal static bool TryNumbers(ReadOnlySpan<char> text, Span<float> numbers)
    {
        var count = 0;
        foreach (var part in text.Split(' '))
        {
            if (text[part].IsEmpty)
                continue;
            if (count == numbers.Length || !TryNumber(text[part], out numbers[count]))
                return false;

            count++;
        }
        return count == numbers.Length;
    }

    private static TextParser<T> Parser<T>(TextParser<T> parser) => parser;

    private static Delegate Make(string method, params Type[] types) =>
        (Delegate)typeof(TextForms).GetMethod(method, BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(types).Invoke(null,
            null)!;

    // Enum.TryParse also takes numbers, which nobody could read in a file.
    private static TextParser<T> EnumParser<T>() where T : struct, Enum => static (string text, out T value) =>
    {
        value = default;
        return text.Length > 0 && (char.IsLetter(text[0]) || text[0] == '_') && Enum.TryParse(text, out value);
    };

    private static TextParser<T?> NullableParser<T>() where T : struct => static (string text, out T? value) =>
    {
        var fits = TextForm<T>.Parser!(text, out var inner);
        value = inner;
        return fits;
    };

    private static TextParser<TList> ListParser<T, TList>() => static (string text, [MaybeNullWhen(false)] out TList value) =>
    {
        var fits = TryList<T>(text, out var list);
        value = (TList)(object)list;
        return fits;
    };

    private static TextParser<T[]> ArrayParser<T, TArray>() => static (string text, [MaybeNullWhen(false)] out T[] value) =>
    {
        var fits = TryList<T>(text, out var list);
        value = [.. list];
        return fits;
    };

    private static bool TryList<T>(string text, out List<T> list)
    {
        list = [];
        foreach (var part in text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (!TextForm<T>.Parser!(part, out var item))
                return false;

            list.Add(item);
        }
        return true;
    }

    private static bool TryVector(string text, out Vector2 value)
    {
        Span<float> numbers = stackalloc float[2];
        var fits = TryNumbers(text, numbers);
        value = new(numbers[0], numbers[1]);
        return fits;
    }

    private static bool TryBox(string text, out Box value)
    {
        Span<float> numbers = stackalloc float[4];
        var fits = TryNumbers(text, numbers);
        value = new(numbers[0], numbers[1], numbers[2], numbers[3]);
        return fits && !value.IsEmpty;
    }

    private static bool TryRange(string text, out FloatRange value)
    {
        value = default;
        var dots = text.IndexOf("..", StringComparison.Ordinal);
        if (!TryNumber(dots < 0 ? text : text.AsSpan(0, dots), out var min))
            return false;

        var max = min;
        var fits = dots < 0 || TryNumber(text.AsSpan(dots + 2), out max);
        value = new(min, max);
        return fits && min <= max;
    }

    private static bool TryMask(string text, out LayerMask value)
    {
        value = LayerMask.None;
        foreach (var name in text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (Layers.Find(name) is not (>= 0 and var layer))
                return false;

            value |= LayerMask.OfLayer(layer);
        }
        return true;
    }

    private static bool TryColor(string text, out Color value) =>
        text.StartsWith('#') ? Color.TryParse(text, out value) : Palettes.FindColor(text, out value);

    private static bool TryCurve(string text, [MaybeNullWhen(false)] out Curve value)
    {
        value = null;
        if (TryNumber(text, out var always))
        {
            value = Curve.Constant(always);
            return true;
        }

        if (!TryList<Vector2>(WithoutStep(text, out var steps), out var keys) || keys.Count == 0)
            return false;

        value = new(keys, steps);
        return true;
    }

    private static bool TryGradient(string text, [MaybeNullWhen(false)] out Gradient value)
    {
        value = null;
        if (TextForm<Color>.Parser!(text, out var always))
        {
            value = Gradient.Constant(always);
            return true;
        }

        var keys = new List<GradientKey>();
        text = WithoutStep(text, out var steps);
        foreach (var key in text.Split(',', StringSplitOptions.TrimEntries))
        {
            var space = key.IndexOf(' ');
            if (space < 0 || !TryNumber(key.AsSpan(0, space), out var time)
                || !TextForm<Color>.Parser!(key[(space + 1)..].Trim(), out var color))
                return false;

            keys.Add(new(time, color));
        }
        value = new(keys, steps);
        return true;
    }

    private static string WithoutStep(string text, out bool steps)
    {
        var comma = text.LastIndexOf(',');
        steps = comma >= 0 && text.AsSpan(comma + 1).Trim() is "step";
        return steps ? text[..comma] : text;
    }
}

/// <summary>The text form of one type; the parser is null where nothing can be written.</summary>
internal static class TextForm<T>
{
    static TextForm()
    {
        var (parser, expected) = TextForms.For(typeof(T));
        (Parser, Expected) = ((TextParser<T>?)parser, expected);
    }

    public static TextParser<T>? Parser { get; set; }

    public static string Expected { get; set; }
}

/*
 * Parses attribute texts into small trees of values and reads them against a model. BoundWords is
 * fixed text, BoundPath follows a path and may convert or negate, BoundText joins its parts into
 * one string, and BoundList gathers them as arguments. The last two remember what their parts gave
 * and return the same string or list until a part changes. Fresh therefore makes new ones of
 * these, while the other two return themselves.
 */
namespace Drovane.Engine;

/// <summary>What an attribute says with braces: one value, a text with values in it, or a list of arguments.</summary>
internal abstract class BoundValue
{
    public abstract Value Read(object? model);

    /// <summary>The same with a memory of its own, for another copy of the widget.</summary>
    public abstract BoundValue Fresh();

    /// <summary>Reads a text such as "{Count | Bigger 3}" or "{Have} of {Need}".</summary>
    public static BoundValue Parse(string text, bool isList, ValuePath from)
    {
        // Commas split before braces are looked at, and each piece is parsed on its own: "3,
        // {Count}" gives the words "3" and a path.
        if (isList)
            return new BoundList([.. text.Split(',', StringSplitOptions.TrimEntries).Select(part => Parse(part, false, from))]);

        var parts = new List<BoundValue>();
        for (var i = 0; i < text.Length;)
        {
            // "{Have} of {Need}" becomes path, words, path: at i = 0 a brace opens at once, at i =
            // 6 the next one is at 10, so the four characters between are words.
            var open = text.IndexOf('{', i);
            if (open != i)
            {
                var words = open < 0 ? text[i..] : text[i..open];
                parts.Add(new BoundWords(words));
                i += words.Length;
                continue;
            }

            var close = text.IndexOf('}', i);
            if (close < 0)
                throw new FormatException("'{' without '}'");

            parts.Add(BoundPath.Parse(text[(i + 1)..close], from));
            i = close + 1;
        }
        // A lone part is returned as it is, so "{Count}" keeps the type of its value instead of
        // becoming text.
        return parts.Count == 1 ? parts[0] : new BoundText(parts);
    }
}

internal sealed class BoundWords(string text) : BoundValue
{
    public override Value Read(object? model) => Value.Of(text);

    public override BoundValue Fresh() => this;
}

/// <summary>A value of the model, turned by a converter or into its opposite.</summary>
internal sealed class BoundPath(ValuePath path, bool isNot, string? converter, string? argument) : BoundValue
{
    /// <summary>
    /// The value type met last and the converter found for it; a new search is needed only when the
    /// type changes.
    /// </summary>
    private (Type? For, Converter? Call) _last;

    public ValuePath Path => path;

    public bool IsNot => isNot;

    public string? ConverterName => converter;

    public string? Argument => argument;

    public static BoundPath Parse(string text, ValuePath from)
    {
        var bar = text.IndexOf('|');
        // "Count | Bigger 3" gives the source "Count" and the conversion "Bigger 3", whose first
        // space later parts the name from the argument "3".
        var (source, conversion) = bar < 0 ? (text.Trim(), null) : (text[..bar].Trim(), text[(bar + 1)..].Trim());
        var isNot = source.StartsWith('!');
        if (isNot)
            source = source[1..].Trim();
        // A bar with nothing behind it is refused just as a missing path is.
        if (source.Length == 0 || conversion is "")
            throw new FormatException($"'{{{text}}}' lacks a name");

        // While the markup is read nobody waits; while a screen opens somebody does.
        if (conversion is not null)
            Converter.Prepare();
        var space = conversion?.IndexOf(' ') ?? -1;
        return new(from.Then(ValuePath.Parse(source)), isNot, space < 0 ? conversion : conversion![..space],
            space < 0 ? null : conversion![(space + 1)..].Trim());
    }

    public override Value Read(object? model)
    {
        var value = path.Read(model);
        // Null skips the converter; with a ! it then counts as false and yields true.
        if (converter is not null && !value.IsNull)
        {
            if (_last.For != value.Type)
                _last = (value.Type, FindConverter(value.Type!));
            value = _last.Call!.Convert(value);
        }
        return isNot ? Value.Of(!Conversion.IsTrue(value)) : value;
    }

    public override BoundValue Fresh() => this;

    private Converter FindConverter(Type type) => Converter.Of(
        Converter.Find(converter!, argument is not null, type)
            ?? throw new MissingMethodException($"no converter {converter} takes a {type.Name}"), argument);
}

/// <summary>Words with values between them.</summary>
internal sealed class BoundText(IReadOnlyList<BoundValue> parts) : BoundValue
{
    private readonly Kept[] _kept = new Kept[parts.Count];
    private string? _text;

    public IReadOnlyList<BoundValue> Parts => parts;

    public override Value Read(object? model)
    {
        for (var i = 0; i < parts.Count; i++)
        {
            var value = parts[i].Read(model);
            // Once a part has changed, _text is null, and the parts after it are converted again
            // whether they changed or not.
            if (_text is not null && _kept[i].From.IsSame(value))
                continue;

            _kept[i] = new() { From = value, Result = Conversion.ToText(value) };
            _text = null;
        }
        return Value.Of(_text ??= string.Concat(_kept.Select(k => (string)k.Result!)));
    }

    public override BoundValue Fresh() => new BoundText(parts);
}

/// <summary>The arguments of a text.</summary>
internal sealed class BoundList(IReadOnlyList<BoundValue> parts) : BoundValue
{
    private readonly Value[] _last = new Value[parts.Count];
    private object?[]? _list;

    public IReadOnlyList<BoundValue> Parts => parts;

    public override Value Read(object? model)
    {
        for (var i = 0; i < parts.Count; i++)
        {
            var value = parts[i].Read(model);
            // A sole part that already is a list supplies all the arguments at once. Lists of
            // classes match here, lists of structs such as int don't.
            if (parts.Count == 1 && value.Reference is IReadOnlyList<object>)
                return value;
            if (_list is not null && _last[i].IsSame(value))
                continue;

            _last[i] = value;
            _list = null;
        }
        return Value.Of(_list ??= [.. _last.Select(v => v.Boxed())]);
    }

    public override BoundValue Fresh() => new BoundList(parts);
}

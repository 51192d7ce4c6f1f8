/*
 * Holds the ways to write a whole value; JsonPageWriter picks one by the value's type and keeps
 * it. Objects go through their members and collections through their items, and each value returns
 * to the page, which finds the cell or shape for it. The namesClass flag passes through a
 * collection to its items, where the class name is written.
 */
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Drovane.Foundation;

/// <summary>How the values of one type are written.</summary>
internal abstract class JsonShape
{
    /// <summary>
    /// The value isn't null and is exactly of the shape's type: the page writes null itself and
    /// looks shapes up by GetType.
    /// </summary>
    public abstract void Write(JsonPageWriter page, object value, bool namesClass);

    /// <summary>Has the code compiled that writes it. It is made for each type, and found by reflection.</summary>
    public virtual void Expect(Precompiler compiler) => compiler.Compile(GetType());
}

internal sealed class LibraryShape : JsonShape
{
    public override void Write(JsonPageWriter page, object value, bool namesClass) => page.WriteByLibrary(value, namesClass);
}

internal sealed class ObjectShape<T> : JsonShape
{
    private readonly JsonMember<T>?[] _members;
    private readonly bool _isForLibrary;

    public ObjectShape(JsonObjectContract contract, DefaultValueHandling usualDefaults)
    {
        // A member's own setting wins over the usual one. The flag test also accepts
        // IgnoreAndPopulate, which contains Ignore.
        _members =
        [
            .. contract.Properties.Where(static member => member is { Ignored: false, Readable: true }).Select(member =>
                JsonMember<T>.For(member, (member.DefaultValueHandling ?? usualDefaults).HasFlag(DefaultValueHandling.Ignore))),
        ];
        // One member that only the library can write sends the whole object there.
        _isForLibrary = _members.Contains(null);
    }

    public override void Write(JsonPageWriter page, object value, bool namesClass) => Write(page, (T)value, namesClass);

    public override void Expect(Precompiler compiler)
    {
        base.Expect(compiler);
        // Each member has a class of its own for its value type, which compiling the shape doesn't
        // cover.
        foreach (var member in _members)
            if (member is not null)
                compiler.Compile(member.GetType());
    }

    public void Write(JsonPageWriter page, T value, bool namesClass)
    {
        // Must come before the opening brace, since the library writes the braces too.
        if (_isForLibrary)
        {
            page.WriteByLibrary(value!, namesClass);
            return;
        }

        page.Text.WriteStartObject();
        if (namesClass)
        {
            page.Text.WritePropertyName(INamesClass.Tag, escape: false);
            // The short name, without namespace, is what KnownTypesConverter compares when it
            // reads.
            page.Text.WriteValue(typeof(T).Name);
        }
        foreach (var member in _members)
            member!.Write(page, ref value);
        page.Text.WriteEndObject();
    }
}

internal sealed class ListShape<T> : JsonShape
{
    public override void Write(JsonPageWriter page, object value, bool namesClass)
    {
        page.Text.WriteStartArray();
        // A list that changes during the loop makes it throw with the array still open; JsonPage
        // then drops the writer.
        foreach (var item in (List<T>)value)
            page.Write(item, namesClass);
        page.Text.WriteEndArray();
    }
}

internal sealed class ArrayShape<T> : JsonShape
{
    public override void Write(JsonPageWriter page, object value, bool namesClass)
    {
        page.Text.WriteStartArray();
        foreach (var item in (T[])value)
            page.Write(item, namesClass);
        page.Text.WriteEndArray();
    }
}

internal sealed class DictionaryShape<TKey, TValue>(JsonDictionaryContract contract) : JsonShape where TKey : notnull
{
    // A text for each number or name that was ever a key.
    private readonly Dictionary<TKey, string> _names = [];

    public override void Write(JsonPageWriter page, object value, bool namesClass)
    {
        page.Text.WriteStartObject();
        foreach (var (key, item) in (Dictionary<TKey, TValue>)value)
        {
            // Names are escaped here, unlike those of members, because a string key can hold any
            // character.
            page.Text.WritePropertyName(key as string ?? GetName(key));
            page.Write(item, namesClass);
        }
        page.Text.WriteEndObject();
    }

    private string GetName(TKey key)
    {
        // The resolver runs once for each key, and its answer is kept as long as the shape.
        if (!_names.TryGetValue(key, out var name))
            _names[key] = name = contract.DictionaryKeyResolver!(string.Create(CultureInfo.InvariantCulture, $"{key}"));
        return name;
    }
}

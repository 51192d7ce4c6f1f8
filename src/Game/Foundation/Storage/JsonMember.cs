/*
 * Writes one property of an object through a typed getter delegate. For checks that the contract
 * asks for nothing that this code can't do, then builds the class for owner and value by
 * reflection. When it gives null, ObjectShape leaves the whole object to the library.
 */
using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace Drovane.Foundation;

/// <summary>How one member of a type is written.</summary>
internal abstract class JsonMember<TOwner>
{
    /// <summary>Null when only the library knows how.</summary>
    public static JsonMember<TOwner>? For(JsonProperty property, bool skipsDefault)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // A converter that can't write matters only for reading, so it doesn't stand in the way. A
        // field isn't found by GetProperty and gives null.
        return property is { ShouldSerialize: null, GetIsSpecified: null, DefaultValue: null, ItemConverter: null or INamesClass }
            && property.Converter is null or INamesClass or { CanWrite: false }
            && property.DeclaringType?.GetProperty(property.UnderlyingName!, own) is { GetMethod: { } getter, PropertyType: var type }
            ? (JsonMember<TOwner>)Activator.CreateInstance(
                typeof(JsonMember<,>).MakeGenericType(typeof(TOwner), type), property, skipsDefault, getter)!
            : null;
    }

    public abstract void Write(JsonPageWriter page, ref TOwner owner);
}

internal sealed class JsonMember<TOwner, TValue>(JsonProperty property, bool skipsDefault, MethodInfo getter) : JsonMember<TOwner>
{
    private readonly string _name = property.PropertyName!;
    private readonly bool _namesClass = property.Converter is INamesClass || property.ItemConverter is INamesClass;
    /// <summary>
    /// A getter takes a class instance by value but a struct by reference, so exactly one of the
    /// two delegates is set.
    /// </summary>
    private readonly OfClass? _ofClass = typeof(TOwner).IsValueType ? null : getter.CreateDelegate<OfClass>();
    private readonly OfStruct? _ofStruct = typeof(TOwner).IsValueType ? getter.CreateDelegate<OfStruct>() : null;

    private delegate TValue OfClass(TOwner owner);

    private delegate TValue OfStruct(ref TOwner owner);

    public override void Write(JsonPageWriter page, ref TOwner owner)
    {
        var value = _ofClass is not null ? _ofClass(owner) : _ofStruct!(ref owner);
        // An int of 0 or a null string is left out, but an empty string or an int? that holds 0 is
        // written.
        if (skipsDefault && EqualityComparer<TValue>.Default.Equals(value, default))
            return;

        page.Text.WritePropertyName(_name, escape: false);
        page.Write(value, _namesClass);
    }
}

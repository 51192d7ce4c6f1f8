using System.Globalization;
using System.Reflection;

namespace Drovane.Foundation;

/// <summary>Finds properties by the paths that game data uses.</summary>
public static class ReflectionHelpers
{
    public static bool IsNumericType(object? o) =>
        o is sbyte or byte or short or ushort or int or uint or long or ulong or float or double or decimal;

    public static bool IsListProperty(PropertyInfo property) => IsGeneric(property.PropertyType, typeof(IList<>));

    public static bool IsDictionaryProperty(PropertyInfo property) => IsGeneric(property.PropertyType, typeof(IDictionary<,>));

    /// <summary>
    /// The last property of a path such as <c>Levels[Id=Cellar].Name</c> with the object that has it. A path that ends
    /// with a selector gives the selected object and no property. Nothing when no element is selected or the way
    /// there is empty. Fails with an <see cref="ArgumentException"/> when the path names what doesn't exist.
    /// </summary>
    public static (object? Owner, PropertyInfo? Property) GetPropertyAndValueByPath(object? obj, string path)
    {
        PropertyInfo? property = null;
        var owner = obj;
        while (path != "")
        {
            if (obj is null)
                return (null, null);

            var (segment, rest) = SplitFirst(path);
            var bracket = segment.IndexOf('[');
            var isSelector = bracket >= 0 && segment.Contains(']');
            var name = isSelector ? segment[..bracket] : segment;
            property = obj.GetType().GetProperty(name) ?? throw new ArgumentException($"Property {name} not found in {path}");
            owner = obj;
            obj = property.GetValue(obj);
            if (isSelector)
            {
                obj = Select(obj, property, segment[(bracket + 1)..segment.IndexOf(']')], path);
                if (obj is null)
                    return (null, null);

                (owner, property) = (obj, null);
            }

            path = rest;
        }

        return (owner, property);
    }

    // A point inside brackets belongs to the selector's value.
    private static (string First, string Remainder) SplitFirst(string path)
    {
        var point = path.IndexOf('.');
        var close = path.IndexOf(']');
        if (point > path.IndexOf('[') && path.Contains('[') && point < close)
            point = path.IndexOf('.', close);
        return point < 0 ? (path, "") : (path[..point], path[(point + 1)..]);
    }

    private static object? Select(object? list, PropertyInfo property, string selector, string path)
    {
        var parts = selector.Split('=', 2, StringSplitOptions.TrimEntries);
        if (parts.Length < 2)
            throw new ArgumentException($"Invalid indexer {selector}, no '=' found");
        if (IsDictionaryProperty(property))
            throw new NotSupportedException($"Property {property.Name} in {path}: IDictionary<> not supported");
        if (!IsListProperty(property))
            throw new ArgumentException($"Property {property.Name} in {path} is neither IList<> nor IDictionary<>");

        foreach (var element in list as System.Collections.IEnumerable ?? Array.Empty<object>())
        {
            var key = element.GetType().GetProperty(parts[0])
                ?? throw new ArgumentException($"Key property {parts[0]} not found in object in {path}");
            if (Convert.ToString(key.GetValue(element), CultureInfo.InvariantCulture) == parts[1])
                return element;
        }

        return null;
    }

    private static bool IsGeneric(Type type, Type definition) => type.IsGenericType
        && type.GetInterfaces().Append(type).Any(i => i.IsGenericType && i.GetGenericTypeDefinition() == definition);
}

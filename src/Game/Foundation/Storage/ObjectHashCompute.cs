using System.Collections;
using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;

namespace Drovane.Foundation;

/// <summary>Keeps a property out of <see cref="ObjectHashCompute"/>.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class IgnoreForHashAttribute : Attribute;

/// <summary>Makes a property of the hashed object itself count, with all that hangs on it.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class IncludeRecursivelyForHashAttribute : Attribute;

/// <summary>Tells whether anything in a tree of objects has changed, from the members that would be stored.</summary>
public sealed class ObjectHashCompute
{
    private const ulong Factor = 397;
    private const BindingFlags AllInstance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private readonly Dictionary<Type, List<MemberInfo>> _members = [];
    private readonly HashSet<object> _visited = new(ReferenceEqualityComparer.Instance);
    private ulong _hash;

    public ulong ComputeHash(object originalObject)
    {
        if (IsValue(originalObject))
            throw new ArgumentException("ObjectHashCompute: root object can not be of primitive type");
        if (originalObject is IEnumerable)
            throw new ArgumentException("ObjectHashCompute: root object can not be enumerable type");

        _hash = 0;
        _visited.Clear();
        AddMembers(originalObject, isRoot: true);
        return _hash;
    }

    private static bool IsValue(object value) => value is string or decimal || value.GetType().IsPrimitive;

    private void Add(object? value)
    {
        if (value is null or Delegate)
            return;

        if (IsValue(value))
            Mix(value);
        else if (value is IEnumerable elements)
            foreach (var element in elements)
                Add(element);
        else
            AddMembers(value, isRoot: false);
    }

    private void AddMembers(object o, bool isRoot)
    {
        if (!o.GetType().IsValueType && !_visited.Add(o))
            return;

        if (!_members.TryGetValue(o.GetType(), out var members))
            _members[o.GetType()] = members = Select(o.GetType(), isRoot);
        foreach (var member in members)
        {
            Mix(member.Name);
            Add(member is PropertyInfo property ? property.GetValue(o) : ((FieldInfo)member).GetValue(o));
        }
    }

    private static List<MemberInfo> Select(Type type, bool isRoot)
    {
        var properties = type.GetProperties(AllInstance).Where(property => IsStored(property)
            && (!isRoot || property.IsDefined(typeof(IncludeRecursivelyForHashAttribute))));
        var fields = isRoot ? [] : type.GetFields(AllInstance).Where(field => field.IsDefined(typeof(JsonPropertyAttribute)));
        return [.. properties, .. fields];
    }

    private static bool IsStored(PropertyInfo property) =>
        !property.IsDefined(typeof(IgnoreForHashAttribute)) && !property.IsDefined(typeof(JsonIgnoreAttribute))
        && property.GetIndexParameters().Length == 0
        && (property.IsDefined(typeof(JsonPropertyAttribute)) || (property.CanRead && property.SetMethod is null or { IsPublic: true }));

    private void Mix(object value) => _hash = unchecked(_hash * Factor) ^ value switch
    {
        bool yes => yes ? 1UL : 0UL,
        char letter => letter,
        int number => unchecked((uint)number),
        long number => unchecked((ulong)number),
        short number => unchecked((ushort)number),
        sbyte number => unchecked((byte)number),
        string or float or double or decimal => SumOfLetters(Convert.ToString(value, CultureInfo.InvariantCulture)!),
        _ => Convert.ToUInt64(value, CultureInfo.InvariantCulture),
    };

    private static ulong SumOfLetters(string text)
    {
        var sum = 0UL;
        foreach (var letter in text)
            sum += letter;
        return sum;
    }
}

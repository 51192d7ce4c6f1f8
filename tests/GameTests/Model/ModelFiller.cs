/*
 * Builds test objects by reflection, so that a saved model has a recognisable value in its
 * members. Fill starts at Make, which picks a value by type and hands classes to MakeObject; that
 * one recurses through FillCollection or FillMembers. SavedTypes walks the same graph without
 * building it. Both rely on SavedMembers for what JSON would store and on Implementations for
 * interfaces. An instance keeps its counter and its path of open types between calls.
 */
using System.Collections;
using System.Reflection;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps;
using Newtonsoft.Json;

namespace Drovane.GameTests.Model;

/// <summary>Gives every saved member of an object, and of all below it, a value of its own.</summary>
internal sealed class ModelFiller
{
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// An interface can't be constructed, so a saved member declared as one needs an entry here, or
    /// Activator.CreateInstance throws.
    /// </summary>
    private static readonly Dictionary<Type, Type> Implementations = new()
    {
        [typeof(IRechargeCurrencyModel)] = typeof(RechargeCurrencySimpleModel),
        [typeof(IRareOfferModel)] = typeof(RareOfferFuseModel),
    };

    /// <summary>
    /// Types being built, from the root down to the current one; MakeObject uses it to stop endless
    /// recursion.
    /// </summary>
    private readonly Stack<Type> _path = new();
    /// <summary>
    /// Raised before use, so the first value is 2 and numbers don't coincide with the defaults 0
    /// and 1.
    /// </summary>
    private int _last = 1;

    public T Fill<T>() => (T)Make(typeof(T))!;

    /// <summary>All classes of the game that a saved object can hold.</summary>
    public static HashSet<Type> SavedTypes(Type root)
    {
        var found = new HashSet<Type>();
        Visit(root);
        return found;

        void Visit(Type type)
        {
            type = Implementations.GetValueOrDefault(type, type);
            // Looks inside generics first: List itself isn't a game class, but its element type
            // may be.
            foreach (var argument in type.GetGenericArguments())
                Visit(argument);
            // A type is added before its members are visited, which ends cycles between classes.
            if (type.Assembly != typeof(ModelFiller).Assembly && type.Namespace?.StartsWith("Drovane") == true && type.IsClass
                && found.Add(type))
                foreach (var member in SavedMembers(type))
                    Visit(TypeOf(member));
        }
    }

    /// <summary>
    /// Takes public members, or only marked ones under OptIn; JsonIgnore beats both. It climbs the
    /// base classes level by level because reflection on a derived type leaves out the private
    /// members of its bases.
    /// </summary>
    private static IEnumerable<MemberInfo> SavedMembers(Type type)
    {
        var onlyMarked = type.GetCustomAttribute<JsonObjectAttribute>()?.MemberSerialization == MemberSerialization.OptIn;
        for (var level = type; level != typeof(object) && level is not null; level = level.BaseType)
            foreach (var member in level.GetMembers(Members | BindingFlags.DeclaredOnly))
            {
                var marked = member.IsDefined(typeof(JsonPropertyAttribute));
                var isPublic = member is PropertyInfo { GetMethod.IsPublic: true } or FieldInfo { IsPublic: true };
                if ((marked || (isPublic && !onlyMarked)) && !member.IsDefined(typeof(JsonIgnoreAttribute)))
                    yield return member;
            }
    }

    private static Type TypeOf(MemberInfo member) =>
        member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType;

    private object? Make(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        type = Implementations.GetValueOrDefault(type, type);
        if (type == typeof(string))
            return $"text{++_last}";
        if (type == typeof(bool))
            return true;
        if (type == typeof(DateTime))
            return new DateTime(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddMinutes(++_last);
        if (type == typeof(decimal))
            return ++_last + 0.99m;
        // Json.NET reads a whole number into an object member as long, so an int would not compare
        // equal after loading.
        if (type == typeof(object))
            return (long)++_last;
        // GetValues sorts by unsigned value, so the last one is nonzero if the enum has any
        // nonzero value.
        if (type.IsEnum)
            return Enum.GetValues(type).Cast<object>().Last();
        // The counter is shared, so a byte member reached after it passes 255 makes ChangeType
        // throw.
        if (type.IsPrimitive)
            return Convert.ChangeType(++_last, type);
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 3);
            for (var i = 0; i < array.Length; i++)
                array.SetValue(Make(type.GetElementType()!), i);
            return array;
        }

        return MakeObject(type);
    }

    private object? MakeObject(Type type)
    {
        // If A holds B and B holds A, the inner A becomes null.
        if (_path.Contains(type))
            return null;

        _path.Push(type);
        var constructor = type.GetConstructors().OrderBy(one => one.GetParameters().Length).FirstOrDefault();
        var made = constructor is null
            ? Activator.CreateInstance(type)!
            : constructor.Invoke([.. constructor.GetParameters().Select(parameter => Make(parameter.ParameterType))]);
        if (made is IDictionary or IList)
            FillCollection(made);
        else
            FillMembers(made);
        _path.Pop();
        return made;
    }

    private void FillCollection(object collection)
    {
        // The last argument is the element of a list or the value of a dictionary. The
        // collection's own class must be generic for this to work.
        var arguments = collection.GetType().GetGenericArguments();
        if (Make(arguments[^1]) is not { } value)
            return;
        if (collection is IDictionary dictionary)
            dictionary[Make(arguments[0])!] = value;
        else
            ((IList)collection).Add(value);
    }

    private void FillMembers(object made)
    {
        foreach (var member in SavedMembers(made.GetType()))
        {
            // A base class's private setter is visible only through the declaring type.
            var owner = member.DeclaringType!;
            if (owner.GetProperty(member.Name, Members) is { CanWrite: true } property)
                property.SetValue(made, Make(property.PropertyType) ?? property.GetValue(made));
            else if (member is FieldInfo field)
                field.SetValue(made, Make(field.FieldType));
            else if (((PropertyInfo)member).GetValue(made) is { } collection and (IDictionary or IList) and not Array)
                FillCollection(collection);
        }
    }
}

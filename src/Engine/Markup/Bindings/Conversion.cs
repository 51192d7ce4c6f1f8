using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Drovane.Engine;

/// <summary>Turns what a model has into what a member needs.</summary>
internal static class Conversion
{
    private delegate bool ToStruct<T>(in Value value, out T result);

    /// <summary>False leaves the member as it is: nothing can't become a number.</summary>
    public static bool TryTo<T>(in Value value, ref Kept kept, out T? result)
    {
        if (Structs<T>.Way is { } way)
            return way(value, out result);

        // A kept null doesn't pass the type test, so a null result is worked out anew each time.
        if (!kept.From.IsSame(value) || kept.Result is not T)
            kept = new() { From = value, Result = ToObject(value, typeof(T)) };
        result = (T?)kept.Result;
        return true;
    }

    /// <summary>Nothing, no, zero and less, an empty text and an empty list are false.</summary>
    public static bool IsTrue(in Value value) => !value.IsNull && (ToDouble(value) is { } number ? number > 0d : value.Reference switch
    {
        string text => text.Length > 0,
        ICollection collection => collection.Count > 0,
        IEnumerable sequence => sequence.Cast<object?>().Any(),
        _ => true,
    });

    /// <summary>
    /// Only int, long, float and double follow Scope.NumberText; other numbers, such as decimal,
    /// use their own ToString.
    /// </summary>
    public static string ToText(in Value value) => value.Boxed() switch
    {
        null => "",
        string text => text,
        Enum name => name.ToString(),
        IFormattable number and (int or long or float or double) => Scope.NumberText(number),
        var other => other.ToString() ?? "",
    };

    /// <summary>Whether values of one type can ever become the other, for the content check.</summary>
    public static bool CanBe(Type from, Type to)
    {
        // A binding waits for a task and shows its result, so the result's type is what counts.
        if (from.IsGenericType && from.GetGenericTypeDefinition() == typeof(Task<>))
            from = from.GenericTypeArguments[0];
        to = Nullable.GetUnderlyingType(to) ?? to;
        // Text, bool and list take whatever comes, through ToText, IsTrue and the list of one. For
        // an object the real type shows only at run time, so it passes.
        return to.IsAssignableFrom(from) || from == typeof(object) || to == typeof(string) || to == typeof(bool)
            || to == typeof(IReadOnlyList<object>)
            || (from == typeof(string) && (Links.CanLeadTo(to) || TextForms.For(to).Parser is not null))
            || (to == typeof(Vector2) && IsNumber(from))
            || (IsNumber(to) && (IsNumber(from) || from == typeof(bool) || from.IsEnum));

        // An enum has the type code of its underlying number and must be ruled out first.
        static bool IsNumber(Type type) => !type.IsEnum && Type.GetTypeCode(type) is >= TypeCode.SByte and <= TypeCode.Decimal;
    }

    private static object? ToObject(in Value value, Type type)
    {
        // Has to come before the null test: for a string null becomes an empty text, for other
        // classes it stays null.
        if (type == typeof(string))
            return ToText(value);
        if (value.IsNull || type == typeof(object))
            return value.Boxed();
        if (type == typeof(IReadOnlyList<object>))
            return new[] { value.Boxed() };
        if (value.Reference is string id)
            return Assets.Find(type, id);

        throw Unfit(value, type);
    }

    private static InvalidCastException Unfit(in Value value, Type type) => new($"a {value.Type?.Name} can't become a {type.Name}");

    private static bool ToBool(in Value value, out bool result)
    {
        result = IsTrue(value);
        return true;
    }

    private static bool ToNumber<T>(in Value value, out T result) where T : struct, INumberBase<T>
    {
        // Numbers out of range end at the limits and fractions are cut: for int, 3e9 gives
        // 2147483647 and 2.7 gives 2. Null returns false, which leaves the member alone.
        result = value.IsNull ? default : T.CreateSaturating(ToDouble(value) ?? throw Unfit(value, typeof(T)));
        return !value.IsNull;
    }

    // One number scales both ways.
    private static bool ToVector(in Value value, out Vector2 result)
    {
        if (value.IsNull || ToDouble(value) is not { } number)
            return FromText(value, out result);

        result = new((float)number);
        return true;
    }

    /// <summary>
    /// Null means "not a number". An enum shares its type code with int or another number, so a
    /// value held by reference passes by Small and is converted from its boxed form.
    /// </summary>
    private static double? ToDouble(in Value value) => Type.GetTypeCode(value.Type) switch
    {
        TypeCode.Boolean when value.TryGet(out bool yes) => yes ? 1d : 0d,
        TypeCode.Int32 when value.Reference is null => value.Small<int>(),
        TypeCode.Int64 when value.Reference is null => value.Small<long>(),
        TypeCode.Single when value.Reference is null => value.Small<float>(),
        TypeCode.Double when value.Reference is null => value.Small<double>(),
        TypeCode.String or TypeCode.Object or TypeCode.Empty or TypeCode.DateTime => null,
        _ => Convert.ToDouble(value.Boxed(), CultureInfo.InvariantCulture),
    };

    private static bool ToNullable<T>(in Value value, out T? result) where T : struct
    {
        // Null is a proper result here, so the answer is true, where ToNumber would say false and
        // leave the member alone.
        result = null;
        if (value.IsNull)
            return true;

        if (!value.TryGet(out T inner))
            (Structs<T>.Way ?? throw Unfit(value, typeof(T)))(value, out inner);
        result = inner;
        return true;
    }

    private static bool FromText<T>(in Value value, out T result) where T : struct
    {
        result = default;
        if (value.IsNull)
            return false;
        if (value.Reference is string text && TextForm<T>.Parser is { } parser && parser(text, out result))
            return true;

        throw Unfit(value, typeof(T));
    }

    private static class Structs<T>
    {
        /// <summary>Null for classes.</summary>
        public static readonly ToStruct<T>? Way = !typeof(T).IsValueType ? null : (ToStruct<T>)Choose();

        private static Delegate Choose()
        {
            var type = typeof(T);
            if (type == typeof(bool))
                return (ToStruct<bool>)ToBool;
            if (type == typeof(Vector2))
                return (ToStruct<Vector2>)ToVector;

            // int takes ToNumber, int? takes ToNullable with int, and other structs such as enums
            // take FromText.
            var (method, inner) = type == typeof(int) || type == typeof(long) || type == typeof(float) || type == typeof(double)
                ? (nameof(ToNumber), type)
                : Nullable.GetUnderlyingType(type) is { } underlying ? (nameof(ToNullable), underlying) : (nameof(FromText), type);
            // Looked up by name because T lacks the constraints these methods ask for. They must
            // stay private and without overloads, or GetMethod no longer finds the one meant.
            return typeof(Conversion).GetMethod(method, BindingFlags.Static | BindingFlags.NonPublic)!
                .MakeGenericMethod(inner).CreateDelegate<ToStruct<T>>();
        }
    }
}

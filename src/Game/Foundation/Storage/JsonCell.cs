/*
 * Finds for each type the delegate that writes its values. JsonCell asks JsonCells.Find once, on
 * first use of the type, and keeps the answer in a static field. Plain values go straight to the
 * text, a nullable goes on to the cell of its inner type, and the rest return to the page, which
 * looks up a shape.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Drovane.Foundation;

/// <summary>Writes one value of that type, be it a member's, an item's or an entry's.</summary>
internal static class JsonCell<T>
{
    public static readonly Action<JsonPageWriter, T> Write = (Action<JsonPageWriter, T>)JsonCells.Find(typeof(T));
}

internal static class JsonCells
{
    private static readonly Delegate[] Plain =
    [
        static (JsonPageWriter page, string? value) => page.Text.WriteValue(value),
        static (JsonPageWriter page, int value) => page.Text.WriteValue(value),
        static (JsonPageWriter page, long value) => page.Text.WriteValue(value),
        static (JsonPageWriter page, bool value) => page.Text.WriteValue(value),
        static (JsonPageWriter page, float value) => page.Text.WriteValue(value),
        static (JsonPageWriter page, double value) => page.Text.WriteValue(value),
        static (JsonPageWriter page, DateTime value) => page.Text.WriteValue(value),
    ];

    public static Delegate Find(Type type)
    {
        // Each entry is an Action of JsonPageWriter and a value type, so argument 1 is the type it
        // writes.
        if (Array.Find(Plain, write => write.GetType().GenericTypeArguments[1] == type) is { } plain)
            return plain;
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return Make(nameof(WriteNullable), inner);
        // An enumeration over another type, such as byte, goes on to WriteStruct.
        if (type.IsEnum && Enum.GetUnderlyingType(type) == typeof(int))
            return Make(nameof(WriteEnum), type);

        return Make(type.IsValueType ? nameof(WriteStruct) : nameof(WriteObject), type);

        // The method is made for one type and the delegate for the other: for int? that is
        // WriteNullable of int, held as an action on int?.
        Delegate Make(string method, Type of) => typeof(JsonCells).GetMethod(method, BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(of).CreateDelegate(typeof(Action<,>).MakeGenericType(typeof(JsonPageWriter), type));
    }

    private static void WriteNullable<T>(JsonPageWriter page, T? value) where T : struct
    {
        if (value is { } given)
            JsonCell<T>.Write(page, given);
        else
            page.Text.WriteNull();
    }

    /// <summary>
    /// Reads the value's four bytes as an int without boxing, which holds only because Find has
    /// checked the underlying type.
    /// </summary>
    private static void WriteEnum<T>(JsonPageWriter page, T value) where T : struct => page.Text.WriteValue(Unsafe.As<T, int>(ref value));

    private static void WriteObject<T>(JsonPageWriter page, T value) where T : class? => page.WriteObject(value);

    private static void WriteStruct<T>(JsonPageWriter page, T value) where T : struct => page.WriteStruct(value);
}

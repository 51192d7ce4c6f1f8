using Newtonsoft.Json.Serialization;

namespace Drovane.Foundation;

/// <summary>
/// A save reads thousands of numbers as objects, and nearly all of them are the same as the last time. Equal ones share a box.
/// </summary>
internal sealed class SharedBoxProvider<TOwner, TValue>(IValueProvider usual, Func<TOwner, TValue> read) : IValueProvider
    where TValue : struct
{
    public object GetValue(object target) => SharedBoxes<TValue>.Of(read((TOwner)target));

    public void SetValue(object target, object? value) => usual.SetValue(target, value);
}

internal static class SharedBoxes<T> where T : struct
{
    private static readonly object?[] Boxes = new object?[1024];

    public static object Of(T value)
    {
        var equality = EqualityComparer<T>.Default;
        ref var place = ref Boxes[(uint)equality.GetHashCode(value) % Boxes.Length];
        // Read once: other threads save too.
        if (place is { } box && equality.Equals((T)box, value))
            return box;

        box = value;
        place = box;
        return box;
    }
}

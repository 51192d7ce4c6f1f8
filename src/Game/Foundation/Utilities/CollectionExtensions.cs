namespace Drovane.Foundation;

public static class CollectionExtensions
{
    public static void AddIfNotEmpty<TKey>(this Dictionary<TKey, object> dictionary, TKey key, string? value) where TKey : notnull
    {
        if (!string.IsNullOrEmpty(value))
            dictionary.Add(key, value);
    }

    /// <summary>The items before it move one place back.</summary>
    public static void MoveItemAtIndexToFront<T>(this List<T> list, int index)
    {
        var item = list[index];
        list.RemoveAt(index);
        list.Insert(0, item);
    }
}

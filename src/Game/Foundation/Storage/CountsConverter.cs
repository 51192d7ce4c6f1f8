/*
 * Writes dictionaries of a few plain types to JSON by walking each one by its own type. The static
 * class keeps one converter for each supported pair of key and value types, and For gives the
 * first whose CanConvert accepts the dictionary's type, or null.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Drovane.Foundation;

/// <summary>Writes a dictionary of plain numbers as usual, but without an object for each entry. Reading is left to the library.</summary>
internal sealed class CountsConverter<TKey, TValue>(Action<JsonWriter, TValue> write) : JsonConverter where TKey : notnull
{
    /// <summary>
    /// With false here the library reads such dictionaries in its own way and doesn't call
    /// ReadJson.
    /// </summary>
    public override bool CanRead => false;

    /// <summary>
    /// Only this very type matches, because WriteJson casts to it.
    /// </summary>
    public override bool CanConvert(Type objectType) => objectType == typeof(Dictionary<TKey, TValue>);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        foreach (var (key, number) in (Dictionary<TKey, TValue>)value!)
        {
            // A number needs the invariant culture, or its minus sign could depend on the system's
            // language. The key 5 becomes "5".
            writer.WritePropertyName(key as string ?? string.Create(CultureInfo.InvariantCulture, $"{key}"));
            write(writer, number);
        }
        writer.WriteEndObject();
    }

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
        throw new NotSupportedException();
}

internal static class CountsConverter
{
    private static readonly JsonConverter[] All =
    [
        new CountsConverter<string, int>(static (writer, number) => writer.WriteValue(number)),
        new CountsConverter<string, long>(static (writer, number) => writer.WriteValue(number)),
        new CountsConverter<string, bool>(static (writer, value) => writer.WriteValue(value)),
        new CountsConverter<int, int>(static (writer, number) => writer.WriteValue(number)),
    ];

    /// <summary>Null when the library has to write such a dictionary.</summary>
    public static JsonConverter? For(Type dictionary) => Array.Find(All, converter => converter.CanConvert(dictionary));
}

using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Drovane.Foundation;

/// <summary>
/// Every JSON text of the game is read and written here, in one of two modes: complete, or without the members
/// that equal their type's default. Either way enumerations are numbers, as values and as keys.
/// </summary>
public static class JsonSerialization
{
    private static readonly StoredContractResolver Contracts = new();

    /// <summary>Everything is written.</summary>
    public static readonly JsonSerializerSettings Complete = new()
    {
        ContractResolver = Contracts,
        // Texts that look like dates stay the texts they are.
        DateParseHandling = DateParseHandling.None,
    };

    /// <summary>Leaves out members that equal their type's default, except those marked <see cref="AlwaysWriteAttribute"/>.</summary>
    public static readonly JsonSerializerSettings WithoutDefaults = new(Complete)
    {
        DefaultValueHandling = DefaultValueHandling.Ignore,
    };

    private static readonly JsonSerializerSettings WithoutNulls = new(Complete)
    {
        ContractResolver = new NullDroppingResolver(),
        NullValueHandling = NullValueHandling.Ignore,
    };

    /// <summary>
    /// Gets ready to read a class with all that it holds, which takes long the first time. Any thread may ask. Gives the types that it
    /// has found.
    /// </summary>
    public static IReadOnlyCollection<Type> Expect(Type type)
    {
        var seen = new HashSet<Type>();
        var next = new Stack<Type?>([type]);
        while (next.TryPop(out var found))
        {
            if (found is null || !seen.Add(found))
                continue;

            WithoutNulls.ContractResolver!.ResolveContract(found);
            switch (Contracts.ResolveContract(found))
            {
                case JsonObjectContract held:
                    foreach (var property in held.Properties)
                        if (!property.Ignored)
                            next.Push(property.PropertyType);
                    break;
                case JsonArrayContract list:
                    next.Push(list.CollectionItemType);
                    break;
                case JsonDictionaryContract table:
                    next.Push(table.DictionaryValueType);
                    break;
            }
        }
        return seen;
    }

    public static string SerializeObject(object? obj, Formatting formatting = Formatting.None) =>
        SerializeObject(obj, formatting, Complete);

    public static string SerializeObject(object? obj, Formatting formatting, JsonSerializerSettings settings) =>
        JsonConvert.SerializeObject(obj, formatting, settings);

    public static T? DeserializeObject<T>(string text) => JsonConvert.DeserializeObject<T>(text, Complete);

    /// <summary>A member that is null in the text keeps what its constructor gave it, and lists lose their null entries.</summary>
    public static T? DeserializeDroppingNulls<T>(string text) => JsonConvert.DeserializeObject<T>(text, WithoutNulls);

    public static object? DeserializeObject(string text, Type type) => JsonConvert.DeserializeObject(text, type, Complete);

    /// <summary>Reads a text that comes with the game; the type's default when there is none of that name.</summary>
    public static T? DeserializeObjectFromResources<T>(string path) =>
        Assets.Text(path) is { } text ? DeserializeObject<T>(text) : default;
}

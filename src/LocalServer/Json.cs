using System.Globalization;
using System.Text.Json;

namespace Drovane.Embedded;

/// <summary>Reads requests and arguments as strictly as the real server does.</summary>
internal static class Json
{
    public static JsonArray ToJsonArray(this IEnumerable<JsonNode?> items) => new([.. items]);

    public static IEnumerable<JsonNode> Items(this JsonNode? list) => list switch
    {
        null => [],
        JsonArray items => items.Select(item => item ?? throw Expected("a list without gaps")),
        _ => throw Expected("a list"),
    };

    public static string? OptionalText(this JsonNode? node) =>
        node is null ? null : node.GetValueKind() == JsonValueKind.String ? (string)node! : throw Expected("a text");

    /// <summary>A text that isn't empty.</summary>
    public static string Name(this JsonNode? node, int longest = 128) =>
        node.OptionalText() is { Length: > 0 } text && text.Length <= longest ? text : throw Expected($"1 to {longest} characters");

    public static string Id(this JsonNode? node) =>
        Guid.TryParse(node.OptionalText(), out var id) ? id.ToString() : throw Expected("a valid id");

    public static string? OptionalId(this JsonNode? node) => node is null ? null : node.Id();

    /// <summary>An address gives its numbers as texts.</summary>
    public static long? Number(this JsonNode? node) =>
        node is null ? null
        : long.TryParse(node.ToString(), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number
        : throw Expected("a whole number");

    public static bool? Flag(this JsonNode? node) =>
        node is null ? null : bool.TryParse(node.ToString(), out var flag) ? flag : throw Expected("true or false");

    /// <summary>A JSON object, or a client's text that holds one.</summary>
    public static JsonObject Document(this JsonNode? node) =>
        node as JsonObject ?? Parse(node.OptionalText() ?? "") as JsonObject ?? throw Expected("a JSON object");

    public static JsonObject? OptionalObject(this JsonNode? node) =>
        node is null ? null : node as JsonObject ?? throw Expected("an object");

    public static JsonNode? Parse(string text)
    {
        try
        {
            return JsonNode.Parse(text);
        }
        catch (JsonException)
        {
            throw Expected("JSON");
        }
    }

    /// <summary>The text that PostgreSQL would keep: it has its own order of keys, and no place for a zero character.</summary>
    public static string Stored(JsonObject document) => Reordered(document)!.ToJsonString();

    private static JsonNode? Reordered(JsonNode? node) => node switch
    {
        JsonObject members => new JsonObject(members
            .OrderBy(member => member.Key.Length).ThenBy(member => member.Key, StringComparer.Ordinal)
            .Select(member => KeyValuePair.Create(member.Key, Reordered(member.Value)))),
        JsonArray items => items.Select(Reordered).ToJsonArray(),
        JsonValue value when value.TryGetValue(out string? text) && text.Contains('\0') =>
            throw new Refusal(Code.Internal, "A zero character can't be stored"),
        _ => node?.DeepClone(),
    };

    private static Refusal Expected(string what) => new(Code.Invalid, $"Expects {what}");
}

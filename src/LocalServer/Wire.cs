using System.Globalization;
using System.Text.Json;

namespace Drovane.Embedded;

/// <summary>Between the module's shape (camel case, documents, seconds) and the client's (snake case, texts, dates).</summary>
internal static class Wire
{
    public static JsonObject Read(ReadOnlySpan<byte> body) =>
        body.IsEmpty ? [] : (JsonObject)FromClient(JsonNode.Parse(body))!;

    public static string Write(JsonNode reply) => ToClient(reply, "")!.ToJsonString();

    public static string CamelCase(string name) =>
        string.Concat(name.Split('_').Select((word, i) => i == 0 ? word : char.ToUpperInvariant(word[0]) + word[1..]));

    private static JsonNode? FromClient(JsonNode? node) => node switch
    {
        JsonArray items => items.Select(FromClient).ToJsonArray(),
        JsonObject members => new JsonObject(members.Where(member => member.Value is not null)
            .Select(member => KeyValuePair.Create(CamelCase(member.Key), FromClient(member.Value)))),
        _ => node?.DeepClone(),
    };

    private static JsonNode? ToClient(JsonNode? node, string name) => (name, node) switch
    {
        ("value" or "metadata" or "content", JsonObject document) => document.ToJsonString(),
        ("createTime" or "updateTime", not null) =>
            DateTime.UnixEpoch.AddSeconds((long)node).ToString("s", CultureInfo.InvariantCulture) + "Z",
        (_, JsonArray items) => items.Select(item => ToClient(item, name)).ToJsonArray(),
        (_, JsonObject members) => new JsonObject(members.Where(member => member.Value is not null)
            .Select(member => KeyValuePair.Create(ClientName(name, member.Key), ToClient(member.Value, member.Key)))),
        _ => node?.DeepClone(),
    };

    private static string ClientName(string owner, string member) =>
        (owner, member) is ("user" or "users", "userId") ? "id" : JsonNamingPolicy.SnakeCaseLower.ConvertName(member);
}

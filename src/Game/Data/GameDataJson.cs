using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>Reads documents of game data. A null in the text counts as left out, so that no table or text is ever null.</summary>
internal static class GameDataJson
{
    private static readonly JsonSerializerSettings Settings =
        new(JsonSerialization.Complete) { NullValueHandling = NullValueHandling.Ignore };

    /// <summary>Null when the text says null or nothing.</summary>
    public static T? Read<T>(string text) => JsonConvert.DeserializeObject<T>(text, Settings);
}

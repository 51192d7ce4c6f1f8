namespace Drovane.Data;

/// <summary>Reads documents of game data. A null in the text counts as left out, so that no table, row or text is ever null.</summary>
internal static class GameDataJson
{
    /// <summary>Null when the text says null or nothing.</summary>
    public static T? Read<T>(string text) => JsonSerialization.DeserializeDroppingNulls<T>(text);
}

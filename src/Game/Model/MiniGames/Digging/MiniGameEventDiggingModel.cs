using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>The flower bed the player digs in.</summary>
public sealed class MiniGameEventDiggingModel
{
    /// <summary>From 0.</summary>
    [JsonProperty("CL")] public int CurrentLevel { get; set; }

    /// <summary>Null until the player first digs in a cycle.</summary>
    [JsonProperty("CB")] public DiggingBoard? CurrentBoard { get; set; }
}

using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>A single setting, read by key through <see cref="GameData.GetConfig{T}"/>.</summary>
public sealed class ConfigItem
{
    [JsonProperty("I"), ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("V")] public string Value { get; set; } = "";
}

/// <summary>Switches a feature of the game on or off, and says from which player level it is open.</summary>
public sealed class FeaturesData
{
    [JsonProperty("I")] public string Id { get; set; } = "";
    [JsonProperty("E")] public bool Enabled { get; set; }
    [JsonProperty("L")] public int UnlockPlayerLevel { get; set; }

    [JsonIgnore] public string Name => S.Localization.GetText("Feature." + Id);
}

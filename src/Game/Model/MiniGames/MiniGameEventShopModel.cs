using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>Purchases in this cycle, by the number of the offer.</summary>
public sealed class MiniGameEventShopModel
{
    [JsonProperty("B")] public Dictionary<int, int> BoughtTimes { get; set; } = [];
}

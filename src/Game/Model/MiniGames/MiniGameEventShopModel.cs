using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>Purchases in this cycle, by the number of the offer.</summary>
public sealed class MiniGameEventShopModel
{
    [JsonProperty("B")] public Dictionary<int, int> BoughtTimes { get; set; } = [];

    public int GetNumberBought(MiniGameEventShopItemData row) => BoughtTimes.GetValueOrDefault(row.Index);

    public bool CanBuy(MiniGameEventShopItemData row) => GetNumberBought(row) < row.MaxBuy;

    public void Buy(MiniGameEventShopItemData row) => BoughtTimes[row.Index] = GetNumberBought(row) + 1;

    /// <summary>Only what an ad pays for calls for attention.</summary>
    public int GetNotifierCount(MiniGameEventModel owner) => owner.MiniGameEventData is not { } cycle ? 0
        : S.GameData.MiniGameEventShopItems.Count(row => row.Id == cycle.ShopId && row.WatchAd && CanBuy(row));

    public void Reset() => BoughtTimes.Clear();
}

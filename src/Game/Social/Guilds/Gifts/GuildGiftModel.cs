using Drovane.Model;
using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Social;

/// <summary>One gift and how long it can be collected. Its id is that of its chat message.</summary>
public sealed class GuildGiftModel : IInventoryItem
{
    [JsonProperty("G")] public string? GuildId { get; set; }

    [JsonProperty("I")] public string Id { get; set; } = "";

    [JsonProperty("T")] public string? Type { get; set; }

    [JsonProperty("C")] public bool Collected { get; set; }

    [JsonProperty("E")] public long EndTime { get; set; }

    [JsonIgnore] public int Amount => 1;

    [JsonIgnore] public bool HasNumberGiftClaimableLimit => Type == GuildGiftsModel.GuildGift;

    public static CurrencyType GetGiftCurrency(string? giftType) =>
        Enum.Parse<CurrencyType>(S.GameData.GetConfig($"Guild.Gift.{giftType}.Currency", "None"));

    public static int GetGiftAmount(string? giftType) => S.GameData.GetConfig($"Guild.Gift.{giftType}.Amount", 0);

    public long GetTimeLeft() => ModelTimeHelpers.TimeLeftUntill(EndTime);

    public bool CanDelete() => ModelTimeHelpers.HasEnoughTimePassedSinceLastTime(EndTime,
        S.GameData.GetConfig("Guild.Gift.DeleteAfterMilli", "14d"));

    public bool CanCollect() => !Collected && GetTimeLeft() > 0 && !S.PlayerModel.GuildModel.GiftsModel.HasReachedCollectLimit(Type);

    public void Add(int amountToAdd, bool canOverflowSoftLimit) { }

    public int Remove(int amountToRemove) => 0;
}

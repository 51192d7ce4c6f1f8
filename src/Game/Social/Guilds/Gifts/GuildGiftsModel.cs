using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Social;

/// <summary>Gifts from guild members. Of the bought packs only so many can be collected in a season.</summary>
public sealed class GuildGiftsModel
{
    public const string GuildGift = "GuildGift";
    public const string PassBought = "BpBought";

    private const int DefaultLimit = 20;

    [JsonProperty("GFGSeason")] public int GiftForGuildSeason { get; set; }

    [JsonProperty("GFGLeft")] public int GiftForGuildMaxCollectLeftForPlayer { get; set; }

    public InventoryModel<GuildGiftModel> Gifts { get; set; } = new();

    /// <summary>What the player has written to the gift that he is buying.</summary>
    public string? Note { get; set; }

    /// <summary>Given by the player, and not yet taken by the server.</summary>
    public List<GivenGuildGift> Given { get; set; } = [];

    public static int GetMaxClaimableGiftsPerPlayerPerSeason(string giftType) =>
        S.GameData.GetConfig($"Guild.Gift.{giftType}.MaxPerSeason.ForPlayer", DefaultLimit);

    public static int GetMaxGiftsPurchasablePerGuildPerSeason(string giftType) =>
        S.GameData.GetConfig($"Guild.Gift.{giftType}.MaxPerSeason.ForGuild", DefaultLimit);

    public void Give(string giftType, string? message) =>
        Given.Add(new() { PostId = Guid.NewGuid().ToString("N"), Type = giftType, Message = message });

    public bool HasReachedCollectLimit(string? giftType) => giftType == GuildGift && GiftForGuildMaxCollectLeftForPlayer < 1;

    public void GiftCollected(string? giftType)
    {
        if (giftType == GuildGift)
            GiftForGuildMaxCollectLeftForPlayer--;
    }

    public void CheckSeasonChange(int season)
    {
        if (GiftForGuildSeason != season)
            BeginSeason(season);
    }

    /// <summary>Begins it here, and asks the server to do the same for the guild.</summary>
    public void BeginSeasonInGuild(IGuild guild, int season)
    {
        BeginSeason(season);
        S.Nakama?.CallRpc("guild_gift_bought_init", new Dictionary<string, object?>
        {
            ["guildId"] = guild.Id, ["season"] = season, ["amountLeft"] = GetMaxGiftsPurchasablePerGuildPerSeason(GuildGift),
        }, encryptPayload: true).WrapErrors();
    }

    private void BeginSeason(int season)
    {
        GiftForGuildSeason = season;
        GiftForGuildMaxCollectLeftForPlayer = GetMaxClaimableGiftsPerPlayerPerSeason(GuildGift);
        S.GuildsService?.PlayerGuild?.Metadata.Gifts?.Init(season);
    }
}

/// <summary>A gift on its way to the guild. Sent again under the same id, it is handed out once.</summary>
public sealed class GivenGuildGift
{
    public string PostId { get; set; } = "";

    public string Type { get; set; } = "";

    public string? Message { get; set; }
}

using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Social;

/// <summary>Gifts from guild members. Of the bought packs only so many can be collected in a season.</summary>
public sealed class GuildGiftsModel
{
    public const string GuildGift = "GuildGift";

    private const int DefaultLimit = 20;

    [JsonProperty("GFGSeason")] public int GiftForGuildSeason { get; set; }

    [JsonProperty("GFGLeft")] public int GiftForGuildMaxCollectLeftForPlayer { get; set; }

    public InventoryModel<GuildGiftModel> Gifts { get; set; } = new();

    public static int GetMaxClaimableGiftsPerPlayerPerSeason(string giftType) =>
        S.GameData.GetConfig($"Guild.Gift.{giftType}.MaxPerSeason.ForPlayer", DefaultLimit);

    public static int GetMaxGiftsPurchasablePerGuildPerSeason(string giftType) =>
        S.GameData.GetConfig($"Guild.Gift.{giftType}.MaxPerSeason.ForGuild", DefaultLimit);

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

namespace Drovane.Social;

// Gifts are limited by season.
public sealed partial class GuildGiftsModel
{
    public const string GuildGift = "GuildGift";

    private const int DefaultLimit = 20;

    public static int GetMaxGiftsPurchasablePerGuildPerSeason(string giftType) =>
        S.GameData.GetConfig($"Guild.Gift.{giftType}.MaxPerSeason.ForGuild", DefaultLimit);

    /// <summary>In a new season the player can collect all gifts again.</summary>
    public void CheckSeasonChange(int season)
    {
        if (GiftForGuildSeason == season)
            return;

        GiftForGuildSeason = season;
        GiftForGuildMaxCollectLeftForPlayer = S.GameData.GetConfig($"Guild.Gift.{GuildGift}.MaxPerSeason.ForPlayer", DefaultLimit);
    }
}

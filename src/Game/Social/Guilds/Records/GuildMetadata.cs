using Drovane.Model.LiveOps;
using Newtonsoft.Json;

namespace Drovane.Social;

/// <summary>The document that the server keeps for a guild. A change to this copy lasts until the guild is loaded again.</summary>
public sealed class GuildMetadata
{
    public bool DisableEditName { get; set; }

    public int Power { get; set; }

    /// <summary>The player level that it takes to join.</summary>
    public int MinPower { get; set; }

    public bool HasLastScore { get; set; }

    /// <summary>The level that the last chest reached.</summary>
    public int LastScore { get; set; }

    public int Activity { get; set; }

    public long ActivityLastUpdated { get; set; }

    public GuildMetadataGifts? Gifts { get; set; }

    /// <summary>For each member the season and the kind of the last pass that he bought.</summary>
    public Dictionary<string, List<int>?>? LastSeasonalPassBought { get; set; }

    public Dictionary<string, GuildMetadataCharacters?>? Characters { get; set; }

    [JsonConverter(typeof(LuaEmptyArrayConverter))] public List<GuildMetadataSharedChest>? Chests { get; set; }

    public bool ProfanityFilterEnabled { get; set; } = true;

    public void Init()
    {
        Chests?.RemoveAll(chest => chest is null);
        // The server counts anew with a season's first pack.
        if (S.PlayerModel.SeasonalPassModel.Season is var season && Gifts?.GiftForGuildSeason != season)
            (Gifts = new()).Init(season);
    }

    public SeasonalPassPaidState GetSeasonalPassPaidState(string? playerId) =>
        LastSeasonalPassBought?.GetValueOrDefault(playerId ?? "") is [var season, var state, ..]
            && season == S.PlayerModel.SeasonalPassModel.Season
            ? (SeasonalPassPaidState)state
            : SeasonalPassPaidState.NotPaid;

    public void PlayerBoughtSeasonalPass(string playerId, int season, SeasonalPassPaidState passPaidState) =>
        (LastSeasonalPassBought ??= [])[playerId] = [season, (int)passPaidState];

    public GuildMetadataCharacters? GetPlayerCharacters(string playerId) => Characters?.GetValueOrDefault(playerId);

    public GuildMetadataSharedChest? GetChest(string id, long startDate) =>
        Chests?.Find(chest => chest.Id == id && chest.Start == startDate);

    public GuildMetadataSharedChest CreateChest(string id, long startDate, long endDate)
    {
        var chest = new GuildMetadataSharedChest { Id = id, Start = startDate, End = endDate };
        (Chests ??= []).Add(chest);
        return chest;
    }

    public GuildMetadataSharedChest GetOrCreateChest(string id, long startDate, long endDate) =>
        GetChest(id, startDate) ?? CreateChest(id, startDate, endDate);

    public GuildMetadataSharedChest? GetPreviousChest(string id, long startDate) =>
        Chests?.Where(chest => chest.Id == id && chest.Start < startDate).MaxBy(chest => chest.Start);
}

/// <summary>How many packs of gifts the members may still buy in a season.</summary>
public sealed class GuildMetadataGifts
{
    [JsonProperty("S")] public int GiftForGuildSeason { get; set; }

    [JsonProperty("L")] public int GiftForGuildPurchasesLeft { get; set; }

    public void Init(int season) => (GiftForGuildSeason, GiftForGuildPurchasesLeft) =
        (season, GuildGiftsModel.GetMaxGiftsPurchasablePerGuildPerSeason(GuildGiftsModel.GuildGift));

    public void Bought() => GiftForGuildPurchasesLeft = Math.Max(GiftForGuildPurchasesLeft - 1, 0);
}

/// <summary>The entries of the document that a player can set.</summary>
public static class GuildConstants
{
    public const string MinPower = nameof(GuildMetadata.MinPower);
    public const string ProfanityFilterEnabled = nameof(GuildMetadata.ProfanityFilterEnabled);
}

using Drovane.Model;
using Newtonsoft.Json;

namespace Drovane.Social;

/// <summary>What the player did in the guild.</summary>
public sealed class GuildModel
{
    private const string ChestsRememberedFor = "180d";

    /// <summary>The last chat message read.</summary>
    [JsonProperty("LM")] public string? LastMessageId { get; set; }

    public GuildGiftsModel GiftsModel { get; set; } = new();

    /// <summary>By the device's clock.</summary>
    public long LastTimeAskedEnergy { get; set; }

    /// <summary>Starts of the shared chests the player collected, by chest.</summary>
    [JsonProperty("C")] public Dictionary<string, List<long>> CollectedChests { get; set; } = [];

    [JsonProperty("PR")] public GuildActivityPlayerRewards ActivityPlayerRewards { get; set; } = new();

    public long TimeLeftBeforeCanAskEnergy() =>
        LastTimeAskedEnergy + S.GameData.GetConfigDurationMilliseconds("Guilds.AskEnergy.TimeInterval", "5m") - PlayerModel.DeviceTime;

    public void OnGuildJoined() => GiftsModel.Gifts.Items.Clear();

    public void OnGuildLeft() => GiftsModel.Gifts.Items.Clear();

    public bool HasCollectedChest(string chestId, long startTime) =>
        CollectedChests.GetValueOrDefault(chestId)?.Contains(startTime) ?? false;

    public void CollectChest(string chestId, long startTime)
    {
        CollectedChests[chestId] = [.. CollectedChests.GetValueOrDefault(chestId) ?? [], startTime];
        foreach (var starts in CollectedChests.Values)
            starts?.RemoveAll(start => ModelTimeHelpers.HasPassedTime(start, ChestsRememberedFor));
    }
}

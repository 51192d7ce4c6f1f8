using System.Globalization;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>A message from the game itself, with up to two rewards.</summary>
public sealed class ClientSideInboxItem
{
    public ClientSideInboxItem() { }

    public ClientSideInboxItem(string id, string subjectTextId, string messageTextId,
        List<object?>? subjectParams = null, List<object?>? messageParams = null)
    {
        Id = id;
        SubjectTextId = subjectTextId;
        MessageTextId = messageTextId;
        SubjectParams = subjectParams;
        MessageParams = messageParams;
        CreationTimeMS = ModelTimeHelpers.GetTimeNow();
    }

    [JsonProperty("I")] public string Id { get; set; } = "";

    [JsonProperty("S")] public string? SubjectTextId { get; set; }

    [JsonProperty("M")] public string? MessageTextId { get; set; }

    [JsonProperty("SP")] public List<object?>? SubjectParams { get; set; }

    [JsonProperty("MP")] public List<object?>? MessageParams { get; set; }

    [JsonProperty("T")] public long CreationTimeMS { get; set; }

    [JsonProperty("RE")] public string? RewardId { get; set; }

    [JsonProperty("RA")] public int RewardAmount { get; set; }

    [JsonProperty("RE1")] public string? RewardId2 { get; set; }

    [JsonProperty("RA2")] public int RewardAmount2 { get; set; }

    [JsonProperty("DC")] public bool DeleteOnClose { get; set; }

    /// <summary>0 for a message that never expires.</summary>
    [JsonProperty("V")] public long ValidityDurationInMilliseconds { get; set; }

    /// <summary>Puts the reward into the first free place; a third one is ignored.</summary>
    public void AddReward(string rewardId, int rewardAmount)
    {
        if (string.IsNullOrEmpty(RewardId))
            (RewardId, RewardAmount) = (rewardId, rewardAmount);
        else if (string.IsNullOrEmpty(RewardId2))
            (RewardId2, RewardAmount2) = (rewardId, rewardAmount);
        else
            return;

        DeleteOnClose = true;
    }

    /// <summary>A reward written as item:amount or item:rarity:amount.</summary>
    public void AddReward(string reward)
    {
        var parts = reward.Split(':');
        if (parts.Length is 2 or 3 && int.TryParse(parts[^1], NumberStyles.Integer, CultureInfo.InvariantCulture, out var amount))
            AddReward(string.Join(':', parts[..^1]), amount);
    }

    public string GetSubject() => GetText(SubjectTextId, SubjectParams);

    public string GetMessage() => GetText(MessageTextId, MessageParams);

    public void SetExpiration(string? validityDuration)
    {
        if (validityDuration is not null)
            ValidityDurationInMilliseconds = ModelTimeHelpers.GetDurationInMilliseconds(validityDuration);
    }

    /// <summary>One from a clock that was ahead has not begun yet, and stays.</summary>
    public bool HasExpired() => ValidityDurationInMilliseconds != 0
        && ModelTimeHelpers.HasPassedTimeWithMilli(CreationTimeMS, ValidityDurationInMilliseconds);

    // What is itself the id of a text is read in the language of the day, like the message.
    private static string GetText(string? id, List<object?>? parameters)
    {
        var texts = S.Localization;
        return texts.GetText(id ?? "", [.. (parameters ?? []).Select(one => one is string text && texts.TextExist(text)
            ? texts.GetText(text)
            : one)]);
    }
}

/*
 * Adds up the extra soft currency and player XP that an appreciation event brought, using the
 * percentages in its LiveOps rows. The totals only grow, so AddBonus should be called once for
 * each run.
 */
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>How much more an appreciation event has given the player so far.</summary>
public sealed class LiveEventModelPlayerAppreciation(string? eventTextId)
{
    private const string Type = "PlayerAppreciation";

    [JsonProperty("TID")] public string? EventTextId { get; set; } = eventTextId;

    [JsonProperty("S")] public int SoftBonus { get; set; }

    [JsonProperty("X")] public long PlayerXpBonus { get; set; }

    /// <summary>Counts how much of the run's rewards came from the event.</summary>
    public void AddBonus(RewardListModel rewardListModel)
    {
        var (soft, playerXp) = (GetPercent(nameof(CurrencyType.Soft)), GetPercent(PlayerModel.PlayerXpId));
        foreach (var reward in rewardListModel.Rewards.Where(reward => reward.BonusAmount > 0))
        {
            // Division drops the fraction: 20 percent of 57 adds 11. The product is made as a long
            // so that large amounts don't overflow.
            if (reward.Id == nameof(CurrencyType.Soft))
                SoftBonus += (int)((long)soft * reward.AmountWithoutMultiplier / 100);
            else if (reward.Id == PlayerModel.PlayerXpId)
                PlayerXpBonus += (long)playerXp * reward.AmountWithoutMultiplier / 100;
        }
    }

    /// <summary>
    /// The last matching row wins; without one the bonus is 0.
    /// </summary>
    private int GetPercent(string effect) => S.GameData.LiveOps.LastOrDefault(row =>
        row.Id == EventTextId && row.Type == Type && row.Effect == effect && LiveOpsHelpers.CanApplyLiveOpsDataWhere(row, "1"))?.Value ?? 0;
}

using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Events;

/// <summary>What a run of an event may bring, and how often.</summary>
internal static class LiveEventPotentialRewards
{
    public static List<RewardItemViewModel> List(LiveEventData row, LiveEventModel? model)
    {
        var difficulty = model?.Difficulty ?? 0;
        string?[] lists =
        [
            row.PotentialRewards.FirstOrDefault(),
            difficulty == 0 ? null : row.PotentialRewards.ElementAtOrDefault(difficulty),
            PlayerModel.HasReachedWorldX() ? row.PotentialRewardsAfterWorldX : null,
        ];
        var cells = lists.SelectMany(static list => (list ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries))
            .Select(static id => Create(new RewardItemModel(id, -1, 0))).ToList();
        var shards = Shards(row, model).ToList();
        cells.RemoveAll(cell => shards.Exists(capped => capped.RewardItemModel.Id == cell.RewardItemModel.Id));
        cells.AddRange(shards);
        cells.ForEach(cell => ApplyEventCap(cell, model));
        cells.AddRange(Targets(row, model));
        return cells;
    }

    private static IEnumerable<RewardItemViewModel> Shards(LiveEventData row, LiveEventModel? model) =>
        row.ShardGacha == "" || row.MaxShardEvent <= 0 || !FeatureSwitch.IsUnlocked("Characters") ? []
        : (S.PlayerModel.GachaModel.GetPotentialGachaRewards(row.ShardGacha)?.Rewards ?? [])
            .Select(reward => Cap(Create(new RewardItemModel(reward.Id, reward.Rarity, 0)), model?.ShardsCollected ?? 0,
                row.MaxShardEvent));

    private static IEnumerable<RewardItemViewModel> Targets(LiveEventData row, LiveEventModel? model)
    {
        if (model?.LiveEventTargetRewardModel is not { TargetRewardId: { } id } target || row.TargetRewardPercent <= 0)
            yield break;

        var rarity = S.GameData.GetEquipment(id) is null ? -1 : 1;
        yield return Cap(Create(new RewardItemModel(id, rarity, 1)), target.TargetRewardAmountReceived, 1);
        if (row.TargetRewardPercent2 > 0 && PlayerModel.HasReachedWorldX())
            yield return Cap(Create(new RewardItemModel(id, 2, 1)), target.TargetRewardAmountReceived2, 1);
    }

    private static void ApplyEventCap(RewardItemViewModel cell, LiveEventModel? model)
    {
        var id = cell.RewardItemModel.Id;
        var rule = model?.LiveEventModelDetails?.Details.OfType<ReplaceGachaRuleData>().LastOrDefault(one => one.IsForWholeEvent
            && one.RewardId == id);
        if (rule is { RewardMaxAmount: > 0 } && model!.RewardsCollectedEvent.TryGetValue(id, out var collected))
            Cap(cell, collected, rule.RewardMaxAmount);
    }

    internal static RewardItemViewModel Create(RewardItemModel reward)
    {
        var cell = RewardItemViewModelFactory.CreateSummaryViewModel(reward);
        cell.ShowAmount = false;
        return cell;
    }

    private static RewardItemViewModel Cap(RewardItemViewModel cell, int collected, int cap)
    {
        cell.Max = Texts.Get("General.MaxX{Max}", cap);
        cell.MaxReached = collected >= cap;
        cell.AppendToTooltip(Texts.Get("Popup.LiveEvents.Tooltips.MaxLoot{Amount}", cap));
        return cell;
    }
}

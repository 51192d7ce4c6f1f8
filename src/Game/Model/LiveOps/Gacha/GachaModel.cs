using System.Globalization;
using Drovane.Data;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

/// <summary>Opens boxes: turns their rows into rewards.</summary>
public sealed partial class GachaModel
{
    private readonly List<IGachaRewardGenerator> _generators = [];

    /// <summary>What the reward popup shows next. Saved, so that it is shown even if the game ends first.</summary>
    public RewardListModel? LastGachaResult { get; set; }

    /// <summary>The odds of the last box; kept for testers only.</summary>
    public RewardGachaInfo? DebugRewardGachaInfo { get; set; }

    public void AddGachaRewardGenerator(IGachaRewardGenerator generator) => _generators.Add(generator);

    public void RemoveGachaRewardGenerator(IGachaRewardGenerator generator) => _generators.Remove(generator);

    /// <summary>Opens a box, or a list of rewards written as a text. Null, and logged, when there is no such box.</summary>
    public RewardListModel? GetGachaRewards(string? boxId, GenerationType generationType = GenerationType.Reward,
        List<GachaRule>? gachaRules = null, bool combineSameRewards = false, RewardGachaInfo? rewardGachaInfo = null)
    {
        if (string.IsNullOrWhiteSpace(boxId))
            return null;

        var rows = S.GameData.GetGachaBox(boxId);
        if (rows.Count == 0)
        {
            if (boxId.Contains(':'))
                return GetGachaRewardsFromList(boxId, generationType, rewardGachaInfo, combineSameRewards);

            S.Log.Error($"GachaBox '{boxId}' not found.");
            return null;
        }

        if (generationType == GenerationType.Reward && Maybe.EnvironmentConfigurationManager is { ActiveConfiguration.DebugMenu: true })
        {
            DebugRewardGachaInfo = new RewardGachaInfo(boxId);
            GetGachaRewards(boxId, GenerationType.DropOdds, gachaRules, combineSameRewards, DebugRewardGachaInfo);
        }

        return Open(rows, new Opening(generationType, gachaRules ?? [], combineSameRewards, rewardGachaInfo));
    }

    /// <summary>Rewards and boxes in one text: Hard:10;Equipment:2:1;ChestGold.</summary>
    public RewardListModel? GetGachaRewardsFromList(string? itemsList, GenerationType generationType = GenerationType.Reward,
        RewardGachaInfo? rewardGachaInfo = null, bool combineSameRewards = false)
    {
        if (itemsList is null)
            return null;

        var rows = new List<GachaBoxData>();
        var inlineRows = 0;
        foreach (var entry in itemsList.Split(';'))
        {
            if (entry.Contains(':'))
            {
                rows.Add(ReadRow(entry, inlineRows++));
                continue;
            }

            var box = S.GameData.GetGachaBox(entry);
            if (box.Count == 0)
                S.Log.Error($"Box not found: {entry}");
            rows.AddRange(box);
        }

        return Open(rows, new Opening(generationType, [], combineSameRewards, rewardGachaInfo));
    }

    public static RewardListModel GetGachaRewardFromCurrency(CurrencyType currencyType, int amount)
    {
        var list = new RewardListModel();
        list.AddReward(new RewardItemModel(currencyType.ToString(), -1, amount), combineSameRewards: false);
        return list;
    }

    private RewardListModel Open(List<GachaBoxData> rows, Opening opening)
    {
        var list = new RewardListModel(rows.FirstOrDefault()?.Id);
        AddRewardsFromBoxes(rows, list, opening);
        return list;
    }

    private static GachaBoxData ReadRow(string entry, int number)
    {
        var reward = new RewardItemModel(entry);
        return new GachaBoxData
        {
            Id = number.ToString(CultureInfo.InvariantCulture),
            Item = reward.Id,
            Rarity = Math.Max(reward.Rarity, 0),
            MinAmount = reward.Amount,
            MaxAmount = reward.Amount,
        };
    }
}

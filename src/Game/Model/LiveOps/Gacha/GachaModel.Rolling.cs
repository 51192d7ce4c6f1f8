using Drovane.Data;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

public sealed partial class GachaModel
{
    private const int Certain = 10_000;
    private const string Injected = "injected";

    // A box that holds itself would never end.
    private const int DeepestBox = 20;

    /// <summary>How one box is opened, and how deep it lies in others.</summary>
    private sealed record Opening(GenerationType Type, List<GachaRule> Rules, bool Combine, RewardGachaInfo? Info)
    {
        public string? ItemToInject { get; init; }

        /// <summary>The chance of getting as far as this box, 0 to 1.</summary>
        public float Chance { get; init; } = 1f;

        public int Depth { get; init; }
    }

    /// <summary>Adds what one row gives.</summary>
    public void AddReward(GachaBoxData boxData, RewardListModel rewardListModel, GenerationType generationType,
        List<GachaRule>? gachaRules = null, bool combineSameRewards = false, RewardGachaInfo? rewardGachaInfo = null) =>
        AddReward(boxData, rewardListModel, new Opening(generationType, gachaRules ?? [], combineSameRewards, rewardGachaInfo));

    // Rows with a weight share one draw. Of the others, those with a chance are rolled one by one, and the rest are certain.
    private void AddRewardsFromBoxes(List<GachaBoxData> rows, RewardListModel list, Opening opening)
    {
        var totalWeight = 0;
        foreach (var row in rows)
        {
            if (row.Weight != 0)
            {
                if (row.Chance != 0)
                    S.Log.Warning($"Box '{row.Id}' has weight and chance defined. Chance will be ignored. Better remove it from GameData.");
                totalWeight += GetWeight(row, opening.Rules);
            }
            else if (row.Chance != 0)
                AddByChance(row, list, opening);
            else if (row.MinAmount != 0 && row.MaxAmount != 0)
            {
                AddReward(row, list, opening);
                opening.Info?.AddMinMaxTempData(guaranteedToGetBox: true);
            }
        }

        if (totalWeight > 0)
            AddByWeight(rows, list, opening, totalWeight);
    }

    private void AddByChance(GachaBoxData row, RewardListModel list, Opening opening)
    {
        var chance = GetChance(row, opening.Rules);
        if (opening.Type == GenerationType.Reward && (chance <= 0 || Rng.Range(0, Certain) > chance))
            return;

        AddReward(row, list, opening with { Chance = opening.Chance * chance / Certain });
        opening.Info?.AddMinMaxTempData(guaranteedToGetBox: false);
    }

    private void AddByWeight(List<GachaBoxData> rows, RewardListModel list, Opening opening, int totalWeight)
    {
        var roll = Rng.Range(0, totalWeight);
        foreach (var row in rows)
        {
            var weight = row.Weight == 0 ? 0 : GetWeight(row, opening.Rules);
            if (weight == 0)
                continue;

            var drawn = roll >= 0 && roll < weight;
            roll -= weight;
            if (opening.Type != GenerationType.DropOdds && !drawn)
                continue;

            AddReward(row, list, opening with { Chance = opening.Chance * weight / totalWeight });
            if (row.Tag is "GetAllToGetBonus" or "GetLockedSkinAsBonus")
                opening.Info?.AddMinMaxTempData(guaranteedToGetBox: true);
            else if (row.Tag == "Keepsake")
                opening.Info?.AddMinMaxTempDataForSameIdItemCombination(guaranteedToGetBox: true);
            if (opening.Type != GenerationType.DropOdds)
                return;
        }
    }

    private static int GetWeight(GachaBoxData row, List<GachaRule> rules)
    {
        long weight = row.Weight;
        foreach (var rule in rules)
        {
            if (!rule.Matches(row.Tag))
                continue;
            if (rule.Excludes(row.Item))
                return 0;
            if (!rule.ApplyIfOwn || S.PlayerModel.EquipmentModel.EquipmentItems.Exists(item => item.Id == row.Item))
                weight += weight * rule.WeightIncreasePercent / 100;
        }

        return (int)Math.Clamp(weight, 0, int.MaxValue);
    }

    private static int GetChance(GachaBoxData row, List<GachaRule> rules)
    {
        var chance = row.Chance;
        foreach (var rule in rules)
        {
            if (!rule.Matches(row.Tag))
                continue;
            if (rule.Excludes(row.Item))
                return 0;
            chance += row.Chance * rule.ChanceIncreasePercent / 100;
        }

        return chance;
    }

    private void AddReward(GachaBoxData row, RewardListModel list, Opening opening)
    {
        if (LiveOpsHelpers.FindLiveOpsThatCanBeApplied("GachaItem", where: row.Item) is { Info: "Replace" } replacement)
            row = row.ReplaceItem(replacement.Id);
        if (opening.ItemToInject is { } injected && row.Item == Injected)
            row = row.ReplaceItem(injected);

        var amount = row.MinAmount == row.MaxAmount ? row.MinAmount : Rng.Range(row.MinAmount, row.MaxAmount + 1);
        var path = row.Item.Split('/');
        if (S.GameData.GetGachaBox(path[0]) is { Count: > 0 } childBox)
        {
            if (opening.Depth == DeepestBox)
            {
                S.Log.Error($"GachaModel: box '{path[0]}' holds itself");
                return;
            }

            for (var i = 0; i < amount; i++)
                AddRewardsFromBoxes(childBox, list, opening with { ItemToInject = path.ElementAtOrDefault(1), Depth = opening.Depth + 1 });
            return;
        }

        var randomizeEach = _generators.Exists(generator => generator.NeedRandomizeEach(row.Item));
        if (!randomizeEach || opening.Type != GenerationType.Reward)
            AddItem(row, amount, randomizeEach, list, opening);
        else
            for (var i = 0; i < amount; i++)
                AddItem(row, 1, randomizeEach, list, opening);
    }

    private void AddItem(GachaBoxData row, int amount, bool randomizeEach, RewardListModel list, Opening opening)
    {
        if (Generate(row, randomizeEach, opening.Type) is not var (generator, reward))
            reward = new RewardItemModel(row.Item, -1, amount);
        else if (!generator.GachaEnabled)
            return;

        if (opening.Type != GenerationType.Reward)
            (reward.MinAmount, reward.MaxAmount) = (row.MinAmount, row.MaxAmount);
        if (opening.Type == GenerationType.DropOdds && opening.Info is { } info)
        {
            if (reward.Rarity >= 0)
                info.AddChanceForRarity(reward.Rarity, opening.Chance);
            info.AddChanceForType(reward.Id, opening.Chance);
            info.AddTempMinMax(reward.Id, row.MinAmount, row.MaxAmount);
        }

        reward.Vfx = row.Vfx;
        list.AddReward(reward, opening.Combine);
    }

    private (IGachaRewardGenerator Generator, RewardItemModel Reward)? Generate(GachaBoxData row, bool randomizeEach, GenerationType type)
    {
        foreach (var generator in _generators)
            if (generator.GenerateReward(row, randomizeEach, type) is { } reward)
                return (generator, reward);
        return null;
    }
}

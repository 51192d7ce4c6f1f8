using Newtonsoft.Json;

namespace Drovane.Model.Rewards;

/// <summary>
/// Everything one grant gives, with the bonuses still to be added to it. It keeps the very objects it is given.
/// </summary>
public sealed class RewardListModel
{
    [JsonConstructor]
    public RewardListModel() { }

    public RewardListModel(string? gachaBoxId) => GachaBoxId = gachaBoxId;

    /// <summary>A list of its own over the same rewards.</summary>
    public RewardListModel(RewardListModel rewardListModel)
    {
        GachaBoxId = rewardListModel.GachaBoxId;
        Rewards = [.. rewardListModel.Rewards];
        Bonuses = rewardListModel.Bonuses is { } bonuses ? [.. bonuses] : null;
    }

    public List<RewardItemModel> Rewards { get; set; } = [];

    public List<BonusRewardModel>? Bonuses { get; set; }

    public bool BonusApplied { get; set; }

    public string? GachaBoxId { get; set; }

    public string? ShopItemId { get; set; }

    [JsonIgnore] public bool HasRewards => Rewards.Count > 0;

    /// <summary>
    /// Combining adds to an entry of the same id and rarity, unless that one already has a bonus of its own. What was converted
    /// stays apart: in one entry with the rest, the rest would not be given.
    /// </summary>
    public void AddReward(RewardItemModel? rewardItemModel, bool combineSameRewards)
    {
        if (rewardItemModel is null)
            return;
        if (!combineSameRewards || FindCombinable(rewardItemModel) is not { } same)
        {
            Rewards.Add(rewardItemModel);
            return;
        }

        same.AddAmount(rewardItemModel.Amount);
        foreach (var converted in rewardItemModel.ConvertToRewards?.Rewards ?? [])
            same.AddConvertReward(converted);
    }

    public void AddRewards(RewardListModel? rewardListModel, bool combineSameRewards)
    {
        foreach (var reward in rewardListModel?.Rewards ?? [])
            AddReward(reward, combineSameRewards);
    }

    /// <summary>A list of its own, with rewards of its own.</summary>
    public RewardListModel Copy() => new(this) { Rewards = Rewards.ConvertAll(static reward => reward.Copy()) };

    public void AddBonus(string? itemId, int multiplier, string? reason)
    {
        if (itemId is not null)
            (Bonuses ??= []).Add(new BonusRewardModel { ItemId = itemId.ToLowerInvariant(), Multiplier = multiplier, Reason = reason });
    }

    /// <summary>Adds the bonuses to the rewards they are for, once.</summary>
    public void ApplyBonus()
    {
        if (Bonuses is null || BonusApplied)
            return;

        foreach (var reward in Rewards)
        {
            foreach (var bonus in Bonuses)
                if (bonus.ItemId.Equals(reward.Id, StringComparison.OrdinalIgnoreCase))
                    reward.AddMultiplier(bonus.Multiplier, bonus.Reason);
            reward.ApplyMultipliers();
        }

        BonusApplied = true;
    }

    /// <summary>Empties the list for new rewards. The bonuses stay and count for those too.</summary>
    public void Reset()
    {
        GachaBoxId = null;
        Rewards.Clear();
        BonusApplied = false;
    }

    public void RemoveRewardsOfType(CurrencyType currencyType) => Rewards.RemoveAll(reward => reward.Id == currencyType.ToString());

    /// <summary>Takes the amount off the first entry of the same id and rarity.</summary>
    public void RemoveReward(RewardItemModel? rewardItemModel)
    {
        if (rewardItemModel is null || Rewards.Find(reward => IsSame(reward, rewardItemModel)) is not { } same)
            return;

        same.RemoveAmount(rewardItemModel.Amount);
        if (same.Amount == 0)
            Rewards.Remove(same);
    }

    public RewardItemModel? GetRewardById(string id) => Rewards.Find(reward => reward.Id == id);

    public int GetAmountForItemId(string id) => GetRewardById(id)?.Amount ?? 0;

    public override string ToString() => string.Concat(Rewards.Select(reward => $"{reward}\n"));

    private RewardItemModel? FindCombinable(RewardItemModel added) => Rewards.Find(reward => IsSame(reward, added)
        && reward.Multiplier == 0 && (reward.ConvertToRewards is null) == (added.ConvertToRewards is null));

    private static bool IsSame(RewardItemModel one, RewardItemModel other) => one.Id == other.Id && one.Rarity == other.Rarity;
}

/// <summary>Some percent more of one item, and why.</summary>
public sealed class BonusRewardModel
{
    /// <summary>In lower case.</summary>
    public string ItemId { get; set; } = "";

    public int Multiplier { get; set; }

    public string? Reason { get; set; }
}

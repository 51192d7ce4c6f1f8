using Newtonsoft.Json;

namespace Drovane.Model.Rewards;

/// <summary>Everything one grant gives, with the bonuses still to be added to it.</summary>
public sealed partial class RewardListModel
{
    public List<RewardItemModel> Rewards { get; set; } = [];

    public List<BonusRewardModel>? Bonuses { get; set; }

    public bool BonusApplied { get; set; }

    public string? GachaBoxId { get; set; }

    public string? ShopItemId { get; set; }

    [JsonIgnore] public bool HasRewards => Rewards.Count > 0;
}

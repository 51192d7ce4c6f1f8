namespace Drovane.Model.Rewards;

/// <summary>An item given to the player, or shown as what could be given.</summary>
public sealed partial class RewardItemModel
{
    public string Id { get; set; } = "";

    /// <summary>-1 for items that come in one rarity only.</summary>
    public int Rarity { get; set; }

    public int Amount { get; set; }

    /// <summary>With <see cref="MaxAmount"/>: what the box can give. Set only where the contents of a box are shown.</summary>
    public int MinAmount { get; set; }

    public int MaxAmount { get; set; }

    public string? Vfx { get; set; }

    /// <summary>The part of the amount that bonuses added.</summary>
    public int BonusAmount { get; set; }

    /// <summary>Sum of the bonuses in whole percent.</summary>
    public int Multiplier { get; set; }

    public string? MultiplierText { get; set; }

    public string? MultiplierTextReason { get; set; }

    /// <summary>Given in place of this item.</summary>
    public RewardListModel? ConvertToRewards { get; set; }

    public string? ConvertRewardReason { get; set; }

    public bool IsExclusiveItem { get; set; }

    public bool BonusApplied { get; set; }

    public string? TooltipTextToAppend { get; set; }

    public int AmountWithoutMultiplier => Amount - BonusAmount;
}

using Drovane.Model.Inventories;

namespace Drovane.Model.Progression;

/// <summary>The player's keepsakes.</summary>
public sealed partial class KeepsakesModel : InventoryModel<KeepsakeItemModel>, IBlackboardStatistics
{
    public bool ShowSets { get; set; }

    [AlwaysWrite] public bool GachaEnabled { get; set; } = true;

    public void UpdateBlackboardStats() => S.PlayerModel.BlackboardModel.SetCounterMax("NumKeepsakesUnlocked", Items.Count);
}

using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Screens.Heroes;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Equipment;

/// <summary>What taking a piece apart costs, and what comes back.</summary>
public sealed class ScrapEquipmentViewModel(EquipmentItemViewModel cell) : ViewModelBase
{
    public EquipmentItemViewModel EquipmentItemViewModel { get; } = cell;
    public string Title => Texts.Get("Popup.ScrapEquipment.Title{Equipment}", EquipmentItemViewModel.Name);
    public int Price => ScrapEquipmentHelpers.GetScrapPrice(Item).Price;
    public IModelCommand Command { get; } = new ScrapEquipmentItemCommand(cell.Equipment.Uid);
    public int PartsRefund => ScrapEquipmentHelpers.GetComponentsInvestedRefundAmount(Item);
    public int PercentMaterialsRefund => ScrapEquipmentHelpers.GetComponentsInvestedRefundPercentage();
    public int GachaBoxNumberMaterials =>
        S.GameData.GetGachaBox(ScrapEquipmentHelpers.GetGachaBoxId(Item.Rarity)).FirstOrDefault()?.MinAmount ?? 0;

    public CharacterMaterialViewModel RefundMaterialItemViewModel => new(EquipmentConverters.GetComponentIcon(MaterialId),
        $"{PartsRefund}", EquipmentConverters.GetComponentTooltip(MaterialId));

    private EquipmentItemModel Item => EquipmentItemViewModel.Equipment;
    private string MaterialId => EquipmentModel.GetMaterialId(Item.Id);
}

public sealed class ScrapEquipmentView : ViewBase<ScrapEquipmentViewModel>
{
    public void OnScrapDone()
    {
        ForceClose();
        if (S.ViewManager.Get<EquipmentItemDetailsView>() is { IsOpen: true, Context.IsGone: true } details)
            details.ForceClose();
        OpenRewardsViewHelper.ShowRewards();
    }
}

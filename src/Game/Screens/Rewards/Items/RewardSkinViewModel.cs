using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;

namespace Drovane.Screens.Rewards;

/// <summary>A skin, or shards of one.</summary>
public sealed class RewardSkinViewModel : RewardItemViewModel
{
    private readonly string _wearerId;
    private readonly string _skinId;

    public RewardSkinViewModel(RewardItemModel reward, bool showContextualButton) : base(reward, showContextualButton)
    {
        var (wearerId, skinId) = SkinsModel.GetInfoFromItemId(Id);
        (_wearerId, _skinId) = (wearerId ?? "", skinId ?? "");
        ShownRarity = EquipmentConverters.GetSkinRarity(_wearerId, _skinId);
        ShortName = EquipmentConverters.GetSkinName(_wearerId, _skinId);
        Name = CharactersConverters.GetSkinName(_wearerId, _skinId, includeSkinPrefix: true);
        SetTooltip(Name);
        Icon = EquipmentConverters.GetSkinIcon(_wearerId, _skinId);
        EquipmentTypeIcon = AssetRepositoryConverters.GetIcon("Icon_Costume");
    }

    public override int ShownRarity { get; }

    public override Sprite? Plate => EquipmentConverters.GetEquipmentBg(ShownRarity);

    public override Sprite? Sign => EquipmentTypeIcon;

    public void OnUnlockedClicked()
    {
        if (S.ModelCommandManager.Execute(new UnlockSkinCommand(_wearerId, _skinId)) == ModelCommandErrorType.Ok)
            ScreenLinks.Current.ShowUnlockedSkin?.Invoke(_wearerId, _skinId);
    }
}

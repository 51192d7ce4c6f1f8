using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Screens.Heroes;

namespace Drovane.Screens.Equipment;

/// <summary>A piece becomes rarer before the player's eyes. The command runs at the reveal.</summary>
public abstract class RarityUpResultViewModel : ShowcaseViewModel
{
    private readonly EquipmentItemModel _item;
    private readonly IModelCommand _command;

    protected RarityUpResultViewModel(EquipmentItemModel item, IModelCommand command)
    {
        (_item, _command) = (item, command);
        Title = Texts.Get("Equipment.RarityUp");
        Name = EquipmentConverters.GetEquipmentName(item.Id);
        Picture = AssetRepositoryConverters.GetLargeIcon(item.Id);
        UpgradedStatViewModels = GetStats();
    }

    public override string Headline => RarityConverters.GetRarityText(_item.Rarity);
    public override Sprite? Plate => EquipmentConverters.GetEquipmentBg(_item.Rarity);
    public override Color Light => RarityConverters.GetRarityColor(_item.Rarity);
    public override string Sound => "Fuse";

    protected override void OnReveal()
    {
        IsRefused = S.ModelCommandManager.Execute(_command) != ModelCommandErrorType.Ok;
        foreach (var (line, now) in UpgradedStatViewModels.Zip(GetStats()))
            line.NewValue = now.OldValue;
        Perk = _item.EquipmentData is { } row && EquipmentFacts.GetRarityEffect(row, _item.Rarity) is { } effect
            ? effect with
            {
                Icon = AssetRepositoryConverters.GetIcon("RarityBonus"),
                Title = Texts.Get("Popup.Character.LevelUp.BonusUnlocked"),
            }
            : null;
    }

    private StatLineViewModel[] GetStats() => [EquipmentFacts.GetMaxLevel(_item), EquipmentFacts.GetMainStat(_item)];
}

public sealed class FuseEquipmentResultViewModel(List<int> equipmentUids, EquipmentItemModel newItem) : RarityUpResultViewModel(newItem,
    newItem.IsDeluxe
        ? new FuseEquipmentItemsDeluxeCommand([.. equipmentUids], saveProfile: true)
        : new FuseEquipmentItemsCommand([.. equipmentUids], saveProfile: true));

public sealed class MagicItemEquipmentRarityUpResultViewModel(CurrencyType magicItem, EquipmentItemModel item)
    : RarityUpResultViewModel(item, new UseMagicItemCommand(magicItem, $"{item.Uid}", 1));

public sealed class FuseEquipmentResultView : ShowcaseView;

public sealed class FuseEquipmentResultDeluxeView : ShowcaseView;

public sealed class MagicItemEquipmentRarityUpResultView : ShowcaseView;

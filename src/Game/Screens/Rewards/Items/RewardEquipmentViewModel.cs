using Drovane.Model.Progression;
using Drovane.Model.Rewards;

namespace Drovane.Screens.Rewards;

/// <summary>A piece of equipment or a component, known or still to be drawn.</summary>
public sealed class RewardEquipmentViewModel : RewardItemViewModel
{
    private const string Component = "Component";
    private const int Epic = 3;

    public RewardEquipmentViewModel(RewardItemModel reward) : base(reward)
    {
        IsRandomComponent = Id == Component;
        IsComponent = !IsRandomComponent && IsRewardComponent(Id);
        IsRandomEquipment = Id.StartsWith(RewardIds.Equipment, StringComparison.Ordinal);
        Rarity = IsRandomEquipment && Id.Split(':') is [_, var text, ..] && int.TryParse(text, out var rarity) ? rarity : reward.Rarity;

        if (IsComponent)
        {
            Name = EquipmentConverters.GetComponentName(Id);
            Icon = EquipmentConverters.GetComponentIcon(Id);
            SetTooltip(EquipmentConverters.GetComponentTooltip(Id));
        }
        else if (IsRandom)
            ShowRandom(IsRandomComponent ? Component : RewardIds.Equipment);
        else if (S.GameData.GetEquipment(Id) is { } row)
        {
            Name = EquipmentConverters.GetEquipmentName(Id);
            EquipmentTypeIcon = EquipmentConverters.GetEquipmentTypeIcon(row.Type);
            SetTooltip(EquipmentConverters.GetEquipmentDescription(Id));
        }
    }

    public bool IsComponent { get; }

    public bool IsRandomComponent { get; }

    public bool IsRandomEquipment { get; }

    public bool IsEquipment => !IsComponent && !IsRandom;

    public int Rarity { get; }

    public bool ShowRarityBg => Rarity >= 0 && !IsRewardComponent(Id);

    public bool IsDeluxePlus => Rarity > EquipmentItemModel.DeluxeRarity;

    public string DeluxePlusLevel => $"{Rarity - EquipmentItemModel.DeluxeRarity}";

    public override bool IsRandom => IsRandomComponent || IsRandomEquipment;

    public override bool HasAnticipation => ShowRarityBg && Rarity >= Epic;

    public override int ShownRarity => ShowRarityBg ? Rarity : 1;

    public override Sprite? Plate => ShowRarityBg ? EquipmentConverters.GetEquipmentBg(Rarity) : null;

    public override string AmountText => !IsRewardComponent(Id) && base.AmountText == "1" ? "" : base.AmountText;

    public override string CardText => AmountText == "" ? RarityConverters.GetRarityText(Rarity) : base.CardText;

    public override Sprite? LargeIcon => base.LargeIcon ?? (IsComponent ? EquipmentConverters.GetLargeComponentIcon(Id) : null);

    public override Sprite? Sign =>
        IsComponent && Id != EquipmentModel.ComponentRainbow ? AssetRepositoryConverters.GetIcon("Icon_Component") : null;

    public override string FullTooltip => IsEquipment && ShowRarityBg
        ? $"{Texts.Title(Name!)} ({RarityConverters.GetColoredRarityText(Rarity)})<br>{TooltipText}"
        : base.FullTooltip;

    public static bool IsRewardComponent(string id) => id.StartsWith(Component, StringComparison.Ordinal);

    public static bool Shows(string id) =>
        IsRewardComponent(id) || id.StartsWith(RewardIds.Equipment, StringComparison.Ordinal) || RewardIds.IsEquipment(id);

    private void ShowRandom(string kind)
    {
        Name = Texts.Get("Generic.Currency." + kind);
        Icon = AssetRepositoryConverters.GetIcon("Icon_" + kind);
        SetTooltip(Texts.Get(ShowRarityBg || IsRandomComponent ? $"Tooltip.{kind}.Random{{Rarity}}" : "Tooltip.Equipment",
            RarityConverters.GetColoredRarityText(Rarity)));
    }
}

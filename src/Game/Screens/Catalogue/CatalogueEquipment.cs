using Drovane.Data;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Screens.Equipment;

namespace Drovane.Screens.Catalogue;

/// <summary>The catalogue's lists of equipment.</summary>
public static class CatalogueEquipment
{
    public static CatalogueSection[] GetSections() =>
    [
        Of("Weapons", EquipmentType.Weapon),
        Of("Clothes", EquipmentType.Armor, EquipmentType.Gloves, EquipmentType.GlovesPremium, EquipmentType.Boots,
            EquipmentType.BootsPremium),
        Of("Gadgets", EquipmentType.Gear, EquipmentType.GearLeft, EquipmentType.GearRight),
    ];

    private static CatalogueSection Of(string id, params EquipmentType[] types) =>
        new(id, () => types.SelectMany(static type => S.GameData.Equipments.Where(row => row.Type == type)).Select(OfRow));

    private static CatalogueEntry OfRow(EquipmentData row) =>
        new(row.Id, EquipmentConverters.GetEquipmentName(row.Id), EquipmentConverters.GetEquipmentIcon(row.Id))
        {
            Plate = EquipmentConverters.GetEquipmentBg(0),
            TierSprite = EquipmentConverters.GetTierSprite(row),
            IsLocked = !S.PlayerModel.EquipmentModel.HasEquimpent(row.Id),
            Describe = () => Describe(row),
            ListFacts = () => EquipmentFacts.GetEffects(row, reachedRarity: int.MaxValue),
        };

    private static string Describe(EquipmentData row) => string.Join('\n', new[]
    {
        EquipmentConverters.GetEquipmentDescription(row.Id),
        row.Type == EquipmentType.Weapon ? Texts.Find($"Stat.{row.Id}.AttackSpeed") : DrovaneStatsCalculator.GetStatName(row, 0),
        EquipmentFacts.GetSecondStat(row),
    }.Where(static line => !string.IsNullOrEmpty(line)));
}

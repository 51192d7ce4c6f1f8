using Drovane.Model.Run;

namespace Drovane.Model.Progression;

// In hundredths of a percent.
public sealed partial class KeepsakesModel
{
    public int GetHealthKitDropChance() => GetBonus(StatModifier.ModifierTypes.HealthKitDropChance);

    public int GetEquipmentDropChance() => GetBonus(StatModifier.ModifierTypes.EquipmentDropChance);

    private int GetBonus(StatModifier.ModifierTypes effect)
    {
        foreach (var keepsake in Items)
            if (S.GameDataLoader.GameData.GetKeepsake(keepsake.Id) is { } row && row.BonusEffect == effect)
                return row.BonusEffectValue * keepsake.Level;
        return 0;
    }
}

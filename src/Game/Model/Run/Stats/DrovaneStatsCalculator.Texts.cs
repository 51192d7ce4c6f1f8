using Drovane.Data;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

public partial class DrovaneStatsCalculator
{
    /// <summary>What players call the effect at this place. Null when the equipment has none there.</summary>
    public static string? GetStatName(EquipmentData? equipment, int effectIndex) =>
        equipment is null || effectIndex >= equipment.BaseEffects.Count || equipment.BaseEffects[effectIndex] == ModifierTypes.None
            ? null
            : GetStatName(equipment.Id, equipment.BaseEffects[effectIndex], equipment.BaseEffectTargets[effectIndex]);

    /// <summary>A piece of equipment may have a name of its own for what it does.</summary>
    public static string GetStatName(string equipmentId, ModifierTypes modifierType, TargetTypes target) =>
        S.Localization.GetTextWithDefaultValue($"Stat.{equipmentId}.{modifierType}", "") is { Length: > 0 } ownName
            ? ownName
            : StatModifier.GetStatName(modifierType, target);
}

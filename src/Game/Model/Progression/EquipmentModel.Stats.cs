/*
 * Turns the equipment worn in the current set into a flat list of stat modifiers. GetStatModifiers
 * walks the slots, finds the data row of each piece and hands it to AddBaseEffects and then
 * AddRarityEffects, which both append to the same list. The arsenal bonus is worked out once per
 * call and passed down. A set of effect and target pairs lives through the whole walk, so pieces
 * with the same main effect share one bonus entry.
 */
using Drovane.Data;
using Drovane.Model.Run;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Progression;

// What the equipment worn does for its hero, and what all equipment ever owned adds to it.
public sealed partial class EquipmentModel : IStatsProvider
{
    /// <summary>
    /// Caps what one entry of ItemsRarity adds: rarity 0 counts 1 step, rarity 2 counts 3, rarity 7
    /// and above count 8. With the default multiplier of 25, rarity 2 adds 75, which is 0.75
    /// percent.
    /// </summary>
    private const int MostStepsOfOneItem = 8;

    public List<StatModifier> GetStatModifiers() => GetStatModifiers(includeArsenalBonus: true);

    /// <param name="includeArsenalBonus">Raises the main value of everything worn.</param>
    /// <param name="overrideArsenalBonus">Another player's bonus in place of the own one.</param>
    public List<StatModifier> GetStatModifiers(bool includeArsenalBonus, int? overrideArsenalBonus = null)
    {
        // An override of 0 is used as it is; only null falls back to the own bonus. Without
        // includeArsenalBonus the override is ignored.
        var arsenal = includeArsenalBonus ? overrideArsenalBonus ?? GetArsenalBonus() : 0;
        var weaponSlot = GetSlotIndex(EquipmentType.Weapon, needsToBeFree: false, CurrentLoadout);
        var raised = new HashSet<(ModifierTypes, TargetTypes)>();
        List<StatModifier> stats = [];
        var worn = GetEquippedEquipments() ?? [];
        for (var slot = 0; slot < worn.Count; slot++)
        {
            var item = GetEquipment(worn[slot]);
            var id = item?.Id ?? (slot == weaponSlot ? StartWeapon : "");
            if (S.GameData.GetEquipment(id) is not { } row)
                continue;

            AddBaseEffects(stats, row, item is null ? 0 : S.GameData.GetStatValue(row, item.Rarity, item.Level), arsenal, raised);
            AddRarityEffects(stats, row, item?.Rarity ?? 0);
        }

        return stats;
    }

    /// <summary>Grows with every kind of equipment the player ever had, and with its rarity. In hundredths of a percent.</summary>
    public int GetArsenalBonus() => S.GameData.GetConfig("ArsenalBonus.Multiplier", 25)
        * AdvertiseInChatModel.ItemsRarity.Values.Sum(rarity => Math.Min(rarity + 1, MostStepsOfOneItem));

    private static void AddBaseEffects(
        List<StatModifier> stats, EquipmentData row, int mainValue, int arsenal, HashSet<(ModifierTypes, TargetTypes)> raised)
    {
        // The effect lists are parallel and read by one index. Place 0 is the main effect, whose
        // value comes from rarity and level instead of BaseEffectValues.
        for (var i = 0; i < row.BaseEffects.Count; i++)
        {
            var (effect, target) = (row.BaseEffects[i], row.BaseEffectTargets[i]);
            if (effect == ModifierTypes.None)
                continue;

            // Add returns false for a pair seen on an earlier slot, so two rings with the same
            // main effect and target bring the percentage once, but both their values.
            if (i == 0 && raised.Add((effect, target)))
                stats.Add(new StatModifier(effect, arsenal, OperationTypes.Percent, target));
            stats.Add(new StatModifier(effect, i == 0 ? mainValue : row.BaseEffectValues[i], row.BaseEffectOperations[i], target));
        }
    }

    private static void AddRarityEffects(List<StatModifier> stats, EquipmentData row, int rarity)
    {
        // Rarity effects add up: rarity 2 gives entries 0, 1 and 2, or just 0 and 1 if the row has
        // two. An empty list makes the bound -1 and adds nothing.
        for (var i = 0; i <= Math.Min(rarity, row.RarityEffects.Count - 1); i++)
            foreach (var effect in row.RarityEffects[i] == ModifierTypes.MovementSpeedAndJumpHeight
                ? [ModifierTypes.MovementSpeed, ModifierTypes.JumpHeight]
                : new[] { row.RarityEffects[i] })
                stats.Add(new StatModifier(effect, row.RarityEffectValues[i], row.RarityEffectOperations[i], row.RarityEffectTargets[i]));
    }
}

/*
 * Changes what the player wears and how pieces are levelled and grouped, through commands that
 * take their input in the constructor and do the work in Execute. Execute checks that input first
 * and returns an error code before it alters anything; past the checks it changes the
 * EquipmentModel held by S.PlayerModel and returns Ok. The commands share no state but that model,
 * so the outcome depends on what it holds when Execute runs, not when the command was built.
 */
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Social;

namespace Drovane.Model.Progression;

/// <summary>Puts a piece on. Where it goes is the screen's choice.</summary>
public sealed class EquipItemCommand(int uid, int slotIndex) : IModelCommand
{
    public int EquipmentUid { get; } = uid;

    public int SlotIndex { get; } = slotIndex;

    /// <summary>Afterwards: what was in the slot, 0 for nothing.</summary>
    public int OutRemovedEquipmentUid { get; private set; }

    public ModelCommandErrorType Execute()
    {
        var equipment = S.PlayerModel.EquipmentModel;
        if (equipment.GetEquipment(EquipmentUid) is null || equipment.IsEquipped(EquipmentUid))
            return ModelCommandErrorType.Error;
        // A slot of -1 passes and goes to Equip as it is: with five slots, -1 to 4 are accepted
        // and 5 is refused. Without a list of equipped pieces the count is null, a comparison with
        // null is false, and just the lower bound holds.
        if (SlotIndex < -1 || SlotIndex >= equipment.GetEquippedEquipments()?.Count)
            return CommandHelpers.Refuse($"EquipItemCommand: there is no slot {SlotIndex}");

        OutRemovedEquipmentUid = equipment.Equip(EquipmentUid, SlotIndex);
        // Stats and maximum power follow the change of slot, and the save follows them, so that it
        // covers their results too.
        equipment.UpdateBlackboardStats();
        S.PlayerModel.UpdateMaximumPower();
        S.PlayerModel.SavePlayerProfile();
        // Not awaited, so Ok says nothing about whether this update went through.
        GuildSharedCharactersManager.UpdateEquipmentAsync().WrapErrors();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>
/// Empties the slot that the piece is worn in by equipping uid 0 there. A piece that is missing or
/// not worn gives Error.
/// </summary>
public sealed class UnequipItemCommand(int uid) : IModelCommand
{
    public int EquipmentUid { get; } = uid;

    public ModelCommandErrorType Execute()
    {
        var equipment = S.PlayerModel.EquipmentModel;
        if (equipment.GetEquipment(EquipmentUid) is null || !equipment.IsEquipped(EquipmentUid))
            return ModelCommandErrorType.Error;

        equipment.Equip(0, equipment.GetSlotIndex(EquipmentUid));
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Raises a piece by one level for coins and parts.</summary>
public sealed class UpgradeEquipmentItemCommand(int equipmentUid) : IModelCommand
{
    private const string Action = "levelup_equipment";

    public int EquipmentUid { get; } = equipmentUid;

    public ModelCommandErrorType Execute()
    {
        var equipment = S.PlayerModel.EquipmentModel;
        // The pattern fails for a missing piece as well as for one that can't be upgraded, so both
        // end in Error.
        if (equipment.GetEquipment(EquipmentUid) is not { CanUpgrade: true } item)
            return ModelCommandErrorType.Error;
        if (!Cashier.CanAfford(CurrencyType.Soft, item.UpgradePrice, currencyExchangeAllowed: true))
            return ModelCommandErrorType.NotEnoughCurrency;

        // Read before anything is paid, so that the removals below work with the amounts as they
        // stood. With 10 needed and 3 of them rainbow, 7 of the piece's own material and 3 rainbow
        // parts are taken.
        var (needed, rainbow, newLevel) = (item.MaterialsNeeded, item.RainbowMaterialsNeeded, $"{item.Level + 1}");
        Cashier.Pay(CurrencyType.Soft, item.UpgradePrice, currencyExchangeAllowed: true, Action, item.Id, newLevel);
        equipment.Materials.RemoveItemAmount(EquipmentModel.GetMaterialId(item.Id), needed - rainbow, Action, item.Id, newLevel);
        if (rainbow > 0)
            equipment.Materials.RemoveItemAmount(EquipmentModel.ComponentRainbow, rainbow, Action, item.Id, newLevel);
        // Raised after the payments, which still use the price at the old level.
        item.Level++;
        equipment.UpdateBlackboardStats();
        equipment.RaiseChanged(EquipmentModel.EventEquipmentUpgraded, item.Uid);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Names one of the four sets, and may colour it.</summary>
public sealed class RenameLoadOutCommand(int index, string name) : IModelCommand
{
    public RenameLoadOutCommand(int index, string name, int colorIndex) : this(index, name) => ColorIndex = Math.Max(colorIndex, 0);

    public int Index { get; } = index;

    public string Name { get; } = name;

    /// <summary>Null keeps the colour.</summary>
    public int? ColorIndex { get; }

    public ModelCommandErrorType Execute()
    {
        if (Index is < 0 or >= EquipmentModel.MaxLoadOuts)
            return ModelCommandErrorType.Error;

        var equipment = S.PlayerModel.EquipmentModel;
        var names = equipment.LoadoutNames ??= [];
        var colors = equipment.LoadoutColorIndices ??= [];
        // Both lists grow only as far as the index: naming set 2 in an empty list adds entries 0,
        // 1 and 2, and the unnamed ones stay blank with colour 0.
        while (names.Count <= Index)
            names.Add("");
        while (colors.Count <= Index)
            colors.Add(0);
        names[Index] = Name;
        colors[Index] = ColorIndex ?? colors[Index];
        return ModelCommandErrorType.Ok;
    }
}

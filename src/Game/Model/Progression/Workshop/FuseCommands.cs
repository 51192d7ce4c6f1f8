/*
 * Fuses several pieces of equipment into a better one. The base class runs the fixed course in
 * Execute: check the count, let FindTarget pick the piece that stays, let Fuse change the pieces
 * and collect a refund, then hand the refund out and report the result. The two subclasses supply
 * the rules for ordinary and deluxe pieces and use Consume and Refund for the shared work.
 * FuseEquipmentItemsModelHelpers decides whether the pieces match, so Fuse relies on FindTarget
 * having succeeded.
 */
using Drovane.Model.Commands;
using Drovane.Model.MiniGames;
using Drovane.Model.Rewards;
using Drovane.Social;

namespace Drovane.Model.Progression;

/// <summary>Makes a better piece of several. What was spent on levels that are lost comes back.</summary>
public abstract class FuseCommandBase(int[] equipmentUids, bool saveProfile) : IModelCommand
{
    public int[] EquipmentUids { get; } = equipmentUids;

    /// <summary>
    /// When false, Execute leaves the changed profile unsaved, and saving is up to the caller.
    /// </summary>
    public bool SaveProfile { get; } = saveProfile;

    protected static EquipmentModel Equipment => S.PlayerModel.EquipmentModel;

    protected abstract int NumberNeeded { get; }

    public ModelCommandErrorType Execute()
    {
        if (EquipmentUids.Length != NumberNeeded)
            return CommandHelpers.Refuse($"FuseEquipmentItemsCommand: only {EquipmentUids.Length} equipment provided");

        var (uid, error) = FindTarget();
        // A failed FindTarget gives uid -1, which finds no piece, so its error is reported here.
        // The general text serves when it gave no reason.
        if (Equipment.GetEquipment(uid) is not { } target)
            return CommandHelpers.Refuse(error ?? "FuseEquipmentItemsCommand: could not find an equipment to be promoted");

        var refund = new RewardListModel();
        // FindTarget has already established that the pieces exist, hence the null-forgiving
        // lookup. ToList fixes the list before Fuse starts to remove pieces from the inventory.
        Fuse(target, EquipmentUids.Where(other => other != uid).Select(other => Equipment.GetEquipment(other)!).ToList(), refund);
        // Comes after Fuse because it passes on the raised rarity.
        Equipment.AdvertiseInChatModel.AddEquipmentRarity(target.Id, target.Rarity);
        S.PlayerModel.NewItemsModel.Add(EquipmentModel.NewItemsType, $"{uid}");
        S.PlayerModel.AddRewards(refund, action: "fuse_equipment");
        // Holds the refund even when it is empty, as when the lost levels were all 1.
        S.PlayerModel.GachaModel.LastGachaResult = refund;
        if (SaveProfile)
            S.PlayerModel.SavePlayerProfile();
        if (Equipment.IsEquipped(uid))
            GuildSharedCharactersManager.UpdateEquipmentAsync().WrapErrors();
        S.PlayerModel.BlackboardModel.IncreaseCounter("Fuse", 1);
        S.PlayerModel.LiveOpsModel.AddTaskProgress(MiniGameEventTaskTypes.FuseEquipment);
        return ModelCommandErrorType.Ok;
    }

    protected abstract (int Uid, string? Error) FindTarget();

    protected abstract void Fuse(EquipmentItemModel target, List<EquipmentItemModel> others, RewardListModel refund);

    /// <summary>Takes the piece away. Where it was worn, the target is now.</summary>
    protected static void Consume(EquipmentItemModel item, EquipmentItemModel target)
    {
        // Slots are handed over loadout by loadout before the piece is removed, since they are
        // looked up by its uid. Where the target is already worn, it keeps its own slot.
        for (var loadout = 0; loadout < EquipmentModel.MaxLoadOuts; loadout++)
            if (!Equipment.IsEquipped(target.Uid, loadout))
                Equipment.Equip(target.Uid, Equipment.GetSlotIndex(item.Uid, loadout), loadout);
        Equipment.RemoveEquipment(item.Uid);
    }

    protected static void Refund(RewardListModel refund, string equipmentId, int level)
    {
        // A piece at level 1 has had no level-ups, so there is nothing to give back.
        if (level <= 1)
            return;

        refund.AddReward(new RewardItemModel(EquipmentModel.GetMaterialId(equipmentId), 0,
            EquipmentItemModel.GetMaterialsNeededToReachLevel(level)), combineSameRewards: false);
        refund.AddReward(new RewardItemModel(nameof(CurrencyType.Soft), 0,
            EquipmentItemModel.GetSoftNeededToReachLevel(level)), combineSameRewards: false);
    }
}

/// <summary>Three alike make one of the next rarity.</summary>
public sealed class FuseEquipmentItemsCommand(int[] equipmentUids, bool saveProfile) : FuseCommandBase(equipmentUids, saveProfile)
{
    protected override int NumberNeeded => FuseEquipmentItemsModelHelpers.NumberFuseItemsNeeded;

    protected override (int Uid, string? Error) FindTarget() =>
        FuseEquipmentItemsModelHelpers.GetUiOfEquipmentToUpdateRarity(EquipmentUids);

    protected override void Fuse(EquipmentItemModel target, List<EquipmentItemModel> others, RewardListModel refund)
    {
        // The target keeps its level, the highest of the three. With levels 5, 3 and 1, the piece
        // becomes rarer at level 5 and only the level 3 piece brings a refund.
        target.Rarity++;
        foreach (var item in others)
        {
            Refund(refund, item.Id, item.Level);
            Consume(item, target);
        }
    }
}

/// <summary>Two deluxe pieces make one of them better. The other is used up, or loses a rarity if it has one to spare.</summary>
public sealed class FuseEquipmentItemsDeluxeCommand(int[] equipmentUids, bool saveProfile) : FuseCommandBase(equipmentUids, saveProfile)
{
    protected override int NumberNeeded => FuseEquipmentItemsModelHelpers.NumberFuseItemsNeededDeluxe;

    protected override (int Uid, string? Error) FindTarget() =>
        EquipmentUids.Any(uid => Equipment.GetEquipment(uid) is { IsMaxDeluxeRarity: true })
            ? (-1, "FuseDeluxeEquipmentItemsCommand: can't fuse two max deluxe items")
            : FuseEquipmentItemsModelHelpers.GetUiOfEquipmentToUpdateRarityDeluxe(EquipmentUids);

    protected override void Fuse(EquipmentItemModel target, List<EquipmentItemModel> others, RewardListModel refund)
    {
        var other = others[0];
        // Taken before either level changes. The rarer piece stays even if its level is lower:
        // with a target at 4 and the other at 9, level 4 is refunded and the target goes on at 9.
        var (low, high) = (Math.Min(target.Level, other.Level), Math.Max(target.Level, other.Level));
        Refund(refund, target.Id, low);
        target.Rarity++;
        target.Level = high;
        if (other.IsDeluxePlus)
        {
            // The other piece survives one rarity lower. Its level is reset because the target has
            // taken it over or it has been refunded.
            other.Rarity--;
            other.Level = 1;
        }
        else
            Consume(other, target);
    }
}

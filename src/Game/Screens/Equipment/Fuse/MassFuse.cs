using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;

namespace Drovane.Screens.Equipment;

/// <summary>Runs every fuse that the player's equipment allows, a step at a time, so that the window stays alive.</summary>
public sealed class MassFuse
{
    private readonly RewardListModel _summary = new();
    private readonly HashSet<int> _better = [];

    /// <summary>False when there was nothing more to fuse, or the fuse was refused.</summary>
    public bool Step()
    {
        var three = FuseEquipmentItemsModelHelpers.GetNextFuseItems();
        if ((three ?? FuseEquipmentItemsModelHelpers.GetNextFuseDeluxeItems()) is not { } uids)
            return false;

        // Of two deluxe pieces, the one that stays behind may survive, but it is no gain.
        var (better, _) = three is null
            ? FuseEquipmentItemsModelHelpers.GetUiOfEquipmentToUpdateRarityDeluxe(uids)
            : FuseEquipmentItemsModelHelpers.GetUiOfEquipmentToUpdateRarity(uids);
        var gacha = S.PlayerModel.GachaModel;
        gacha.LastGachaResult = new();
        IModelCommand command = three is null
            ? new FuseEquipmentItemsDeluxeCommand(uids, saveProfile: false)
            : new FuseEquipmentItemsCommand(uids, saveProfile: false);
        if (S.ModelCommandManager.Execute(command, updateUiBinders: false, fastExecute: true) != ModelCommandErrorType.Ok)
            return false;

        _better.ExceptWith(uids);
        _better.Add(better);
        _summary.AddRewards(gacha.LastGachaResult, combineSameRewards: true);
        return true;
    }

    /// <summary>Saves once, with the refunds and the better pieces that are left in the end, which are still to be shown.</summary>
    public void Finish()
    {
        foreach (var item in S.PlayerModel.EquipmentModel.EquipmentItems.Where(item => _better.Contains(item.Uid)))
            _summary.AddReward(new RewardItemModel(item.Id, item.Rarity, 1), combineSameRewards: true);
        S.PlayerModel.GachaModel.LastGachaResult = _summary;
        S.ModelCommandManager.Execute(new EmptyCommand());
        S.PlayerModel.SavePlayerProfile();
    }
}

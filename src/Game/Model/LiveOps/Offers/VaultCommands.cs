/*
 * Sells the offers of a vault and, once all are bought, gives the main reward that the player
 * chose. BuyVaultOfferCommand checks the offer, grants its rewards, marks it as bought on the
 * VaultModel and then settles the price. OpenVaultMainRewardCommand needs HasBoughtAllOffers,
 * tests the target against the options that VaultHelpers builds, and sets HasCollectedMainReward
 * so that a second claim is refused.
 */
using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;

namespace Drovane.Model.LiveOps;

public sealed class OpenVaultCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveOpsModel.VaultModel.PopupOpened();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Buys an offer of the vault. An ad has been watched, and the store been paid, before.</summary>
public sealed class BuyVaultOfferCommand : IModelCommand
{
    private const string Action = "vault";

    public BuyVaultOfferCommand(int rewardIndex) => RewardIndex = rewardIndex;

    /// <summary>The last offer with this product that isn't bought yet.</summary>
    public BuyVaultOfferCommand(string productId) =>
        RewardIndex = Vault.GetOffers().FindLastIndex(row => row.Iap == productId && !Vault.HasBought(row.Index)) is >= 0 and var index
            ? index + 1
            : -1;

    /// <summary>
    /// Counts from 1, so the offer at list position 2 has index 3. When no unbought offer has the
    /// product it is -1; Execute then looks at position -2, finds nothing and refuses.
    /// </summary>
    public int RewardIndex { get; }

    private static VaultModel Vault => S.PlayerModel.LiveOpsModel.VaultModel;

    public ModelCommandErrorType Execute()
    {
        var (player, vault) = (S.PlayerModel, Vault);
        // Comes before the checks, so a refused purchase stops the animation too.
        ServiceLocator.Get<ILiveOpsScreens>()?.StopVaultAnimation();
        if (vault.GetOffers().ElementAtOrDefault(RewardIndex - 1) is not { } row)
            return CommandHelpers.Refuse($"BuyVaultOffer: no rewards {vault.Id}, {RewardIndex}");
        if (vault.HasBought(RewardIndex))
            return CommandHelpers.Refuse($"BuyVaultOffer: has already bought, {RewardIndex}, vault id: {row.Id}");
        // Has to be settled before anything is granted, because Pay takes the currency only after
        // the rewards are given.
        if (row.IsHardPrice && !Cashier.CanAfford(CurrencyType.Hard, row.PriceHard, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse($"BuyVaultOffer: can't afford {vault.Id}, {RewardIndex}, price: {row.PriceHard}");

        player.GachaModel.LastGachaResult = player.GachaModel.GetGachaRewards(row.Offer, combineSameRewards: true);
        player.AddRewards(player.GachaModel.LastGachaResult, canOverflowSoftLimit: true, Action, vault.Id, $"reward_{RewardIndex}");
        vault.BuyOffer(RewardIndex);
        Pay(row);
        vault.OfferJustBoughtIndex = RewardIndex;
        return ModelCommandErrorType.Ok;
    }

    /// <summary>
    /// Takes the hard currency, or only records the amount of a store purchase, which is paid
    /// already. An offer with neither kind of price costs nothing here.
    /// </summary>
    private void Pay(VaultData row)
    {
        if (row.IsHardPrice)
            Cashier.Pay(CurrencyType.Hard, row.PriceHard, currencyExchangeAllowed: false, Action, row.Id, $"reward_{RewardIndex}");
        else if (row.IsIap)
            S.PlayerModel.AddSpent(row.IapPrice);
    }
}

/// <summary>Notes whom the main reward is meant for. The claim checks it.</summary>
public sealed class SelectVaultRewardCommand(string targetId) : IModelCommand
{
    /// <summary>
    /// Stores the id as it comes. OpenVaultMainRewardCommand makes the test against the options, on
    /// the id passed to that command.
    /// </summary>
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.LiveOpsModel.VaultModel.SelectedReward = targetId;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives the main reward to the hero, pet or piece of equipment that the player chose.</summary>
public sealed class OpenVaultMainRewardCommand(string targetId, string vaultId) : IModelCommand
{
    public string TargetId { get; } = targetId;

    public string VaultId { get; } = vaultId;

    public ModelCommandErrorType Execute()
    {
        var (player, vault) = (S.PlayerModel, S.PlayerModel.LiveOpsModel.VaultModel);
        if (!vault.HasBoughtAllOffers())
            return Refuse($"only bought {vault.NumberOffersBought} offers");
        if (vault.HasCollectedMainReward)
            return Refuse("already collected main reward");
        // The main reward and its quantity are read from the vault's row with Index 1, so that row
        // must exist for the claim to work.
        if (S.GameData.VaultDatas.Find(row => row.Id == VaultId && row.Index == 1) is not { } row)
            return Refuse($"vault data not found for {VaultId}");
        if (!VaultHelpers.IsMainRewardTargetAllowed(row, player, TargetId))
            return Refuse($"target {TargetId} is not an option of vault {VaultId} main reward {row.MainReward}");

        var quantity = VaultHelpers.GetMainRewardQuantity(row);
        // Equipment needs its rarity in the middle: a quantity of 2 gives "id:4:2", while the
        // pieces of a hero or pet give "id:2".
        var reward = VaultHelpers.IsMainRewardTargetEquipment(TargetId)
            ? $"{TargetId}:{VaultHelpers.GetMainRewardRarity(TargetId)}:{quantity}"
            : $"{TargetId}:{quantity}";
        // Checked before the flag is set, so a reward that yields nothing leaves the claim open.
        if (player.GachaModel.GetGachaRewards(reward) is not { HasRewards: true } rewards)
            return Refuse($"{reward} gives nothing");

        vault.HasCollectedMainReward = true;
        CommandHelpers.GrantAndShow(rewards, canOverflowSoftLimit: true, "open_vault", VaultId);
        return ModelCommandErrorType.Ok;
    }

    private static ModelCommandErrorType Refuse(string why) => CommandHelpers.Refuse($"OpenVaultMainRewardCommand: {why}");
}

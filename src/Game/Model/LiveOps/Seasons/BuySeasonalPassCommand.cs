using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.Rewards;
using Drovane.Social;

namespace Drovane.Model.LiveOps;

/// <summary>Opens a paid line of the pass. The store has been paid.</summary>
/// <param name="isPremiumPass">Both lines.</param>
public sealed class BuySeasonalPassCommand(bool isPremiumPass) : IModelCommand
{
    private const string Action = "buy_battle_pass";
    private const string SuperAction = "buy_battle_pass_super";

    public ModelCommandErrorType Execute()
    {
        var (player, pass) = (S.PlayerModel, S.PlayerModel.SeasonalPassModel);
        if (pass.SeasonalPassData is not { } row)
            return CommandHelpers.Refuse("BuySeasonalPassCommand: no season.");

        var wasPaid = pass.Paid;
        pass.PaidSuper |= isPremiumPass;
        GiveTokens(player, (wasPaid && isPremiumPass ? 0 : row.PaidPointsBonus) + (isPremiumPass ? row.SuperPointsBonus : 0));
        if (!wasPaid)
            GiveBoosts(player, row.BoughtBoosts, Action);
        if (isPremiumPass)
            GiveBoosts(player, row.BoughtSuperBoosts, SuperAction);

        player.AddSpent(!isPremiumPass ? row.Price : wasPaid ? row.SuperPriceDiscounted : row.SuperPrice);
        pass.Paid = true;
        player.CurrencyInventory.SetEnergySoftLimit();
        pass.UpdateBonusReward();
        if (!wasPaid)
            TellGuild(pass);
        return ModelCommandErrorType.Ok;
    }

    private void GiveTokens(PlayerModel player, int amount)
    {
        if (amount < 1)
            return;

        var reward = new RewardItemModel(nameof(CurrencyType.SeasonalPassToken), -1, amount);
        player.GachaModel.LastGachaResult = new RewardListModel();
        player.GachaModel.LastGachaResult.AddReward(reward, combineSameRewards: false);
        player.AddReward(reward, canOverflowSoftLimit: true, isPremiumPass ? SuperAction : Action, $"{player.SeasonalPassModel.Season}");
    }

    /// <summary>For a season that was left or stopped, and goes on: those of its tracks, and of the stamps collected.</summary>
    internal static void RestoreBoosts(PlayerModel player)
    {
        if (player.SeasonalPassModel is not { SeasonalPassData: { } row } pass)
            return;

        if (pass.Paid)
            GiveBoosts(player, row.BoughtBoosts, Action);
        if (pass.PaidSuper)
            GiveBoosts(player, row.BoughtSuperBoosts, SuperAction);
        GiveBoosts(player, pass.GetCollectedBoosts(), CollectSeasonalPassCommandBase.PaidAction);
    }

    private static void GiveBoosts(PlayerModel player, IEnumerable<string> boxes, string action)
    {
        foreach (var box in boxes.Where(box => box != ""))
            player.AddRewards(player.GachaModel.GetGachaRewards(box), canOverflowSoftLimit: true, action,
                $"{player.SeasonalPassModel.Season}");
    }

    // The whole guild has something of it.
    private static void TellGuild(SeasonalPassModel pass)
    {
        if (S.GuildsService is not { PlayerGuild: { } guild } guilds || S.Nakama is not { } server)
            return;

        var state = pass.GetSeasonalPassPaidState();
        if (guild.Metadata.GetSeasonalPassPaidState(server.UserId) != state)
        {
            guilds.UpdateFullMetadataAsync(guild).WrapErrors();
            guild.Metadata.PlayerBoughtSeasonalPass(server.UserId, pass.Season, state);
        }

        if (FeatureSwitch.IsEnabled("BpBoughtGiftForGuild"))
            guilds.CreateGift(GuildGiftsModel.PassBought, null);
    }
}

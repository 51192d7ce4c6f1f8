using System.Text.RegularExpressions;
using Drovane.Data;
using Drovane.Model.Currencies;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Records;
using Drovane.Social;

namespace Drovane.Model.Versions;

public static partial class Migrations
{
    private static void MigrateFrom1_16_0_to_2_0_0() => Player.NewItemsModel.Remove("EoC", "NewFloor");

    private static void MigrateFrom2_0_0_to_2_1_0()
    {
        Player.PlayerProgressionRewardsModel = new PlayerProgressionRewardsModel();
        if (Player.CharactersModel.HasUnlocked("DrToxic"))
            Tutorials.Complete("SummonGate");
    }

    private static void MigrateFrom2_1_0_to_2_2_0()
    {
        Player.ShopModel.ResetFirstTimePurchases();
        Player.LiveOpsModel.CalendarOffersModel = new CalendarOffersModel();
        Player.SavePlayerProfile();
    }

    private static void MigrateFrom2_2_0_to_2_3_0()
    {
        Player.LiveOpsModel.GifPathModel = new GifPathModel();
        Player.EquipmentModel.EquippedEquipments2 = Player.EquipmentModel.EmptyLoadout();
        Player.EquipmentModel.EquippedEquipments3 = Player.EquipmentModel.EmptyLoadout();
        RemoveMarkupFromName();
        Player.PlayerProgressionRewardsModel.ShowRedDotInMainMenu = true;
    }

    private static void MigrateFrom2_3_0_to_2_4_0()
    {
        Player.EquipmentModel.AdvertiseInChatModel = new EquipmentAdvertiseInChatModel();
        foreach (var item in Player.EquipmentModel.EquipmentItems)
            Player.EquipmentModel.AdvertiseInChatModel.SaveEquipmentRarityShown(item.Id, item.Rarity);
        Player.ShopModel.ResetFirstTimePurchases();
        Player.LiveOpsModel.PiggyBankModel = new PiggyBankModel();
        Player.GuildModel.GiftsModel = new GuildGiftsModel();
        if (Player.CharactersModel.Get("JackBot") is { SkillTreeModel: { SkillTreeId: not 8 } oldTree } hero)
            RefundSkillTree(hero, oldTree);
        ConvertSkinShards();
    }

    private static void MigrateFrom2_4_0_to_2_5_0()
    {
        Player.GuildModel.ActivityPlayerRewards = new GuildActivityPlayerRewards();
        RemoveMarkupFromName();
        foreach (var details in Player.LiveEventsModel.Events.Items.Select(played => played.LiveEventModelDetails))
            if (details?.LiveEventRewardsCollectedIndices is { } collected)
                details.LiveEventRewardsCollectedIndicesTiers = new Dictionary<int, List<int>> { [0] = [.. collected] };
    }

    // Reworked achievements begin for players who had met the earlier form.
    internal static void MigrateFrom2_5_0_to_2_6_0()
    {
        Player.ShopModel.ResetFirstTimePurchases();
        var achievements = Player.AchievementManagerModel;
        foreach (var row in S.GameData.Achievements)
            if (row.Id.Contains(".4-") && !achievements.AchievementsActive.Contains(row.Id)
                && achievements.GetAchievementData(row.Id.Replace(".4-", ".0-")) is { } earlier
                && (achievements.AchievementsActive.Contains(earlier.Id) || achievements.IsAchievementCollected(earlier.Id)
                    || achievements.IsAchievementCompleted(earlier.Id) || achievements.IsAchievementJustCompleted(earlier.Id)))
                achievements.InitAchievement(row);
        Player.PetCharactersModel = new PetCharactersModel();
    }

    private static void MigrateFrom2_6_0_to_2_7_0()
    {
        Player.AdMegaboxModel = new AdMegaboxModel();
        Player.PlayerProgressionRewardsModel.ShowRedDotInMainMenu = true;
        if (Player.CurrentWorld != PlayerModel.TowerModeWorldId)
            return;

        Player.CurrentWorld = Player.GetLastStoryWorldUnlockedId();
        if (Player.CoreGameModel is { } run)
            run.CoreGameLaunchedFrom = "EndlessTower";
    }

    private static void MigrateFrom2_7_0_to_2_8_0()
    {
        Player.UpgradesModel.CanShowBoostNotification = true;
        Player.RareOffersModel.Models.Clear();
        Player.RareOffersModel.RareOfferTime.Clear();
        var now = ModelTimeHelpers.GetTimeNow();
        foreach (var card in Player.ShopModel.DailyCardModels.Items.Where(card => card is { Id: "DailyCard", NumberLeftToCollect: >= 1 }))
        {
            card.LastCollectedTime = now;
            card.EndTime = now + card.NumberLeftToCollect * ModelTimeHelpers.DayInMilliseconds;
        }
    }

    private static void MigrateFrom2_8_0_to_2_9_0()
    {
        var equipment = Player.EquipmentModel;
        equipment.Slots = [.. PlayerModel.EquipmentSlots];
        foreach (var loadout in new[] { equipment.EquippedEquipments, equipment.EquippedEquipments2, equipment.EquippedEquipments3 })
            if (loadout?.Count < equipment.Slots.Count)
                loadout.AddRange([0, 0]);

        var refunded = new List<SkillTreeData>();
        foreach (var tree in Player.CharactersModel.Items.Select(hero => hero.SkillTreeModel))
            tree?.Learned.RemoveAll(node =>
            {
                if (tree.GetSkillTreeData(node) is not { StarNeeded: >= 4 } row)
                    return false;

                refunded.Add(row);
                return true;
            });
        SendRefund("SkillTreeReset", "Inbox.SkillTreeResetBothBranches.Subject", [],
            "Inbox.SkillTreeResetBothBranches.Message{RingCurrency}{RingsAmount}{SoftCurrency}{SoftAmount}", refunded);
        if (Player.PlayerLevelModel.Level >= FeatureSwitch.GetLevelFeatureUnlocksAt("FeatureSlotGear"))
            Tutorials.Complete("Gears");
    }

    private static void RefundSkillTree(CharacterItemModel hero, SkillTreeModel oldTree)
    {
        var name = S.Localization.GetText($"Character.Name.{hero.Id}");
        SendRefund($"{hero.Id}SkillTreeReset", "Inbox.SkillTreeReset.Subject{CharacterId}", [name],
            "Inbox.SkillTreeReset.Message{CharacterId}{RingCurrency}{RingsAmount}{SoftCurrency}{SoftAmount}",
            [.. oldTree.Learned.Select(node => oldTree.GetSkillTreeData(node)).OfType<SkillTreeData>()]);
        ResetSkillTree(hero);
    }

    // Gives back what the learned nodes cost, in a message.
    private static void SendRefund(string id, string subject, List<object?> names, string message, List<SkillTreeData> nodes)
    {
        var (rings, soft) = (nodes.Sum(node => node.RingsCost), nodes.Sum(node => node.SoftCost));
        if (rings < 1)
            return;

        var mail = new ClientSideInboxItem(id, subject, message, names,
        [
            .. names, CurrencyConverter.GetCurrencyName(CurrencyType.Ring), rings,
            CurrencyConverter.GetCurrencyName(CurrencyType.Soft), soft,
        ]);
        mail.AddReward(nameof(CurrencyType.Ring), rings);
        mail.AddReward(nameof(CurrencyType.Soft), soft);
        Player.InboxModel.AddClientSideInboxItem(mail);
    }

    private static void ConvertSkinShards()
    {
        var skins = Player.SkinsModel;
        var total = S.GameData.Skins.Sum(row =>
            SkinsModel.ConverShardToSkinCurrency(row.Owner, row.Id, skins.GetShardsOwned(row.Owner, row.Id)));
        skins.Shards.Clear();
        if (total < 1)
            return;

        var mail = new ClientSideInboxItem("SkinRework", "Inbox.SkinRework.Subject", "Inbox.SkinRework.Message");
        mail.AddReward(nameof(CurrencyType.Skin), total);
        Player.InboxModel.AddClientSideInboxItem(mail);
        Tutorials.Complete("Skins");
    }

    private static void RemoveMarkupFromName()
    {
        if (Player.PlayerName is { } name)
            Player.PlayerName = Markup().Replace(name, "");
    }

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Markup();
}

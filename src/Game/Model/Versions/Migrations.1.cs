using Drovane.Model.Currencies;
using Drovane.Model.Features;
using Drovane.Model.Inventories;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Records;
using Drovane.Model.Run;
using Drovane.Social;
using Newtonsoft.Json.Linq;

namespace Drovane.Model.Versions;

public static partial class Migrations
{
    private static readonly string[] EarlyBadges =
        ["BadgeEoC1", "BadgeEoC2", "BadgeEoC3", "BadgeEndlessXmas2020", "BadgeEndlessXmas2020Top10"];

    private static void ApplyDrawnUpgrade() => Player.UpgradesModel.ApplyDrawnUpgrade();

    private static void MigrateFrom0_9_2_to_0_9_3() => Player.ShopModel.ShopItemModels.Items.ForEach(item => item.ResetPityCounter());

    private static void MigrateFrom0_9_5_to_0_9_6()
    {
        Player.RareOffersModel = new RareOffersModel();
        Player.LeagueScoreToPost = [];
        Player.CurrentWorldStartTime = Time.Clock.UtcNow;
    }

    private static void MigrateFrom0_9_7_to_1_0_0()
    {
        Player.LastTimePlayed = Player.GetTimeNowMilli() / 1000;
        Player.CharactersModel = new CharactersModel();
        Player.CharactersModel.AddCharacter(Player.CurrentCharacter);
        Player.GuildModel = new GuildModel();
    }

    private static void MigrateFrom1_0_0_to_1_1_0()
    {
        Player.LiveEventsModel = new LiveEventsModel();
        Player.BadgeInventory = new BadgeInventory();
        Player.FeatureSwitchModel = new FeatureSwitchModel();
        if (Player.BlockRename)
            Player.FeatureSwitchModel.AddFeature("RenamePlayer", false);
    }

    private static void MigrateFrom1_2_0_to_1_3_0() => Player.LeaguesModel = new LeaguesModel();

    private static void MigrateFrom1_3_0_to_1_4_0()
    {
        Player.SeasonalPassModel = new SeasonalPassModel();
        Player.BoostsModel = new BoostsModel();
        Player.PromoCodesModel = new PromoCodesModel();
        Player.PerksInventory = new PerksInventoryModel();
    }

    private static void MigrateFrom1_4_0_to_1_5_0()
    {
        Player.TeamSelectiomModel = new TeamSelectiomModel();
        Player.ElementalTowersModel = new ElementalTowersModel();
        Player.SkinsModel = new SkinsModel();
        Player.CharactersModel.Items.ForEach(hero => hero.Stars = 0);
        Player.SpentHistory = [];
        Player.ModelIdHistory = [];
        Player.PlayedWorld = Player.LiveEventsModel.PlayedEventData?.WorldId ?? Player.CurrentWorld;
        Player.LiveEventsModel.Events.Items.ForEach(played => played.AllRewardsCollected = true);
    }

    private static void MigrateFrom1_5_0_to_1_6_0()
    {
        Player.SkinsModel.RemoveSkin("ArmorNecro", "Bp");
        Player.LiveOpsModel = new LiveOpsModel();
    }

    private static void MigrateFrom1_6_0_to_1_7_0()
    {
        foreach (var hero in Player.CharactersModel.Items)
            ResetSkillTree(hero);
        Player.SkinsModel = new SkinsModel();
        if (Player.LeaguesModel.GetLeagueModel("Endless", createIfNotFound: false) is { } league)
        {
            league.TournamentId = null;
            league.CycleId = -1;
        }

        if (Array.Find(EarlyBadges, Player.BadgeInventory.HasItem) is { } badge)
            Player.BadgeInventory.Displayed = badge;
    }

    private static void MigrateFrom1_8_0_to_1_9_0()
    {
        if (Player.IsTowerModePlayed)
            Tutorials.Complete("Tower");
        if (ReadAccountNotes() is not { } notes || notes["EoC"] is not JObject tower)
            return;

        // Strong players start above the first division.
        if (Player.Power > 15_000)
            tower["division"] = 1;
        var change = new Dictionary<string, object?> { ["path"] = "EoC", ["value"] = tower };
        S.Nakama!.CallRpc("edit_metadata", change, encryptPayload: true).WrapErrors();
    }

    private static void MigrateFrom1_9_0_to_1_10_0()
    {
        Player.EquipmentModel.Slots[2] = EquipmentType.GearLeft;
        Player.EquipmentModel.Slots[3] = EquipmentType.GearRight;
    }

    private static void MigrateFrom1_10_0_to_1_11_0() => Player.ShopModel.DailyCardModels = new InventoryModel<DailyCardModel>();

    // Leagues the player never took part in.
    private static void MigrateFrom1_11_0_to_1_12_0()
    {
        if (!FeatureSwitch.IsEnabled("DeleteOldEvents"))
            return;

        var leagues = Player.LeaguesModel.Leagues;
        foreach (var (id, league) in leagues.ToList())
            if (league is { Division: 0, CycleId: -1 } && string.IsNullOrEmpty(league.TournamentId))
                leagues.Remove(id);
        if (ReadAccountNotes() is not { } notes)
            return;

        var unplayed = notes.Properties().Where(note => note.Value is JObject league && IsUnplayed(league)).ToList();
        unplayed.ForEach(note => note.Value = JValue.CreateNull());
        if (unplayed.Count > 0)
            S.Nakama!.CallRpc("save_metadata", notes.ToObject<Dictionary<string, object?>>()!, encryptPayload: true).WrapErrors();
    }

    private static void MigrateFrom1_13_0_to_1_14_0()
    {
        Player.CurrencyInventory.Energy.RechargeCurrencyModel = new RechargeCurrencySimpleModel(CurrencyType.Energy);
        foreach (var tower in Player.ElementalTowersModel.Towers.Values)
            tower.RewardFloorsCollected = [];
    }

    private static void MigrateFrom1_15_0_to_1_16_0()
    {
        if (Player.CoreGameModel is not { } run)
            return;

        if (Player.IsElementalTower)
        {
            Player.ElementalTowersModel.GetOrCreateTowerModel(Player.PlayedWorld);
            run.InitPlayedCharacter(Player.TeamSelectiomModel.GetCurrentTeam()![run.CurrentTeamCharacter]);
        }
        else
            run.InitPlayedCharacter(Player.CurrentCharacter);
    }

    private static void ResetSkillTree(CharacterItemModel hero)
    {
        if (S.GameData.GetCharacter(hero.Id) is { } row)
            hero.SkillTreeModel = new SkillTreeModel(row.SkillTreeId);
    }

    // Null while the server can't be reached.
    private static JObject? ReadAccountNotes() =>
        S.InternetReachability is { IsInternetConfirmed: true } && S.Nakama?.Metadata is { Length: > 0 } notes
            ? JObject.Parse(notes)
            : null;

    private static bool IsUnplayed(JObject league) => league["division"] is { Type: JTokenType.Integer } division && (long)division == 0
        && !league.ContainsKey("cycleId") && !league.ContainsKey("tournamentId") && !league.ContainsKey("pastScores");
}

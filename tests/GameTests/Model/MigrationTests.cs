/*
 * Checks that a player saved by an older version is brought up to a newer one. A test writes old
 * state and the game data it refers to, sets ModelVersion just below the step of interest, calls
 * Migrations.Migrate with the target, and then looks at the model, the inbox or the calls to the
 * server. ModelVersion has to be set before Migrate, since the pair of versions decides which
 * steps run. The constructor and Dispose run around each case, so cases share no player.
 */
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Ads;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Model.Versions;
using Drovane.Services;

namespace Drovane.GameTests.Model;

public sealed class MigrationTests : IDisposable
{
    private readonly TestPlayer _player = new();

    public MigrationTests()
    {
        _player.Add<ILocalization>(new Texts());
        // SkillTreeId 1 ties Player to the skill tree rows that the refund test adds.
        _player.GameData.Characters.Add(new CharacterData { Id = "Player", SkillTreeId = 1 });
        _player.GameData.Characters.Add(new CharacterData { Id = "JackBot", SkillTreeId = 8 });
        Model.CurrentCharacter = "Player";
    }

    private PlayerModel Model => _player.Model;

    public void Dispose() => _player.Dispose();

    /// <summary>
    /// A row holds the saved version, the target, the expected LastModelVersion and whether the
    /// step runs. The target is stored even when it is lower or the saved text is no version.
    /// LastModelVersion takes the old value when the two differ, and stays null when they are equal
    /// or nothing was saved.
    /// </summary>
    [Theory]
    [InlineData(null, "5.1.0", null, false)]
    [InlineData("5.1.0", "5.1.0", null, false)]
    [InlineData("5.1.0", "5.0.0", "5.1.0", false)]      // an older game opens a newer player
    [InlineData("5.0.0", "5.1.0", "5.0.0", true)]
    [InlineData("4.10.2", "5.1.0", "4.10.2", true)]
    [InlineData("5.0.0", "5.0.5", "5.0.0", false)]
    [InlineData("", "5.1.0", "", true)]
    [InlineData("rubbish", "5.1.0", "rubbish", false)]
    public void Only_what_is_missing_runs(string? from, string to, string? last, bool isStepRun)
    {
        Model.ModelVersion = from;
        Model.CharactersModel.AddCharacter("Player")!.Stars = 4;
        Migrations.Migrate(to);
        Assert.Equal((to, last), (Model.ModelVersion, Model.LastModelVersion));
        // The counter is the trace of one step. It appears on the way from 5.0.0 to 5.1.0 but not
        // to 5.0.5, so that step belongs above 5.0.5 and no higher than 5.1.0.
        Assert.Equal(isStepRun, Model.BlackboardModel.CounterExists("World.NumReached"));
    }

    [Fact]
    public void A_step_that_fails_stops_no_other()
    {
        Model.ModelVersion = "1.9.0";
        // The emptied slot list is there to trip a step on the way up; the final version and the
        // counter of a late step show that Migrate went on.
        Model.EquipmentModel.Slots = [];
        Migrations.Migrate("5.1.0");
        Assert.Equal("5.1.0", Model.ModelVersion);
        Assert.True(Model.BlackboardModel.CounterExists("World.NumReached"));
    }

    [Fact]
    public void Learned_skills_are_paid_back_in_one_message()
    {
        foreach (var (level, stars) in new[] { (0, 0), (1, 4), (2, 5) })
            _player.GameData.SkillTrees.Add(new SkillTreeData { Id = 1, Level = level, StarNeeded = stars, RingsCost = 10,
                SoftCost = 100 });
        Model.ModelVersion = "2.8.0";
        // Skills 10 and 20 are refunded at 10 rings and 100 coins apiece, which makes 20 and 200;
        // 0 and 990 are not paid for and stay learned.
        Model.CharactersModel.AddCharacter("Player")!.SkillTreeModel!.Learned = [0, 10, 20, 990];
        // Starting with four slots lets the same run show that both equipment lists grow to six.
        Model.EquipmentModel = new EquipmentModel([EquipmentType.Weapon, EquipmentType.Armor, EquipmentType.GearLeft,
            EquipmentType.GearRight]);
        Migrations.Migrate("2.9.0");

        var mail = Assert.Single(Model.InboxModel.ClientSideInboxItems);
        Assert.Equal(("Ring", 20, "Soft", 200), (mail.RewardId, mail.RewardAmount, mail.RewardId2, mail.RewardAmount2));
        Assert.Equal([0, 990], Model.CharactersModel.Get("Player")!.SkillTreeModel!.Learned);
        Assert.Equal((6, 6), (Model.EquipmentModel.Slots.Count, Model.EquipmentModel.EquippedEquipments.Count));
    }

    [Fact]
    public void Skin_shards_become_currency()
    {
        _player.Config("Skin.Shard2Skin.2", 250);
        _player.GameData.Skins.Add(new SkinData { Id = "Chef", Owner = "Player", Rarity = 2 });
        Model.ModelVersion = "2.3.0";
        // The key is the owner and the id of the skin joined together, and the skin's rarity 2
        // matches the end of the config key. Ten shards at 250 come out as 25.
        Model.SkinsModel.Shards["PlayerChef"] = 10;
        Migrations.Migrate("2.4.0");
        Assert.Equal(("Skin", 25), (Model.InboxModel.ClientSideInboxItems[0].RewardId,
            Model.InboxModel.ClientSideInboxItems[0].RewardAmount));
        Assert.Empty(Model.SkinsModel.Shards);
    }

    [Fact]
    public void Rewards_due_on_the_old_track_come_by_mail()
    {
        _player.GameData.ProgressionRewards.AddRange(
        [
            new ProgressionRewardData { PlayerLevel = 1, Tiers = ["Hard:100", "Soft:5", "Soft:5"] },
            new ProgressionRewardData { PlayerLevel = 2, Tiers = ["Hard:100", "Equipment:2:1"] },
            new ProgressionRewardData { PlayerLevel = 3, Tiers = ["Ring:7", "Equipment:2:1"] },
        ]);
        Model.ModelVersion = "3.0.0";
        // Tier 1 is paid for, tier 2 is not, and level 3 of tier 0 is already collected. So Hard
        // 100 + 100, one Soft 5 and two pieces of equipment are due, while Ring:7 and the second
        // Soft:5 drop out.
        Model.PlayerProgressionRewardsModel.PaidTiers = [1];
        Model.PlayerProgressionRewardsModel.Collected[0] = [3];
        Migrations.Migrate("3.1.0");
        // Equal currencies are added up but equal equipment is not, and a mail carries two
        // rewards, so four entries fill two mails.
        Assert.Equal(["Hard 200, Soft 5", "Equipment:2 1, Equipment:2 1"], Model.InboxModel.ClientSideInboxItems
            .Select(mail => $"{mail.RewardId} {mail.RewardAmount}, {mail.RewardId2} {mail.RewardAmount2}"));
    }

    [Fact]
    public void State_moves_to_where_newer_versions_keep_it()
    {
        _player.GameData.Mediation.Add(new MediationData { Placement = "Ad", RefreshTime = "14:30" });
        Model.ModelVersion = "3.6.0";
        Model.TowerFloor = 12;
        Model.LiveOpsModel.MiniGameEventModel!.TasksModel.Tasks[MiniGameEventTaskTypes.PlayWeeklyEvent] =
            new() { Type = MiniGameEventTaskTypes.PlayWeeklyEvent };
        Model.AdPlacementModels.Add(new AdPlacementModel { Placement = "Ad", LastWatchedTimes = [_player.Clock.UtcNow.Ticks] });
        Model.ElementalTowersModel.Towers[7000] = new ElementalTowerModel { CurrentFloor = 9, TeamMembers = ["Player"] };
        Model.LiveEventsModel.Events.Items.Add(new LiveEventModel { Id = "Event" });
        // One run from 3.6.0 crosses several versions, so the moves checked below need not belong
        // to the same step.
        Migrations.Migrate("5.1.0");

        Assert.Equal((12, 0), (Model.EndlessTowerModel.TowerFloor, Model.TowerFloor));
        Assert.Equal(MiniGameEventTaskTypes.SpendEnergy, Model.LiveOpsModel.MiniGameEventModel.TasksModel.Tasks.Values.Single().Type);
        // The expected pace is the time left until 14:30. 2.5 hours means that the test clock
        // stands at 12:00, so another start time of the clock would change this number.
        Assert.Equal([TimeSpan.FromHours(2.5).Ticks], Model.AdPlacementModels[0].RefreshPaceTicks!);
        Assert.Equal((9, null), (Model.ElementalTowersModel.Towers[7000].CurrentFloor,
            Model.ElementalTowersModel.Towers[7000].TeamMembers));
    }

    [Fact]
    public void Merged_payments_are_taken_apart()
    {
        foreach (var price in new[] { 4.99m, 9.99m })
            _player.GameData.ShopItems.Add(new ShopItemData { CurrencyType = CurrencyType.Iap, Price = price });
        Model.ModelVersion = "4.8.0";
        // 14.98 is 9.99 + 4.99 and is split, largest first. The second part takes key 1001, which
        // pushes the later payments on by one; 1.005 and 0 match no price and keep their amounts.
        Model.SpentHistory = new() { [1000] = 14.98m, [1001] = 1.005m, [1002] = 0 };
        Migrations.Migrate("4.9.0");
        Assert.Equal([(1000, 9.99m), (1001, 4.99m), (1002, 1.005m), (1003, 0m)],
            Model.SpentHistory.Select(payment => ((int)payment.Key, payment.Value)));

        // With prices 3 and 5, the sum 8 is 3 + 5 and holds its larger part 5, 6 is 3 + 3 and
        // holds 3, and 10 is 5 + 5 and holds 5. No mix gives 7, which int.MaxValue marks.
        var table = Migrations.BuildMinMaxPaymentTable(10, [3, 5]);
        Assert.Equal((5, 3, int.MaxValue, 5), (table[8], table[6], table[7], table[10]));
        // Without a table the amount is cut into equal parts and the last takes the rest: 99 ×
        // 9.99 = 989.01, which leaves 10.99 of 1000.
        var parts = Migrations.SplitMergedPayment(1000m, 9.99m, null).ToList();
        Assert.Equal((100, 10.99m), (parts.Count, parts[^1]));
    }

    [Fact]
    public void Unplayed_leagues_are_cleared_from_the_public_notes()
    {
        var server = new FakeServer
        {
            Metadata = """{"Endless":{"division":0},"Arena":{"division":0,"pastScores":[1]},"playerProfile":{"name":"Pyle"}}""",
        };
        _player.Add<INakamaService>(server);
        _player.Add<IInternetReachability>(server);
        Model.ModelVersion = "1.11.0";
        Migrations.Migrate("1.12.0");
        // Both leagues have division 0, but Arena has past scores and is kept. The whole object is
        // sent back, with null for Endless, so the profile beside it is not lost.
        Assert.Equal(["""save_metadata {"Endless":null,"Arena":{"division":0,"pastScores":[1]},"playerProfile":{"name":"Pyle"}}"""],
            server.Calls);
    }

    /// <summary>
    /// Echoes the id, default or text it is given, so steps that ask for texts need no language
    /// data.
    /// </summary>
    private sealed class Texts : ILocalization
    {
        public LanguageDefinition[] Languages => [];

        public int NumberLanguagesAvailable => 0;

        public bool ServiceReady => true;

        public bool DestroyOnReload => true;

        public LanguageDefinition? GetLanguageDefinition(string languageCode) => null;

        public LanguageDefinition? GetCurrentLanguageDefinition() => null;

        public string GetCurrentLanguage() => "en";

        public void SetLanguageAvailable(string languageCode, bool available) { }

        public void SetLanguage(string languageCode) { }

        public bool TextExist(string textId) => true;

        public string GetText(string textId, params object?[] args) => textId;

        public string GetText(string textId, bool showTextNotExist, params object?[] args) => textId;

        public string GetTextWithDefaultValue(string textId, string defaultValue) => defaultValue;

        public string GetLocalizationFromString(string? text) => text ?? "";
    }
}

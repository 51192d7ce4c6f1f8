using System.Buffers;
using System.Text;
using Drovane.Data;
using Drovane.GameTests.Model.Progression;
using Drovane.GameTests.Model.Run;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.Persistence;
using Drovane.Model.Run;
using Xunit.Abstractions;

namespace Drovane.GameTests.Model;

/// <summary>The save of a player in the middle of a run on the fourth day, damaged in many ways, beside a good previous copy.</summary>
public sealed class DamagedSaveTests(ITestOutputHelper output)
{
    private const string SaveName = "PlayerModel.bin";
    private static readonly Lazy<string> Good = new(PlayThreeDays);

    private readonly string _json = Good.Value;

    // A sample keeps the suite quick. DROVANE_TEST_DAMAGEDSAVES=100000 tries them all.
    private static int SampleSize => int.Parse(Settings.Get("Test.DamagedSaves", "120"));

    [Fact]
    public void No_flipped_bit_goes_unnoticed()
    {
        using var game = OpenShippedGame();
        Store(game, _json);
        var file = File.ReadAllBytes(game.PathOf(SaveName));
        var damage = new SaveDamage(seed: 1);
        Assert.Equal(_json, SaveFile.Decode(file));
        for (var i = 0; i < 2000; i++)
            Assert.Throws<InvalidDataException>(() => SaveFile.Decode(damage.FlipBit(file)));

        File.WriteAllBytes(game.PathOf(SaveName), damage.FlipBit(file));
        Assert.Equal("Previous", game.Start().PlayerModel!.PlayerName);
    }

    [Fact]
    public void A_file_from_before_the_checksum_is_played()
    {
        using var game = OpenShippedGame();
        File.WriteAllBytes(game.PathOf(SaveName), S.Encryption.Encrypt(Encoding.UTF8.GetBytes(_json)));
        Assert.Equal("Latest", game.Start().PlayerModel!.PlayerName);
    }

    [Theory]
    [InlineData("ShopModel.ShopItemModels.Items[0]", "null", "Latest")]
    [InlineData("SpentHistory", "null", "Latest")]
    [InlineData("PlayerLevelModel.CanCollectRewardForLevels", "null", "Latest")]
    [InlineData("CurrentCharacter", "\"Renamed\"", "Latest")]
    [InlineData("EquipmentModel.EquipmentItems[0].Rarity", "-1", "Latest")]
    [InlineData("CurrencyInventory", "7", "Previous")]
    [InlineData("", "{}", "Previous")]
    public void Damage_is_mended_or_set_aside(string path, string value, string played)
    {
        using var game = OpenShippedGame();
        Store(game, SaveDamage.With(_json, path, value));
        var manager = StartAndPlay(game);
        Assert.Equal(played, manager.PlayerModel!.PlayerName);
        Assert.Equal(played == "Previous" ? (SaveLoss.LatestProgress, true) : (SaveLoss.None, false),
            (manager.Loss, File.Exists(game.PathOf(SaveName + ".broken"))));
    }

    [Fact]
    public void With_no_good_copy_a_new_player_begins_and_every_file_is_kept()
    {
        using var game = OpenShippedGame();
        for (var time = 1; time <= 2; time++)
        {
            File.WriteAllText(game.PathOf(SaveName), "rubbish");
            File.WriteAllText(game.PathOf(SaveName + ".old"), "rubbish");
            Assert.Equal(SaveLoss.Everything, StartAndPlay(game).Loss);
            Assert.Equal(2 * time, Directory.GetFiles(game.Folder, "*.broken*").Length);
        }
    }

    [Fact]
    public void A_game_that_can_start_nobody_leaves_the_save_alone()
    {
        using var game = OpenShippedGame();
        Store(game, _json);
        game.GameData.Characters.Clear();
        game.GameData.Achievements.Add(null!);
        Assert.ThrowsAny<Exception>(() => game.Start());
        S.PlayerModelManager.Save();
        S.PlayerModelManager.Flush();
        Assert.Equal(_json, SaveFile.Decode(File.ReadAllBytes(game.PathOf(SaveName))));
    }

    [Fact]
    public void Whatever_a_save_holds_the_game_starts_plays_and_saves()
    {
        using var game = OpenShippedGame();
        var faults = new List<string>();
        var losses = new List<SaveLoss>();
        foreach (var (what, json) in new SaveDamage(seed: 1).WithOneWrongValue(_json).Take(SampleSize))
        {
            Store(game, json);
            if (Record.Exception(() => losses.Add(StartAndPlay(game).Loss)) is { } error)
                faults.Add($"{what}: {error.Message} {error.StackTrace?.Split('\n').FirstOrDefault(line => line.Contains("Drovane"))}");
            S.PlayerModelManager.Reset();
        }

        output.WriteLine(string.Join(", ", losses.CountBy(loss => loss)));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.DoesNotContain(SaveLoss.Everything, losses);
    }

    private static SavedGame OpenShippedGame()
    {
        var game = new SavedGame(SheetDocument.Read<GameData>(name => Assets.Text($"GameData/{name}")));
        game.Add<IModelCommandManager>(new ModelCommandManagerOffline());
        game.Add<IPlayerPrefs>(new ConcurrentPlayerPrefs { IsReadOnly = true });
        var texts = new Localization(new LocalizationProviderResources(), new LocalizationReaderPo());
        game.Add<ILocalization>(texts);
        texts.InitializeWithLocalData();
        return game;
    }

    private static string PlayThreeDays()
    {
        using var player = new NormalPlayer(seed: 1);
        for (var day = 1; day <= 3; day++)
            player.PlayDay(openWorld: day);
        StartRun();
        player.Model.PlayerName = "Latest";
        player.Model.EquipmentModel.EquipmentItems[0].Rarity = 1;
        return JsonSerialization.SerializeObject(player.Model, Newtonsoft.Json.Formatting.None, JsonSerialization.WithoutDefaults);
    }

    private static void StartRun()
    {
        StartCoreGameCommand.LastSuccessfulStartRealtime = double.MinValue;
        Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new StartCoreGameCommand(1)));
        Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new StartRoomCommand()));
        PlayedRun.Do(new CompleteRoomCommand { TimeSpent = 20 });
        PlayedRun.Do(new GoToNextLevelCommand());
    }

    private static PlayerModelManagerOffline StartAndPlay(SavedGame game)
    {
        var manager = game.Start();
        var player = manager.PlayerModel!;
        player.StartSessionLate(0);
        PlayedRun.Do(new InitLiveOpsCommand());
        if (player.CoreGameModel is { RoomList.Count: > 0 })
        {
            PlayedRun.Do(new RestoreCoreGameCommand());
            PlayedRun.Do(new StartRoomCommand());
        }

        player.CoreGameModel = null;
        player.CurrencyInventory.Energy.Set(20);
        StartRun();
        manager.Flush();
        Assert.Contains($"\"CommandCount\":{player.CommandCount},", SaveFile.Decode(File.ReadAllBytes(game.PathOf(SaveName))));
        return manager;
    }

    private void Store(SavedGame game, string json)
    {
        Write(SaveName + ".old", _json.Replace("\"Latest\"", "\"Previous\""));
        Write(SaveName, json);

        void Write(string file, string text)
        {
            var data = new ArrayBufferWriter<byte>();
            S.Encryption.Encrypt(Encoding.UTF8.GetBytes(text), data);
            Checksum.Append(data);
            File.WriteAllBytes(game.PathOf(file), data.WrittenSpan);
        }
    }
}

using Drovane.Data;
using Drovane.Model.Conditions;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;

namespace Drovane.GameTests.Model;

public sealed class ConditionTests : IDisposable
{
    private readonly TestPlayer _player = new();

    public ConditionTests()
    {
        var model = _player.Model;
        model.PlayerLevelModel.Level = 10;
        model.BlackboardModel.SetToggle("Rated", true);
        model.AddSpent(5);
        _player.Clock.Advance(TimeSpan.FromDays(20).TotalSeconds);
        model.AddSpent(20);
        model.CharactersModel.Items.Add(new CharacterItemModel { Id = "Player", Level = 30, Stars = 3 });
        model.CharactersModel.Items.Add(new CharacterItemModel { Id = "Hell", Level = 5, Stars = 6 });
        model.ElementalTowersModel.GetOrCreateTowerModel(7100).CurrentFloor = 1;
        model.ShopModel.ShopItemModels.Items.Add(new ShopItemModel { Id = "Starter", NumberTimesBoughtLifeTime = 1 });
        _player.GameData.Achievements.AddRange([new AchievementData { Id = "Done" }, new AchievementData { Id = "Open" }]);
        model.AchievementManagerModel.AchievementsCollected.Add("Done");
        _player.GameData.Features.Add(new FeaturesData { Id = "Trials", Enabled = true, UnlockPlayerLevel = 20 });
    }

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData("", true)]
    [InlineData("Bb.Rated", true)]
    [InlineData("Bb.Rated & Bb.Asked", false)]
    [InlineData("Spent>=25", true)]
    [InlineData("Spent=25", true)]
    [InlineData("Spent=>25", false)]
    [InlineData("SpentLast14d==20&MaxPaymentLast90d<21", true)]
    [InlineData("SpentLast30d>20&PlayerLvl>9", true)]
    [InlineData("SpentLast7d>1", false)]
    [InlineData("PlayerLvl>10", false)]
    [InlineData("PlayerLvl=10", false)]
    [InlineData("Bought_Starter", true)]
    [InlineData("BoughtAll_Starter", true)]
    [InlineData("BoughtAll_Other", false)]
    [InlineData("Feat.Trials", false)]
    [InlineData("Feat.Unlisted", true)]
    [InlineData("Done", true)]
    [InlineData("Open", false)]
    [InlineData("Done&", false)]
    [InlineData("ChStar_any>5", true)]
    [InlineData("ChStar_Player>3", false)]
    [InlineData("ChLvl_Player>29&ChLvl_Hell<10", true)]
    [InlineData("ChLvl_Stranger<10", false)]
    [InlineData("ChLvl_Player>", false)]
    [InlineData("EqLvl_Gun<0", true)]
    [InlineData("Unlock_CastleIce&Unlock_AnyCastle", true)]
    [InlineData("Unlock_CastleFire", false)]
    [InlineData("Unlock_DarkCastle", false)]
    public void Conditions_describe_players(string condition, bool expected) =>
        Assert.Equal(expected, Condition.Evaluate(condition, trueIfConditionEmpty: true));

    [Fact]
    public void Segments_are_named_after_their_terms() => Assert.Equal(
        new Dictionary<string, bool> { ["spentlast30d_gte_10"] = true, ["bb_asked"] = false, ["playerlvl_gt_5"] = true },
        SegmentFilters.Build(["SpentLast30d>=10&Bb.Asked", null, "Bb.Asked & PlayerLvl>5"]));

    [Fact]
    public void A_segment_gets_its_own_game_data()
    {
        _player.Config("Offer", "Cheap");
        _player.Config("Prices", "20;40");
        Assert.Equal([20, 40], _player.GameData.GetConfigArray<int>("Prices", ""));
        var offer = new ConfigValue<string>("Offer", "");
        Assert.Equal("Cheap", offer.Value);
        _player.GameData.Segmentation.AddRange(
        [
            Row("Payer", "Spent", ">", "10", "ConfigItems[Id=Offer].Value", "Dear"),
            Row("Payer", "PlayerLevelModel.Level", ">=", "10", "ConfigItems[Id=Missing].Value", "x"),
            Row("Beginner", "PlayerLevelModel.Level", "<", "10", "ConfigItems[Id=Offer].Value", "Free"),
            Row("Payer", "PlayerLevelModel.Level", ">=", "10", "ConfigItems[Id=Prices].Value", "5"),
            Row("Broken", "NoSuchThing", "==", "10", "ConfigItems[Id=Offer].Value", "Broken"),
        ]);
        _player.Model.ApplySegmentation();
        Assert.Equal(("Dear", "Dear"), (_player.GameData.GetConfig("Offer", ""), offer.Value));
        Assert.Equal([5], _player.GameData.GetConfigArray<int>("Prices", ""));

        // After a reload the same tables serve a player of another segment.
        _player.Model.PlayerLevelModel.Level = 1;
        _player.Model.ApplySegmentation();
        Assert.Equal("Free", _player.GameData.GetConfig("Offer", ""));
        Assert.Equal([20, 40], _player.GameData.GetConfigArray<int>("Prices", ""));

        static SegmentationData Row(string id, string property, string op, string value, string path, string data) => new()
        {
            Id = id, ConditionProperty = property, ConditionOperator = op, ConditionValue = value, DataProperty = path, DataValue = data,
        };
    }
}

/*
 * Checks the mini-game tables the game ships with, read through ShippedDataTests.Shipped, rather
 * than any game logic. One test walks the calendar, with IsRunning telling which cycles cover a
 * moment. The others follow the ids a cycle names into the milestone, shop and task tables, and
 * check the limits of the digging boards.
 */
using Drovane.Data;
using Drovane.GameTests.Data;
using Drovane.Model.MiniGames;

namespace Drovane.GameTests.Model.MiniGames;

/// <summary>The lobby games that the game ships with.</summary>
public sealed class ShippedMiniGameTests
{
    private static readonly TimeSpan SixWeeks = TimeSpan.FromDays(42);

    private static GameData Data => ShippedDataTests.Shipped;

    [Fact]
    public void A_game_runs_on_every_day_until_2036_and_each_comes_round_within_six_weeks()
    {
        // Holds when a game last ran. A game not yet seen counts from 1 January 2026, so it has
        // until 12 February to appear.
        var lastSeen = new Dictionary<MiniGameType, DateTime>();
        for (var day = new DateTime(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc); day.Year <= 2036; day += TimeSpan.FromHours(12))
        {
            var running = Data.MiniGameEvents.Where(row => IsRunning(row, day)).ToList();
            // Gacha cycles may overlap the others, but exactly one other cycle must run at every
            // half-day step.
            Assert.Single(running, row => !row.GamifiedGacha);
            foreach (var row in running)
                lastSeen[row.MiniGame] = day;
            foreach (var game in Enum.GetValues<MiniGameType>())
                Assert.True(day - lastSeen.GetValueOrDefault(game, new DateTime(2026, 1, 1)) < SixWeeks, $"{game} is missed on {day}");
        }
    }

    [Fact]
    public void Every_cycle_has_all_that_it_names()
    {
        using var world = new Headless();
        var offered = new HashSet<MiniGameEventTaskTypes>();
        foreach (var row in Data.MiniGameEvents)
        {
            var what = $"cycle {row.Id}, {row.MiniGame}";
            Assert.True(row.GamifiedGacha == (row.MiniGame == MiniGameType.KeepsakeCarnival), what);
            Assert.True(Data.MiniGameEventMilestoneRewards.Exists(milestone => milestone.Id == row.MilestonesId), what);
            Assert.True(Data.MiniGameEventShopItems.Exists(offer => offer.Id == row.ShopId), what);
            Assert.All(new[] { row.BoardGameAsset, row.Bg }.Where(id => id != ""), id => Assert.NotNull(Assets.Template(id)));
            foreach (var type in row.TaskTypes)
            {
                var tiers = Data.MiniGameEventTasks.Where(task => task.Id == row.TaskId && task.Type == type).ToList();
                // A task type needs exactly two rows, targets first and then rewards, paired by
                // position.
                Assert.Equal([DataTypes.Target, DataTypes.Reward], tiers.Select(task => task.DataType));
                Assert.Equal(tiers[0].Data.Count, tiers[1].Data.Count);
                // Holds only for strictly rising targets: 5, 5, 9 would shrink to 5, 9 and fail.
                Assert.Equal(tiers[0].Data.Order().Distinct(), tiers[0].Data);
                offered.Add(type);
            }
        }

        // Exactly one enum value may go unoffered.
        Assert.Equal(Enum.GetValues<MiniGameEventTaskTypes>().Length - 1, offered.Count);
    }

    [Fact]
    public void A_flower_bed_has_room_for_what_it_hides_and_each_of_its_tiles_can_pay()
    {
        Assert.All(Data.DiggingMiniGameLevels, bed =>
            Assert.True(bed is { GridX: >= 2, GridY: >= 2, VeinStrength: > 0 } && bed.VeinMin <= bed.VeinMax
                && bed.VeinMax <= bed.BoardSize - 4));
        foreach (var type in new[] { "Sand", "MineralVein", "Gate" })
            Assert.Contains(Data.DiggingMiniGameRewardDatas, row => row.Type == type && row is { Weight: > 0, Reward: not "" });
    }

    private static bool IsRunning(MiniGameEventData row, DateTime day)
    {
        // The end is exclusive, so back-to-back cycles don't both run at the moment of change.
        var start = ModelTimeHelpers.GetDatime(row.StartDate);
        return start <= day && day < start.AddMilliseconds(ModelTimeHelpers.GetDurationInMilliseconds(row.Duration));
    }
}

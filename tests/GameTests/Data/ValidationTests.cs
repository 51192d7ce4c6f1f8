using Drovane.Data;

namespace Drovane.GameTests.Data;

public class ValidationTests
{
    [Theory]
    [InlineData("Soft:100", true)]
    [InlineData("Soft:100;KeyWood:1", true)]
    [InlineData("Soft:100;Sfot:1", false)]
    [InlineData("ShardCoal:5", true)]
    [InlineData("ShardCole:5", false)]
    [InlineData("CharacterShardUnlocked:3", true)]
    [InlineData("ComponentWeapon", true)]
    [InlineData("ComponentSpoon", false)]
    [InlineData("Skin/Coal/Festive", true)]
    [InlineData("Skin/Nobody/Festive", false)]
    [InlineData("KeepsakeFragmentRarity2:1", true)]
    [InlineData("KeepsakeFragmentRarity3:1", false)]
    [InlineData("Trunk/Soft:5", true)]
    [InlineData("Badge", false)]
    [InlineData("BadgeFirst", true)]
    [InlineData("Unlock0StarHero:1", true)]
    [InlineData("Unlock0StarHero:2", false)]
    public void Rewards_must_be_something_that_exists(string reward, bool isRight)
    {
        var data = new GameData
        {
            Characters = [new() { Id = "Coal" }],
            Skins = [new() { Id = "Festive", Owner = "Coal" }],
            Keepsakes = [new() { Id = "Joker", Rarity = 2 }],
            PromoCodes = [new() { Id = "kettle", StartTime = "2026-01-01T00:00:00Z", Duration = "3d", Reward = reward }],
        };
        Assert.Equal(isRight, Validator.Validate(data).Count == 0);
    }

    [Theory]
    [InlineData("", "3d", "PromoCodes.StartTime is null")]
    [InlineData("soon", "3d", "Validate soon is a date string")]
    [InlineData("2026-01-01T00:00:00Z", "0d", "Validate 0d is a duration string")]
    public void Times_must_be_readable(string start, string duration, string expected)
    {
        var data = new GameData { PromoCodes = [new() { Id = "kettle", StartTime = start, Duration = duration, Reward = "Soft:1" }] };
        Assert.Contains(expected, Assert.Single(Validator.Validate(data)));
    }

    [Theory]
    [InlineData("2026-01-05", "21d", "4d", true)]
    [InlineData("2026-01-05", "14d", "4d", false)]    // every sixth week
    [InlineData("2026-01-05", "", "4d", true)]
    [InlineData("2026-01-03", "", "4d", false)]
    public void Events_that_are_open_together_have_worlds_of_their_own(string start, string repeatAfter, string duration, bool isRight)
    {
        var data = new GameData
        {
            LiveEvents =
            [
                new() { Id = "Guest", WorldId = 5, Start = "2025-12-29", RepeatAfter = repeatAfter == "" ? "" : "21d", Duration = "7d" },
                new() { Id = "Party", WorldId = 5, Start = start, RepeatAfter = repeatAfter, Duration = duration },
                new() { Id = "Part", WorldId = 5, Parent = "Guest", Start = "2025-12-29", Duration = "1d" },
            ],
        };
        Assert.Equal(isRight, !Validator.Validate(data).Exists(fault => fault.Contains("open together")));
    }

    [Fact]
    public void A_task_belongs_to_one_pool_of_a_season()
    {
        var season = new SeasonalPassData { Season = 1, StartTime = "2026-01-01T00:00:00Z", Duration = "91d",
            SeasonTasksDurationBeforeNextBatch = "7d", SeasonTasks1 = ["Jump"], SeasonTasks3 = ["Jump"] };
        var data = new GameData { Achievements = [new() { Id = "Jump" }], SeasonalPass = [season] };
        Assert.Contains("duplicate value Jump", Assert.Single(Validator.Validate(data)));
    }

    [Fact]
    public void A_fault_in_a_sheet_names_sheet_row_and_column()
    {
        const string heroes = "Heroes\n,Id,Perk\nd,Tester,\nx,Player,Soldier\nx,Coal,Carbonise\n";
        var fault = Assert.Single(SheetCheck.Run(typeof(GameData), name => name switch
        {
            "Characters" => heroes,
            "Perks" => "Perks\n,Id\nx,Soldier\n",
            _ => "\n\n",
        }));
        Assert.StartsWith("Characters row 5, Perk: ", fault);
    }
}

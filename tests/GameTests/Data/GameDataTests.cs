/*
 * Tests lookups on GameData that need no player, plus the filling in of perk texts. Each test
 * builds a small GameData with just the rows it needs and compares one lookup's answer, including
 * the answers for missing, malformed and circular entries.
 */
using Drovane.Data;
using Drovane.Model;

namespace Drovane.GameTests.Data;

public class GameDataTests
{
    [Fact]
    public void Settings_are_read_as_the_kind_that_is_asked_for()
    {
        // Of two rows with the same id the first counts, so Room is 12, with the blanks around it
        // ignored. A missing id gives the default, but a value of the wrong kind throws: 1.5 is no
        // whole number.
        var data = new GameData { ConfigItems = [Item("Room", " 12 "), Item("Room", "13"), Item("Open", "TRUE"), Item("Tip", "1.5"),
            Item("Price", "Hard"), Item("Days", "1;2;3")] };
        Assert.Equal(12, data.GetConfig("Room", 7));
        Assert.Equal(7, data.GetConfig("Rooms", 7));
        Assert.True(data.GetConfig("Open", false));
        Assert.Equal(1.5m, data.GetConfig("Tip", 0m));
        Assert.Equal(CurrencyType.Hard, data.GetConfig("Price", CurrencyType.Soft));
        Assert.Throws<FormatException>(() => data.GetConfig("Tip", 1));
        Assert.Equal([1, 2, 3], data.GetConfigArray<int>("Days", ""));
        Assert.Empty(data.GetConfigArray<string>("Names", ""));
        Assert.Equal(["a", "", "b"], data.GetConfigArray<string>("Names", "a;;b"));
        Assert.Equal("Control", data.Id);

        static ConfigItem Item(string id, string value) => new() { Id = id, Value = value };
    }

    /// <summary>
    /// A needs B and C. B brings D before it, then C brings D again, hence D B D C. Held perks drop
    /// out with what they need, which leaves C. In the loop the walk stops when it comes back to
    /// the perk that was asked for.
    /// </summary>
    [Theory]
    [InlineData("A", "", "D B D C")]        // D is needed on two ways and stands before each of them
    [InlineData("A", "D B", "C")]
    [InlineData("Loop", "", "Back")]        // two perks that need each other
    [InlineData("Missing", "", "")]
    public void Missing_perks_come_in_the_order_in_which_they_can_be_taken(string perk, string held, string expected)
    {
        var data = new GameData
        {
            Perks = [Perk("A", "B", "C"), Perk("B", "D"), Perk("C", "D"), Perk("D"), Perk("Loop", "Back"), Perk("Back", "Loop")],
        };
        Assert.Equal(expected, string.Join(' ', data.GetPerkDependenciesNotYetSatisfied(perk, [.. held.Split(' ')])));

        static PerksData Perk(string id, params string[] needs) => new() { Id = id, Dependencies = [.. needs] };
    }

    /// <summary>
    /// Both kinds of shard lead to the hero, but the hero's own id is no shard id.
    /// </summary>
    [Theory]
    [InlineData("ShardCoal", "Coal")]
    [InlineData("SuperShardCoal", "Coal")]
    [InlineData("Coal", null)]
    [InlineData("Soft", null)]
    public void Shards_lead_to_their_hero(string shards, string? hero)
    {
        var data = new GameData { Characters = [new() { Id = "Coal", CurrencyType = CurrencyType.ShardCoal,
            SuperCurrencyType = CurrencyType.SuperShardCoal }] };
        Assert.Equal(hero, data.GetCharacterWithShardId(shards)?.Id);
    }

    /// <summary>
    /// A box is looked up first and its first row taken. Without one, the id itself is read as
    /// item:amount pairs, of which the first counts. An amount that is no number gives no reward.
    /// </summary>
    [Theory]
    [InlineData("Trunk", "Ring", 2)]
    [InlineData("Soft:250;Hard:5", "Soft", 250)]
    [InlineData("Nothing", null, 0)]
    [InlineData("Soft:many", null, 0)]
    public void The_first_reward_comes_from_a_box_or_a_text(string id, string? item, int amount)
    {
        var data = new GameData { GachaBoxes = [new() { Id = "Trunk", Item = "Ring", MinAmount = 2 },
            new() { Id = "Trunk", Item = "Soft", MinAmount = 9 }] };
        Assert.Equal((item, amount), data.GetGachaBoxFirstReward(id));
    }

    /// <summary>
    /// The number picks the value and the letter its scale, with the sign dropped: -1200 as % is
    /// 12, 90 as u is 9, 3000 as s is 3. With r it is what remains of 100, so 100 - 12 = 88. An
    /// index beyond the four values, or a word, stays as written.
    /// </summary>
    [Theory]
    [InlineData("{0%} stronger beyond {1u} units", "12% stronger beyond 9 units")]
    [InlineData("{2} times, every {3s} s", "6 times, every 3 s")]
    [InlineData("{0r} of the pace", "88% of the pace")]
    [InlineData("{4}{five}", "{4}{five}")]
    public void Perk_texts_take_the_numbers_from_the_perk(string text, string expected) =>
        Assert.Equal(expected, PerkTexts.FillIn(text, [-1200, 90, 6, 3000]));
}

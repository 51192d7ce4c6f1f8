namespace Drovane.GameTests.Model.Progression;

/// <summary>A month of normal days, compared with what the game's book promises.</summary>
public sealed class MonthTests
{
    /// <param name="Day">In the evening.</param>
    /// <param name="World">How far skill has led.</param>
    /// <param name="Level">Of the hero that is furthest.</param>
    /// <param name="Coins">Earned on the day.</param>
    private sealed record Promise(int Day, int World, int Level, int Heroes, int Coins);

    private static readonly Promise[] Book =
    [
        new(1, 2, 12, 2, 3_500), new(7, 8, 29, 6, 12_000), new(14, 11, 50, 10, 32_000), new(18, 12, 62, 14, 36_000),
            new(30, 13, 77, 20, 60_000),
    ];

    [Fact]
    public void The_economy_neither_starves_nor_floods()
    {
        using var player = new NormalPlayer(seed: 1);
        var (earned, left) = (0L, 0L);
        for (var day = 1; day <= Book[^1].Day; day++)
        {
            player.PlayDay(GetOpenWorld(day));
            (earned, left) = (earned + player.CoinsEarned, left + player.CoinsLeft);
            Assert.True(player.Improvements >= 5, $"day {day}: only {player.Improvements} improvements");
            if (Array.Find(Book, promise => promise.Day == day) is { } promise)
                Compare(player, promise);
        }

        Assert.True(left * 5 < earned, $"{left} of {earned} coins lay about");
        Assert.True(player.Model.PetCharactersModel.Items.Count >= 3, "pets stay away");
        Assert.True(player.Hero.Stars >= 3, "stars are too dear");
        Assert.Empty(player.Errors);
    }

    [Fact]
    public void Coins_for_gems_are_a_help_and_no_second_income()
    {
        using var player = new NormalPlayer(seed: 1) { WantsCoinsForGems = true };
        var earned = 0;
        for (var day = 1; day <= Book[^1].Day; day++)
        {
            player.PlayDay(GetOpenWorld(day));
            earned += player.CoinsEarned;
        }

        Assert.InRange(player.CoinsBought, earned / 10, earned / 2);
    }

    // Between two lines of the book, worlds open one after the other.
    private static int GetOpenWorld(int day)
    {
        var next = Array.FindIndex(Book, promise => promise.Day >= day);
        if (next == 0)
            return Book[0].World;

        var (from, to) = (Book[next - 1], Book[next]);
        return from.World + (to.World - from.World) * (day - from.Day) / (to.Day - from.Day);
    }

    private static void Compare(NormalPlayer player, Promise promise)
    {
        var heroes = player.Model.CharactersModel.Items;
        Near(promise.Level, heroes.Max(hero => hero.Level), "level");
        Near(promise.Coins, player.CoinsEarned, "coins");
        Assert.True(heroes.Count >= promise.Heroes - 1, $"day {promise.Day}: {heroes.Count} heroes");

        void Near(int expected, int actual, string what) =>
            Assert.True(actual >= expected * 0.6 && actual <= expected * 1.5, $"day {promise.Day}: {what} {actual}, promised {expected}");
    }
}

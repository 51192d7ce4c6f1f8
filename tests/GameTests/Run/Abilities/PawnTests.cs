using Drovane.Run.Pawns;

namespace Drovane.GameTests.Run.Abilities;

public sealed class PawnTests
{
    [Theory]
    [InlineData(1000, "0 0 0", "334 333 333")]
    [InlineData(1000, "0 50 0", "278 444 278")]
    [InlineData(1000, "-50", "1000")]
    [InlineData(3, "900 900 900 900", "1 1 1 1")]
    public void Parts_share_the_health_of_the_whole(int health, string multipliers, string expected) =>
        Assert.Equal(expected, string.Join(' ', PawnShares.Divide(health, [.. multipliers.Split(' ').Select(int.Parse)])));
}

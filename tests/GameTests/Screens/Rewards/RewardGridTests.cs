using Drovane.Screens.Rewards;

namespace Drovane.GameTests.Screens;

public sealed class RewardGridTests
{
    [Theory]
    [InlineData(0, 1)]
    [InlineData(7, 7)]
    [InlineData(8, 4)]
    [InlineData(15, 5)]
    [InlineData(40, 7)]
    public void Rows_are_of_like_length_and_fit_into_the_hall(int rewards, int columns)
    {
        Assert.Equal(columns, RewardGrid.Columns(rewards));
        Assert.InRange(RewardGrid.Scale(rewards).X * columns, 1f, 8.4f);
    }
}

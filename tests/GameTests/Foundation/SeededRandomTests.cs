namespace Drovane.GameTests.Foundation;

public sealed class SeededRandomTests
{
    [Theory]
    [InlineData(1, new uint[] { 2422800384, 1259405312, 2876178432 })]
    [InlineData(65537, new uint[] { 2422818384, 1583405312, 3876119375 })]
    public void Sequence_never_changes(uint seed, uint[] expected)
    {
        var random = new SeededRandom(seed);
        Assert.Equal(expected, expected.Select(_ => random.GetUint()).ToArray());
    }

    [Fact]
    public void Next_stays_below_its_limit()
    {
        var random = new SeededRandom(12345);
        Assert.Equal(0, random.Next(0));
        Assert.Equal([2, 8, 8], new[] { random.Next(10), random.Next(10), random.Next(10) });
        Assert.Equal(5, random.Next(5, 5));
        Assert.Throws<ArgumentOutOfRangeException>(() => random.Next(-1));
    }
}

namespace Drovane.EngineTests;

public sealed class PackerTests
{
    [Fact]
    public void Pieces_fill_the_page_and_never_overlap()
    {
        const int size = 512;
        var (packer, random, taken) = (new Packer(size, size), new Random(1), new bool[size, size]);
        var area = 0;
        while (random.Next(4, 60) is var w && random.Next(4, 60) is var h && packer.TryPlace(w, h, out var left, out var top))
        {
            area += w * h;
            for (var y = top; y < top + h; y++)
                for (var x = left; x < left + w; x++)
                {
                    Assert.False(taken[x, y]);
                    taken[x, y] = true;
                }
        }
        Assert.True(area > size * size * 0.75, $"only {area} of {size * size} pixels are used");
    }
}

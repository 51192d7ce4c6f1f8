using Drovane.Run.Ai;

namespace Drovane.GameTests.Run.Ai;

public sealed class RouteTests
{
    [Theory]
    [InlineData(7.6f, -1f, false)]
    [InlineData(7.5f, 0f, true)]
    public void A_block_is_climbed_where_a_narrow_top_beside_it_leaves_room(float x, float steers, bool jumps) =>
        Assert.Equal(new Move(steers, jumps, Down: false), Route.Take(new(x, 0f), isGrounded: true,
            new Ledge(7.3f, 8f, 0f, IsPlank: false), new Ledge(8f, 12f, 1.6f, IsPlank: false)));

    [Theory]
    [InlineData(0.2f, 1f, false)]
    [InlineData(0.5f, 0f, true)]
    public void Whoever_drops_through_a_plank_lands_beside_what_stands_below(float x, float steers, bool drops) =>
        Assert.Equal(new Move(steers, Jump: false, drops), Route.Take(new(x, 3f), isGrounded: true,
            new Ledge(-3f, 3f, 3f, IsPlank: true), new Ledge(0f, 5f, 0f, IsPlank: false)));
}

using Drovane.GameTests.Run.Flow;
using Drovane.Run;

namespace Drovane.GameTests.Run.Rooms;

public sealed class DropLabelTests
{
    [Fact]
    public void Names_of_drops_that_land_together_do_not_cover_each_other()
    {
        using var game = TestRun.ByHand("World_1_Angel");
        var labels = Enumerable.Range(0, 6).Select(_ => Drop("PetMedal", DrovaneLevelManager.Player!.Position.X + 3f)).ToList();
        game.World.Run(2);

        Assert.All(labels, label => Assert.True(label is { Visible: true, Area.Width: > 1f }));
        Assert.All(labels, label => Assert.DoesNotContain(labels, other => other != label && other.Area.Meets(label.Area)));
    }

    [Fact]
    public void A_long_name_by_the_wall_stays_in_the_picture()
    {
        using var game = TestRun.ByHand("World_1_Angel");
        var view = Camera.Main!.Bounds;
        var labels = new[] { view.Left + 2f, view.Right - 2f }.Select(x => Drop("ArmorTechUniform", x)).ToList();
        game.World.Run(2);

        Assert.All(labels, label => Assert.True(label.Visible && label.Area.Left > view.Left && label.Area.Right < view.Right));
    }

    private static WorldText Drop(string itemId, float x)
    {
        var drop = RunPools.Take<RewardDrop>("CoreGameReward")!;
        drop.Init(itemId, 4, 1, isFromCharacterGacha: false);
        (drop.Position, drop.Object.Active) = (new(x, DrovaneLevelManager.Player!.Position.Y + 1f), true);
        return drop.Text!;
    }
}

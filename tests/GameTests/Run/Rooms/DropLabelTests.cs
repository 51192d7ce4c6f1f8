using Drovane.GameTests.Run.Flow;
using Drovane.Run;

namespace Drovane.GameTests.Run.Rooms;

public sealed class DropLabelTests
{
    [Fact]
    public void Names_of_drops_that_land_together_do_not_cover_each_other()
    {
        using var game = TestRun.ByHand("World_1_Angel");
        var labels = new List<WorldText>();
        for (var i = 0; i < 6; i++)
        {
            var drop = RunPools.Take<RewardDrop>("CoreGameReward")!;
            drop.Init("PetMedal", 0, 1, isFromCharacterGacha: false);
            (drop.Position, drop.Object.Active) = (DrovaneLevelManager.Player!.Position + new Vector2(3f, 1f), true);
            labels.Add(drop.Text!);
        }
        game.World.Run(2);

        Assert.All(labels, label => Assert.True(label is { Visible: true, Area.Width: > 1f }));
        Assert.All(labels, label => Assert.DoesNotContain(labels, other => other != label && other.Area.Meets(label.Area)));
    }
}

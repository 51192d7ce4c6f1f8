using Drovane.GameTests.Run.Flow;

namespace Drovane.GameTests.Run.Rooms;

public sealed class RoomSceneryTests
{
    [Fact]
    public void In_the_garden_no_two_rooms_in_a_row_look_alike_and_no_floor_looks_like_another()
    {
        using var game = new TestRun();
        game.Start(1);
        var looks = Enumerable.Range(0, 20).Select(number =>
        {
            var room = game.Enter("World_1_A1", number).Object;
            var ground = new List<Block>();
            room.GetAllBelow(ground, inactive: true);
            return (Floor: number / 7, Back: room.Children.Last(child => child.Child("Sky") is not null).Name, Ground: ground[0].Sprite);
        }).ToList();

        Assert.All(looks.Zip(looks.Skip(1)), pair => Assert.NotEqual(pair.First.Back, pair.Second.Back));
        Assert.All(looks.GroupBy(look => look.Back), group => Assert.Single(group.Select(look => look.Floor).Distinct()));
        Assert.Equal(3, looks.Select(look => look.Ground).Distinct().Count());
    }
}

using Drovane.Run.Rooms;

namespace Drovane.GameTests.Run.Rooms;

public sealed class RoomPlanTests : IDisposable
{
    private const string Air = "..............................";
    private const string Floor = ".S..........................D.";

    private readonly Headless _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Letters_become_ground_and_places()
    {
        Assets.Add("Test/Drawn.xml", $"""
            <Object><RoomPlan Waves="Lampwasp 2 9; Lampwasp 2 5" Rows="
              ...........................3.2
              ......====.----...............
              .S..====.9####1.4.5.6.7.8g..D."/></Object>
            """);
        var room = Assets.Template("Test/Drawn")!;

        Assert.Equal([("Solid1", new Box(-5f, -7f, -1f, -4f)), ("Solid2", new Box(-11f, -5f, -7f, -4f)),
            ("Solid3", new Box(-9f, -2f, -5f, -1f)),
                ("Plank1", new Box(-4f, -1.5f, 0f, -1f))],
            room.Children.Where(o => o.Get<Block>() is not null).Select(o => (o.Name, Box.Around(o.LocalPosition, o.Get<Block>()!.Size))));
        Assert.Equal(new Vector2(-13.5f, -6.3f), room.Child("Start")!.LocalPosition);
        Assert.Equal([1, 2], room.Child("Place2")!.Get<EnemySpawner>()!.Waves);
        Assert.Equal(0.5f, room.Child("Place2")!.LocalPosition.Y);
        Assert.Empty(Content.Check("Test/Drawn"));
    }

    [Theory]
    [InlineData(Floor + " .S..", "", "a line of a room has 30 letters, this one 4")]
    [InlineData(".S...........!..............D.", "", "the letter '!' means nothing")]
    [InlineData(Floor, "Beetle 1", "there is no place '1'")]
    [InlineData(".S..........1...............D.", "Beetle 1, Lampwasp 1", "two come to place 1 in wave 1")]
    public void What_cant_be_drawn_is_refused(string rows, string waves, string fault) =>
        Assert.StartsWith(fault, Assert.Throws<FormatException>(() => new RoomPlan { Rows = rows, Waves = waves }.WriteOut()).Message);

    [Theory]
    [InlineData("Beetle 1 2; Beetle 3 4 5", null)]
    [InlineData("Beetle 1 2; Beetle 3 4", "the second wave comes from where the first came")]
    [InlineData("Beetle 5 6; Beetle 1 2", "the fight begins with nobody to shoot at")]
    [InlineData("Spitter 2; Spitter 8", "from column")]   // nobody behind the wall
    [InlineData("Beetle 1 2; Beetle 7", "EnemyBeetle at place 7 has no ground")]
    [InlineData("Yoyo 9; Beetle 1 2", "EnemyYoyo at place 9 has ground in the way that it rides")]
    [InlineData("Beetle 6; Spitter 1", "nobody who charges has 12 level units")]
    [InlineData("Icicle 1; Spitter 6", "EnemyIcicle at place 1 needs something to hang from")]
    [InlineData("Beetle 1 2 3 4 5 6; Spitter 8", "more than 5 come with wave 1")]
    [InlineData("Beetle 1, Spitter 2; Bust 5, Lampwasp 7", "nobody keeps more than 3 kinds")]
    public void A_cast_is_measured(string waves, string? fault) => AssertFault(fault, new RoomPlan
    {
        Waves = waves,
        Rows = "............7......98....g.... .S.......1.2.3.4...####5.6..D.",
    });

    [Theory]
    [InlineData("====", "a nozzle that carries 7 units gets EnemySpitter at place 1 from nowhere")]
    [InlineData("=======", null)]
    public void Who_never_walks_can_be_reached_with_any_nozzle(string ledge, string? fault) => AssertFault(fault, new RoomPlan
    {
        Waves = "Spitter 1, Beetle 2; Beetle 3",
        Rows = $".............1................ ...........{ledge.PadRight(19, '.')} .S..====..2.5.6.7.8.####3.4gD.",
    });

    [Fact]
    public void A_fight_has_a_place_for_the_golden_piggy() =>
        AssertFault("no golden piggy can come",
            new RoomPlan { Waves = "Beetle 1 2; Beetle 3 4 5", Rows = ".S.......1.2.3.4.......5.6..D." });

    [Theory]
    [InlineData(Air + " " + Floor, null)]
    [InlineData("............................D. .S....................########", "there is only one way up to the height of 3")]
    [InlineData(".............S..............D.", "one S must stand on the floor at the left")]
    [InlineData("......====.................... " + Floor, "nobody gets up to column 7, height 6")]
    [InlineData(".S..===.....................D.", "the ground at column 5, height 3 is narrower than 4")]
    [InlineData(".S....1.....................D.", "place 1 is within 8 units of the start")]
    // A shaft two lines deep: one falls in from above and can't jump out.
    [InlineData(".............######..######... .S......====.######..######.D.", "nobody gets away from column 20, height 0")]
    public void A_room_is_measured(string rows, string? fault) => AssertFault(fault, new RoomPlan { Rows = rows });

    [Theory]
    [InlineData("2: 1 5", null)]
    [InlineData("2: 1 13", "from wave 2 on nobody gets up to column 25, height 6")]
    [InlineData("2: 1 -8", "with wave 2 shelf 1 slides into something")]
    public void A_room_is_measured_after_each_slide(string slides, string? fault) => AssertFault(fault, new RoomPlan
    {
        Slides = slides,
        Rows = "=====......____............... .S..====...-----............D.",
    });

    [Theory]
    [InlineData("", "shelf 1 never slides")]
    [InlineData("2: 2 5", "'2 5' should be one of the 1 shelves")]
    [InlineData("2: 1 5; 3: 1 5", "'1 5' should be one of the 1 shelves")]
    [InlineData("1: 1 5", "'1 5' should be one of the 1 shelves")]
    public void A_slide_that_makes_no_sense_is_refused(string slides, string fault) =>
        Assert.StartsWith(fault, Assert.Throws<FormatException>(() => new RoomPlan
            { Slides = slides, Rows = "..........____................ " + Floor }.WriteOut()).Message);

    private static void AssertFault(string? fault, RoomPlan plan)
    {
        var faults = plan.FindFaults().ToList();
        if (fault is null)
            Assert.Empty(faults);
        else
            Assert.Contains(faults, f => f.StartsWith(fault, StringComparison.Ordinal));
    }
}

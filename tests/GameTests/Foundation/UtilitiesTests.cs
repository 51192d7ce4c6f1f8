/*
 * Tests small helpers that need no world: property paths found by reflection, movement along a
 * polyline, clamped interpolation and changes to the case of text. The path tests share one Shelf
 * as the object to search, with nested private types that offer a list, a single object, a null
 * and a dictionary. The other tests bring their own values.
 */
namespace Drovane.GameTests.Foundation;

public sealed class UtilitiesTests
{
    /// <summary>
    /// The dot inside the first id shows that a path may not simply be cut at its dots.
    /// </summary>
    private readonly Shelf _shelf = new() { Books = [new() { Id = "a.b", Value = 1 }, new() { Id = "c", Value = 2 }] };

    [Theory]
    [InlineData("Books[Id=a.b].Value", 1)]
    [InlineData("Books[ Id = c ].Value", 2)]
    [InlineData("First.Value", 7)]
    public void Path_leads_to_a_property(string path, int expected)
    {
        var (owner, property) = ReflectionHelpers.GetPropertyAndValueByPath(_shelf, path);
        Assert.Equal(expected, property!.GetValue(owner));
    }

    [Fact]
    public void Path_that_leads_nowhere()
    {
        Assert.Equal((null, null), ReflectionHelpers.GetPropertyAndValueByPath(_shelf, "Books[Id=d].Value"));
        // A path that ends at a selector gives the element found as owner, with no property.
        Assert.Equal((_shelf.Books[1], null), ReflectionHelpers.GetPropertyAndValueByPath(_shelf, "Books[Id=c]"));
        // A property that exists but holds null ends the search quietly, whereas the unknown name
        // Pages below throws.
        Assert.Equal((null, null), ReflectionHelpers.GetPropertyAndValueByPath(_shelf, "Missing.Value"));
        Assert.Throws<ArgumentException>(() => ReflectionHelpers.GetPropertyAndValueByPath(_shelf, "Pages"));
        Assert.Throws<ArgumentException>(() => ReflectionHelpers.GetPropertyAndValueByPath(_shelf, "Books[c].Value"));
        Assert.Throws<ArgumentException>(() => ReflectionHelpers.GetPropertyAndValueByPath(_shelf, "First[Id=c]"));
        Assert.Throws<NotSupportedException>(() => ReflectionHelpers.GetPropertyAndValueByPath(_shelf, "Index[Id=c]"));
    }

    /// <summary>
    /// The legs are 5 and 6 long. Going 7 from the start uses up the first and 2 of the second,
    /// which is (3, 6); going 7 back from the end leaves 1 on the first leg, which is (2.4, 3.2).
    /// Longer ways stop at the ends.
    /// </summary>
    [Theory]
    [InlineData(0, 7f, 1, 3f, 6f)]
    [InlineData(0, 20f, 2, 3f, 10f)]
    [InlineData(2, -7f, 0, 2.4f, 3.2f)]
    [InlineData(1, -20f, 0, 0f, 0f)]
    public void Place_on_a_line_moves(int start, float distance, int segment, float x, float y)
    {
        var line = new Polyline();
        foreach (var point in new Vector2[] { new(0f, 0f), new(3f, 4f), new(3f, 10f) })
            line.AddPoint(point);
        var moved = line.Advance(Polyline.Start(start), distance);

        Assert.Equal(segment, moved.P0);
        Assert.True(Vector2.Distance(new Vector2(x, y), line.GetPosition(moved)) < 0.001f);
        // CanAdvance is put to the test only by the forward cases; a negative distance makes the
        // right side true by itself.
        Assert.Equal(segment < 2, line.CanAdvance(Polyline.Start(start), distance) || distance < 0f);
    }

    /// <summary>
    /// Values outside 0 to 10 are held at the ends: -3 gives 0 and 12 gives 100.
    /// </summary>
    [Theory]
    [InlineData(5, 50)]
    [InlineData(-3, 0)]
    [InlineData(12, 100)]
    public void Interpolate_keeps_to_its_range(int value, int expected) =>
        Assert.Equal(expected, UtilsMath.Interpolate(value, 0, 10, 0, 100));

    [Fact]
    public void Text_that_goes_on_keeps_its_other_capitals() => Assert.Equal("vor 5 Minuten", "Vor 5 Minuten".WithSmallInitial());

    private sealed class Shelf
    {
        public List<Book> Books { get; init; } = [];

        public Book First { get; } = new() { Value = 7 };

        public Book? Missing { get; init; }

        public Dictionary<string, Book> Index { get; } = [];
    }

    private sealed class Book
    {
        public string Id { get; init; } = "";

        public int Value { get; init; }
    }

    /// <summary>
    /// A capital starts a new word even within a row of them, but an underscore already there is
    /// not doubled.
    /// </summary>
    [Theory]
    [InlineData("HitPoints", "hit_points")]
    [InlineData("ABC", "a_b_c")]
    [InlineData("My_Value", "my_value")]
    [InlineData("already_snake", "already_snake")]
    [InlineData("", "")]
    public void Names_for_statistics(string name, string expected) => Assert.Equal(expected, name.ToSnakeCase());
}

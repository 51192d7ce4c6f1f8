using System.Buffers;
using System.Text;
using Drovane.Run;
using Newtonsoft.Json;

namespace Drovane.GameTests.Foundation;

public sealed class JsonPageTests
{
    private readonly JsonPage _page = new(JsonSerialization.WithoutDefaults);

    private enum Course
    {
        Soup,
        Dessert,
    }

    [Fact]
    public void A_page_reads_like_any_other_text()
    {
        var model = new
        {
            Counts = new Dictionary<string, int> { ["\"Größe\" 🎈"] = -1, [""] = 0 },
            Times = new Dictionary<string, long> { ["Start"] = long.MaxValue },
            Courses = new Dictionary<Course, Course?> { [Course.Dessert] = Course.Soup, [Course.Soup] = null },
            Rooms = new Dictionary<int, float> { [-7] = 8f, [1000] = 0.1f },
            Words = new List<string?> { "a \"word\"\n", null, "" },
            Pairs = new List<(int, string)> { (1, "one") },
            Kind = (object)new Version(1, 2),
            Grid = new[] { 1, 0 },
            Nothing = (string?)null,
            Zero = 0,
            NoCourse = Course.Soup,
            Since = new DateTime(2027, 3, 1, 12, 0, 0, 500, DateTimeKind.Utc),
            Inner = new { Open = true, Shut = false, Price = (int?)0, Empty = new List<int>() },
        };
        var utf8 = new ArrayBufferWriter<byte>();
        _page.Write(new { Another = 1 });
        _page.Write(model);
        _page.CopyTo(utf8);
        Assert.Equal(JsonConvert.SerializeObject(model, JsonSerialization.WithoutDefaults), _page.ToString());
        Assert.Equal(_page.ToString(), Encoding.UTF8.GetString(utf8.WrittenSpan));
    }

    [Fact]
    public void A_player_in_a_run_is_written_without_garbage()
    {
        using var game = new TestGame("Maxed Out", start: "8");
        game.Until(() => DrovaneLevelManager.Player is { Running: true });
        var player = S.PlayerModel;
        _page.Write(player);
        _page.Write(player);
        Assert.Equal(0, Garbage.LeftBy(() => _page.Write(player)));
    }

    [Fact]
    public void A_page_that_cannot_be_written_keeps_its_last_text()
    {
        _page.Write(new { Name = "Pyle" });
        Assert.Throws<InvalidOperationException>(() => _page.Write(new { Name = "Half", Broken = new Broken() }));
        Assert.Equal("""{"Name":"Pyle"}""", _page.ToString());
        _page.Write(new { Name = "Mirabel" });
        Assert.Equal("""{"Name":"Mirabel"}""", _page.ToString());
    }

    private sealed class Broken
    {
        public int Count => throw new InvalidOperationException();
    }
}

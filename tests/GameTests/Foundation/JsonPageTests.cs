using System.Buffers;
using System.Text;
using Newtonsoft.Json;

namespace Drovane.GameTests.Foundation;

public sealed class JsonPageTests
{
    private readonly JsonPage _page = new(JsonSerialization.WithoutDefaults);

    [Fact]
    public void A_page_reads_like_any_other_text()
    {
        var model = new
        {
            Counts = new Dictionary<string, int> { ["\"Größe\" 🎈"] = -1, [""] = 0 },
            Times = new Dictionary<string, long> { ["Start"] = long.MaxValue },
            Toggles = new Dictionary<string, bool> { ["On"] = true },
            Rooms = new Dictionary<int, int> { [-7] = 8 },
        };
        var utf8 = new ArrayBufferWriter<byte>();
        _page.Write(model);
        _page.CopyTo(utf8);
        Assert.Equal(JsonConvert.SerializeObject(model), _page.ToString());
        Assert.Equal(_page.ToString(), Encoding.UTF8.GetString(utf8.WrittenSpan));
    }

    [Fact]
    public void A_page_that_cannot_be_written_keeps_its_last_text()
    {
        _page.Write(new { Name = "Pyle" });
        Assert.Throws<InvalidOperationException>(() => _page.Write(new { Name = "Half", Broken = new Broken() }));
        Assert.Equal("""{"Name":"Pyle"}""", _page.ToString());
    }

    [Fact]
    public void Writing_a_page_anew_leaves_hardly_any_garbage()
    {
        var counters = Enumerable.Range(0, 2000).ToDictionary(static i => $"Counter{i}", static i => i % 500);
        var model = new { Counters = counters, Things = counters.Select(static entry => new Thing { Count = entry.Value }).ToList() };
        _page.Write(model);
        _page.Write(model);
        Assert.InRange(Garbage.LeftBy(() => _page.Write(model)), 0, 5000);
    }

    private sealed class Thing
    {
        public int Count { get; init; }
    }

    private sealed class Broken
    {
        public int Count => throw new InvalidOperationException();
    }
}

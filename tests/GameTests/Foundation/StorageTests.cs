using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Drovane.GameTests.Foundation;

public sealed class StorageTests : IDisposable
{
    private readonly QuietWorld _world = new();
    private readonly Encryption _cipher = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void File_survives_whatever_happens_to_its_newest_copy()
    {
        var path = _world.PathOf("save");
        SafeFile.Write(path, "first"u8);
        SafeFile.Write(path, "second"u8);
        Assert.Equal("second", Read());

        File.WriteAllText(path, "BROKEN");
        Assert.Equal("first", Read());

        // The damaged copy is kept apart, and the next write must not push out the good one.
        SafeFile.Write(path, "third"u8);
        Assert.Equal("third", Read());
        File.WriteAllText(path, "BROKEN");
        Assert.Equal("first", Read());
        Assert.Equal(2, _world.Errors.Count);

        SafeFile.Delete(path);
        Assert.Null(Read());

        string? Read() => SafeFile.Read(path, data =>
            Encoding.UTF8.GetString(data) is var text && text != "BROKEN" ? text : throw new FormatException());
    }

    [Fact]
    public void Disk_service_reports_what_it_could_not_write()
    {
        var disk = new DiskService();
        Assert.True(disk.WriteAllText(_world.PathOf("note"), "kept"));
        Directory.CreateDirectory(_world.PathOf("note.new"));

        Assert.False(disk.WriteAllText(_world.PathOf("note"), "lost"));
        Assert.Equal("kept", File.ReadAllText(_world.PathOf("note")));
        Assert.Single(_world.Errors);
    }

    [Theory]
    [InlineData(0, 16)]
    [InlineData(15, 16)]
    [InlineData(16, 32)]
    [InlineData(100_000, 100_016)]
    public void Cipher_keeps_its_stored_form(int length, int encryptedLength)
    {
        var data = Enumerable.Range(0, length).Select(i => (byte)i).ToArray();
        var encrypted = _cipher.Encrypt(data);

        Assert.Equal(encryptedLength, encrypted.Length);
        Assert.Equal(encrypted, new Encryption().Encrypt(data));
        Assert.Equal(data, _cipher.Decrypt(encrypted));
        Assert.ThrowsAny<CryptographicException>(() => _cipher.Decrypt(encrypted.AsSpan(1)));
    }

    [Fact]
    public void Preferences_come_back_after_a_restart()
    {
        var prefs = new ConcurrentPlayerPrefs();
        prefs.SetInt("int", -5);
        prefs.SetLong("long", long.MaxValue);
        prefs.SetFloat("float", 0.1f);
        prefs.SetBool("bool", true);
        prefs.SetString("date", "2024-05-01T09:00:00Z");
        prefs.SetString("nakamaSession", "token");
        prefs.Save();

        foreach (var read in new[] { prefs, new ConcurrentPlayerPrefs() })
        {
            Assert.Equal((-5, -5L, -5f), (read.GetInt("int", 0), read.GetLong("int", 0), read.GetFloat("int", 0f)));
            Assert.Equal((long.MaxValue, 0.1f, true), (read.GetLong("long", 0), read.GetFloat("float", 0f), read.GetBool("bool", false)));
            Assert.Equal(("2024-05-01T09:00:00Z", "token"), (read.GetString("date", ""), read.GetString("nakamaSession", "")));
        }

        Assert.Contains("\"float\":0.1,", File.ReadAllText(_world.PathOf("prefs.json")));
        Assert.DoesNotContain(Directory.GetFiles(_world.Folder), file => File.ReadAllText(file).Contains("token"));
    }

    [Fact]
    public void Preference_of_another_kind_gives_the_default()
    {
        var prefs = new ConcurrentPlayerPrefs();
        prefs.SetString("name", "Wick");

        Assert.Equal((7, true, 1.5f), (prefs.GetInt("name", 7), prefs.GetBool("name", true), prefs.GetFloat("name", 1.5f)));
        Assert.Equal(3, _world.Errors.Count);
    }

    [Fact]
    public void Damaged_preferences_give_way_to_the_previous_ones()
    {
        var prefs = new ConcurrentPlayerPrefs();
        prefs.SetInt("lives", 1);
        prefs.Save();
        prefs.SetInt("lives", 2);
        prefs.Save();
        File.WriteAllText(_world.PathOf("prefs.json"), "{\"lives\":");

        Assert.Equal(1, new ConcurrentPlayerPrefs().GetInt("lives", 0));
    }

    [Fact]
    public void Preferences_that_could_not_be_opened_are_not_written_over()
    {
        var prefs = new ConcurrentPlayerPrefs();
        prefs.SetInt("lives", 1);
        prefs.Save();

        ConcurrentPlayerPrefs blind;
        using (new FileStream(_world.PathOf("prefs.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            blind = new ConcurrentPlayerPrefs { IsReadOnly = false };
        blind.SetInt("lives", 9);
        blind.Save();
        Assert.Equal(1, new ConcurrentPlayerPrefs().GetInt("lives", 0));

        blind.Reload();
        Assert.Equal(1, blind.GetInt("lives", 0));
        blind.SetInt("lives", 2);
        blind.Save();
        Assert.Equal(2, new ConcurrentPlayerPrefs().GetInt("lives", 0));
    }

    [Theory]
    [InlineData(23, false)]
    [InlineData(25, true)]
    public void Event_expires(int hours, bool expired)
    {
        _world.Add<IPlayerPrefs>(new ConcurrentPlayerPrefs());
        _world.Add(new TimeService());
        Assert.False(PlayerPrefHelpers.HasEventExpired("Cache", TimeSpan.FromDays(1)));

        PlayerPrefHelpers.RefreshEvent("Cache");
        _world.Clock.Advance(hours * 3600);

        Assert.Equal(expired, PlayerPrefHelpers.HasEventExpired("Cache", TimeSpan.FromDays(1)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Stored_object_comes_back_the_same(bool withoutDefaults)
    {
        var settings = withoutDefaults ? JsonSerialization.WithoutDefaults : JsonSerialization.Complete;
        var stored = new Stored { Enabled = false, Kinds = { [Kind.Second] = 3 }, Price = 1.10m,
            When = new DateTime(2024, 5, 1, 9, 0, 0, DateTimeKind.Utc) };
        stored.Forget();
        var json = JsonSerialization.SerializeObject(stored, Formatting.None, settings);
        var read = JsonSerialization.DeserializeObject<Stored>(json)!;

        Assert.Equal(json, JsonSerialization.SerializeObject(read, Formatting.None, settings));
        Assert.Contains("\"Kinds\":{\"2\":3}", json);
        Assert.Equal(!withoutDefaults, json.Contains("Count"));
        Assert.Equal((false, 0, 3, 1.10m, stored.When), (read.Enabled, read.Secret, read.Kinds[Kind.Second], read.Price, read.When));
    }

    private enum Kind
    {
        Second = 2,
    }

    private sealed class Stored
    {
        [JsonProperty(nameof(Secret)), AlwaysWrite]
        private int _secret = 9;

        [AlwaysWrite] public bool Enabled { get; set; } = true;

        public int Count { get; set; }

        public decimal Price { get; set; }

        public DateTime When { get; set; }

        public Dictionary<Kind, int> Kinds { get; } = [];

        [JsonIgnore] public int Secret => _secret;

        public void Forget() => _secret = 0;
    }
}

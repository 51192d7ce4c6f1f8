/*
 * Tests how the game data document is chosen, downloaded, kept on disk and replaced, against a
 * fake web server and a temporary data folder. The constructor sets up a manifest with two
 * variants, A and B, and the services the loader needs. LoadAsync then builds a new loader each
 * time, so that only the disk, the preferences and the server carry anything from one load to the
 * next. Tests change the server's answers, the clock or the connection between loads.
 */
using Drovane.Data;
using Drovane.GameTests.Model;
using Drovane.Services;

namespace Drovane.GameTests.Data;

public sealed class GameDataLoaderTests : IDisposable
{
    private const string ManifestUrl = "https://data.test/manifest";

    /// <summary>
    /// Read before the constructor body redirects Machine.DataFolder, so that Dispose can put the
    /// old folder back.
    /// </summary>
    private readonly string _oldFolder = Machine.DataFolder;
    private readonly TestPlayer _player = new();
    private readonly FakeWebServer _web = new();
    private readonly ConcurrentPlayerPrefs _prefs;

    public GameDataLoaderTests()
    {
        // Must come first, because the preferences below are given this folder.
        Machine.DataFolder = Directory.CreateTempSubdirectory().FullName;
        var cipher = new Encryption(new byte[32], new byte[16]);
        _prefs = new ConcurrentPlayerPrefs(Machine.DataFolder, cipher);
        _player.Add(cipher);
        _player.Add<IPlayerPrefs>(_prefs);
        _player.Add(new DiskService());
        _player.Add(new TimeService());
        _player.Add<IInternetReachability>(_web);
        // The three lists run in parallel: the entry at index 0 is variant A with hash 1 and its
        // address, the entry at index 1 is B.
        _web.Files[ManifestUrl] = """{"Hashes":["1","2"],"Urls":["https://data.test/a","https://data.test/b"],"Ids":["A","B"]}""";
        _web.Files["https://data.test/a"] = Document("A");
        _web.Files["https://data.test/b"] = Document("B");
    }

    public void Dispose()
    {
        // The order matters: once the old folder is restored, this line would delete that one
        // instead of the temporary one.
        Directory.Delete(Machine.DataFolder, recursive: true);
        Machine.DataFolder = _oldFolder;
        _web.Dispose();
        _player.Dispose();
    }

    [Fact]
    public async Task A_document_is_downloaded_once()
    {
        _prefs.SetString("GameDataId", "B");
        Assert.Equal("B", (await LoadAsync()).GameData.Id);
        // The second loader still asks for the manifest's variant but finds B on disk, so the
        // server sees a single request for it.
        var again = await LoadAsync();
        Assert.Equal(("B", true), (again.GameData.Id, again.IsLatestGd));
        Assert.Equal(1, _web.Asked.Count(url => url == "https://data.test/b"));
        Assert.Equal((true, false), (again.IsValidGameDataId("A"), again.IsValidGameDataId("C")));
    }

    /// <summary>
    /// A stored id wins as long as the manifest offers it, as A does even in an odd second.
    /// Otherwise the second decides between the two variants: 0 gives A and 1 gives B.
    /// </summary>
    [Theory]
    [InlineData("", 0, "A")]        // noon of the first of January, an even second
    [InlineData("", 1, "B")]
    [InlineData("C", 1, "B")]       // no longer offered
    [InlineData("A", 1, "A")]
    public async Task New_players_share_out_among_the_variants(string known, int seconds, string expected)
    {
        _prefs.SetString("GameDataId", known);
        _player.Clock.Advance(seconds);
        // The time service has to be refreshed before it goes by the advanced clock.
        S.TimeService.RefreshDeviceTime();
        Assert.Equal(expected, (await LoadAsync()).GameData.Id);
    }

    [Theory]
    [InlineData(true, "B")]
    [InlineData(false, "Control")]
    public async Task A_damaged_copy_is_replaced(bool isOnline, string expected)
    {
        _prefs.SetString("GameDataId", "B");
        await LoadAsync();
        // Assert.Single also proves that the first load left exactly one document file.
        // Overwriting it forces the next load to fetch B again or, offline, to fall back to
        // Control.
        await File.WriteAllTextAsync(Assert.Single(Directory.GetFiles(Machine.DataFolder, "GameData-*.bin")), "?");
        _web.IsInternetConfirmed = isOnline;
        Assert.Equal(expected, (await LoadAsync()).GameData.Id);
    }

    /// <summary>
    /// The two cases are no connection at all, and a manifest that can be reached but offers no
    /// variant.
    /// </summary>
    [Theory]
    [InlineData(false, null)]
    [InlineData(true, """{"Hashes":[],"Urls":[],"Ids":[]}""")]
    public async Task Without_anything_better_the_game_takes_what_it_ships_with(bool isOnline, string? manifest)
    {
        _web.IsInternetConfirmed = isOnline;
        _web.Files[ManifestUrl] = manifest!;
        var loader = await LoadAsync();
        Assert.NotNull(loader.GameData.GetCharacter("Player"));
        Assert.False(loader.IsLatestGd);
    }

    [Theory]
    [InlineData("null")]
    [InlineData("""{"error":"not found"}""")]
    [InlineData("<html>Please log in</html>")]
    public async Task A_broken_download_leaves_the_document_that_is_there(string answer)
    {
        var loader = await LoadAsync();
        // New hashes make both variants look changed, so the loader downloads again and meets the
        // broken answer.
        _web.Files[ManifestUrl] = _web.Files[ManifestUrl].Replace("\"1\"", "\"3\"").Replace("\"2\"", "\"4\"");
        _web.Files["https://data.test/a"] = _web.Files["https://data.test/b"] = answer;
        await Assert.ThrowsAnyAsync<Exception>(loader.InitializeAsync);
        Assert.Equal("A", loader.GameData.Id);

        // Offline, a new loader can only read the disk, which shows that the broken answer was not
        // written over the good copy.
        _web.IsInternetConfirmed = false;
        Assert.Equal("A", (await LoadAsync()).GameData.Id);
    }

    [Theory]
    [InlineData(23, false)]
    [InlineData(25, true)]
    public async Task The_overlay_goes_when_it_is_a_day_old(int hours, bool isOld)
    {
        var loader = await LoadAsync();
        var overlay = Path.Combine(Machine.DataFolder, "LiveOps.bin");
        Assert.True(File.Exists(overlay));
        _player.Clock.Advance(hours * 3600);
        S.TimeService.RefreshDeviceTime();
        // The order in the tuple matters: HasCacheExpired runs first, and it is what removes the
        // file once the overlay is over a day old.
        Assert.Equal((isOld, !isOld), (loader.HasCacheExpired(), File.Exists(overlay)));
    }

    [Fact]
    public async Task An_answer_that_is_no_overlay_leaves_the_one_that_is_there()
    {
        var loader = await LoadAsync();
        var played = loader.GameData;
        _web.Files["https://data.test/liveops"] = "<html>Please log in</html>";
        await Assert.ThrowsAsync<InvalidDataException>(loader.InitializeAsync);
        Assert.Equal("{}", loader.LiveOpsGameDataJson);
        Assert.Same(played, loader.GameData);
        // After the failed overlay, the local data must still load and initialize without
        // throwing.
        loader.LoadLocalGameData(_prefs);
        loader.InitializeMain();
    }

    [Fact]
    public async Task Parts_are_put_together_and_downloaded_once()
    {
        // The shipped manifest names a rooms part, so its address on the server is never asked for
        // and Levels come from the shipped file. The two other parts are downloaded, and their
        // Characters lists are joined in order. In the second round the document itself is new,
        // yet its parts come from disk, so each was asked for just once.
        Assets.Add("Parts/gd-parts-manifest.json", """{"rooms":"rooms.json"}""");
        Assets.Add("Parts/rooms.json", """{"Levels":[{"Id":"Shipped"}]}""");
        _web.Files["https://data.test/a"] = _web.Files["https://data.test/b"] =
            """{"1":"https://data.test/heroes","2":"https://data.test/more","3":"https://data.test/rooms"}""";
        _web.Files["https://data.test/heroes"] = """{"Characters":[{"Id":"Coal"}]}""";
        _web.Files["https://data.test/more"] = """{"Characters":[{"Id":"Heat"}]}""";
        for (var i = 0; i < 2; i++)
        {
            var loader = new PartitionedGameDataLoader<GameData>(ManifestUrl, "Parts");
            await loader.InitializeAsync();
            Assert.Equal(["Coal", "Heat"], loader.GameData.Characters.Select(hero => hero.Id));
            Assert.Equal("Shipped", Assert.Single(loader.GameData.Levels).Id);
            // A new version of the document still has the same parts.
            _web.Files[ManifestUrl] = _web.Files[ManifestUrl].Replace("\"1\"", "\"3\"").Replace("\"2\"", "\"4\"");
        }
        Assert.Equal(["https://data.test/heroes", "https://data.test/more"],
            _web.Asked.Where(url => url.EndsWith('s') || url.EndsWith("more")));
    }

    private async Task<GameDataLoader<GameData>> LoadAsync()
    {
        // Puts a good overlay back on every call, so a test that wants a bad one must set it after
        // loading.
        _web.Files["https://data.test/liveops"] = "{}";
        var loader = new GameDataLoader<GameData>(ManifestUrl, "GameData");
        loader.SetLiveOpsGameDataUrl("https://data.test/liveops");
        await loader.InitializeAsync();
        return loader;
    }

    private static string Document(string id) => $$"""{"ConfigItems":[{"I":"Sheet.Id","V":"{{id}}"}]}""";
}

/*
 * Checks the addresses that lead a player to support and the made-up names on the leaderboard. The
 * constructor fills a QuietWorld with the services that the helpers reach through S, and one FAQ
 * entry, so both support helpers read the same user id and settings. A test then asks a static
 * helper for its text and takes it apart again.
 */
using System.Text;
using Drovane.Data;

namespace Drovane.GameTests.Foundation;

public sealed class SupportTests : IDisposable
{
    private readonly QuietWorld _world = new();
    private readonly GameData _data = new();

    public SupportTests()
    {
        _world.Add<IPlayerPrefs>(new ConcurrentPlayerPrefs());
        _world.Add(new TimeService());
        _world.Add<ILocalization>(new Localization(new LocalizationProviderResources(), new LocalizationReaderPo()));
        _world.Add<IGameDataLoader<GameData>>(new Loaded(_data));
        // The space in the id matters: the mail address must come out without one.
        S.PlayerPrefs.SetString("UserId", "guest 7");
        _data.ConfigItems.Add(new ConfigItem { Id = "Support.Faq.Lost", Value = "/articles/12" });
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Only the first case finds its article among the config items. With none given, or one that
    /// has no entry, the path ends at the language.
    /// </summary>
    [Theory]
    [InlineData("pt-BR", "Lost", "pt-br/articles/12")]
    [InlineData("de-DE", null, "de")]
    [InlineData("en-US", "Unknown", "en")]
    public void Form_knows_language_article_and_player(string language, string? article, string path)
    {
        S.PlayerPrefs.SetString("Language", language);
        var address = PlayerSupportZendeskExternal.GetAddress(article, "settings").Split('?');

        Assert.EndsWith("/" + path, address[0]);
        // What follows the question mark is Base64 as a whole, so the fields can be read only once
        // it is decoded.
        var fields = Encoding.ASCII.GetString(Convert.FromBase64String(address[1]));
        Assert.StartsWith("player=guest 7&machine=", fields);
        Assert.Contains("&time=2026-01-01T12:00:00Z&origin=settings&device=", fields);
    }

    [Fact]
    public void Mail_is_one_valid_address()
    {
        var address = PlayerSupportMinimalistic.GetAddress("a & b?");
        Assert.DoesNotContain(' ', address);
        Assert.Contains("Player guest 7\nInfo: a & b?", Uri.UnescapeDataString(address));
        // The unescaped text above would look the same if & and ? had been left bare, so the raw
        // ending is compared too.
        Assert.EndsWith("%0AInfo%3A%20a%20%26%20b%3F", address);
    }

    [Fact]
    public void Made_up_name_belongs_to_its_player()
    {
        var names = Enumerable.Range(0, 50).Select(i => RandomNamesHelper.GetFakeLeaderboardPlayerName("player" + i)).ToList();
        Assert.Equal(names[7], RandomNamesHelper.GetFakeLeaderboardPlayerName("player7"));
        // Different players may share a name: 50 ids need only give 31 different ones.
        Assert.True(names.Distinct().Count() > 30);
        Assert.All(names, name => Assert.InRange(name.Length, 1, 19));
    }

    private sealed class Loaded(GameData data) : IGameDataLoader<GameData>
    {
        public GameData GameData => data;

        public bool IsLatestGd => true;

        public bool ServiceReady => true;

        public bool DestroyOnReload => false;

        public bool IsValidGameDataId(string id) => true;
    }
}

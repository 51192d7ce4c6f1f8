/*
 * Answers whether a text holds listed bad words or web addresses, by handing it to a WordFilter
 * that Init creates. The asynchronous check runs Init itself; the other two expect it to have run.
 */
namespace Drovane.Services;

/// <summary>Tests what players write for others to read.</summary>
public interface IProfanityFilterService : IService
{
    bool IsInitialized { get; }

    void Init();

    Task<bool> ContainsProfanityAsync(string text);

    bool ContainsProfanity(string text);

    List<string> GetBadWords(string text);
}

/// <summary>Looks in the list for all languages and in the one for the player's.</summary>
public sealed class WordListProfanityFilterService : IProfanityFilterService
{
    private WordFilter? _filter;

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    public bool IsInitialized => _filter is not null;

    private static string Language => S.Localization.GetCurrentLanguageDefinition()?.DisplayName.ToLowerInvariant() ?? "";

    /// <summary>
    /// Repeated calls keep the first filter, and with it the lists it has already read.
    /// </summary>
    public void Init() => _filter ??= new WordFilter(static source => Assets.Text("BadWords/" + source));

    public Task<bool> ContainsProfanityAsync(string text)
    {
        Init();
        return Task.FromResult(ContainsProfanity(text));
    }

    public bool ContainsProfanity(string text) => GetBadWords(text).Count > 0;

    /// <summary>
    /// Before Init this is empty, so ContainsProfanity says false.
    /// </summary>
    public List<string> GetBadWords(string text) => _filter?.GetAll(text, "_global", Language) ?? [];
}

namespace Drovane.Foundation;

/// <summary>Makes up names for players who have none.</summary>
public static class RandomNamesHelper
{
    private static readonly char[] Separators = [';', '\n'];

    private static string Nicknames =>
        Assets.Text("Nicknames-" + Maybe.Localization?.GetCurrentLanguage()) ?? Assets.Text("Nicknames") ?? "";

    /// <summary>One word from each of two lists. The same seed always gives the same name; 0 gives any.</summary>
    /// <param name="configName1">The text that lists the first words, separated by semicolons.</param>
    /// <param name="names1List">Taken when there is no such text.</param>
    public static string GetRandomName(string configName1, string configName2, string names1List, string names2List, uint seed)
    {
        var first = Split(configName1, names1List);
        var second = Split(configName2, names2List);
        var random = new SeededRandom(seed != 0 ? seed : (uint)Rng.Range(1, int.MaxValue));
        return $"{Pick(first, random)} {Pick(second, random)}".Trim();
    }

    /// <summary>The same player always has the same name.</summary>
    public static string GetFakeLeaderboardPlayerName(string playerId) =>
        GetRandomName("Names.First", "Names.Second", Nicknames, "", StableHash.Of(playerId));

    private static string[] Split(string textId, string defaultList) =>
        (Maybe.Localization?.GetTextWithDefaultValue(textId, defaultList) ?? defaultList).Split(Separators,
            StringSplitOptions.RemoveEmptyEntries);

    private static string Pick(string[] names, SeededRandom random) =>
        random.Next(names.Length) is var index && names.Length > 0 ? names[index] : "";
}

/*
 * Loads the country names for the current language once, in the constructor, and answers lookups
 * between codes and names from them. The names are copied to a separate list for display, and the
 * two regions then go into both. The localisation must have its texts by then, as the regions'
 * names come from it.
 */
namespace Drovane.Foundation;

public interface ICountriesService : IService
{
    /// <summary>Names by code, in the player's language.</summary>
    Dictionary<string, string> Countries { get; set; }

    /// <summary>In the order in which they are shown: any, international, then the countries.</summary>
    List<string> CountriesNames { get; }

    string? GetCode(string name);

    string? GetName(string code);
}

/// <summary>The countries of the world, and two regions that are none.</summary>
public sealed class CountriesService : ICountriesService
{
    public const string InternationalCode = "INT";
    public const string AnyCode = "ANY";

    public CountriesService()
    {
        Countries = Load(S.Localization.GetCurrentLanguage()) ?? Load("en-US")
            ?? throw new FileNotFoundException("CountriesService: there is no list of countries.");
        CountriesNames = [.. Countries.Values];
        AddRegion(InternationalCode, "Region.International");
        // Added last to stand first, since each region is inserted at index 0.
        AddRegion(AnyCode, "Region.Any");
    }

    public Dictionary<string, string> Countries { get; set; }

    public List<string> CountriesNames { get; }

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    /// <summary>
    /// Searches name by name; when none matches, the default pair has a null key, so the result is
    /// null.
    /// </summary>
    public string? GetCode(string name) => Countries.FirstOrDefault(country => country.Value == name).Key;

    public string? GetName(string code) => Countries.GetValueOrDefault(code);

    private static Dictionary<string, string>? Load(string languageCode) =>
        JsonSerialization.DeserializeObjectFromResources<Dictionary<string, string>>("country-" + languageCode);

    private void AddRegion(string code, string textId)
    {
        var name = S.Localization.GetText(textId);
        // Throws if the loaded list already holds this code.
        Countries.Add(code, name);
        CountriesNames.Insert(0, name);
    }
}

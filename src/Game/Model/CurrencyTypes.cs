namespace Drovane.Model;

/// <summary>Tells item ids that are currencies from all others.</summary>
public static class CurrencyTypes
{
    private static readonly Dictionary<string, CurrencyType> ByName = Enum.GetValues<CurrencyType>().ToDictionary(type => type.ToString());

    /// <summary>Names only, with their own capitals. A number is no name.</summary>
    public static bool TryParse(string? name, out CurrencyType type)
    {
        type = CurrencyType.None;
        return name is not null && ByName.TryGetValue(name, out type);
    }

    /// <summary><see cref="CurrencyType.None"/> for everything that is no currency.</summary>
    public static CurrencyType Parse(string? name) => TryParse(name, out var type) ? type : CurrencyType.None;
}

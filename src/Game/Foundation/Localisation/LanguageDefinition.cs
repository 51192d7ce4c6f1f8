using System.Globalization;

namespace Drovane.Foundation;

/// <summary>One of the game's languages.</summary>
public sealed class LanguageDefinition(string code, string displayName)
{
    public string Code { get; } = code;

    public string DisplayName { get; } = displayName;

    /// <summary>Texts in this language can be had now.</summary>
    public bool Available { get; set; }

    /// <summary>Whoever has the system in this language reads this one: Austrians German, Hong Kong traditional Chinese.</summary>
    public bool Suits(CultureInfo system) => Family(system).Equals(Family(CultureInfo.GetCultureInfo(Code)));

    private static CultureInfo Family(CultureInfo culture) => culture.IsNeutralCulture ? culture : culture.Parent;
}

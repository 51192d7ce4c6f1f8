using System.Globalization;
using System.Text.RegularExpressions;

namespace Drovane.Views;

/// <summary>Numbers, factors and dates as texts, and what players typed made harmless.</summary>
public static partial class TextHelpers
{
    [Converter] public static string StringFormat(string format, string text) => string.Format(format, text);

    [Converter] public static string StringFormat(string format, int number) => string.Format(format, number.FormatN0());

    [Converter] public static string StringFormat(string format, float number) => string.Format(format, number.FormatN());

    [Converter] public static string Translate(string textId) => Texts.Get(textId);

    [Converter] public static string Translate(string textId, string text) => Texts.Get(textId, text);

    [Converter] public static string Translate(string textId, int number) => Texts.Get(textId, number);

    /// <summary>In plain digits: long numbers are ids and times.</summary>
    [Converter]
    public static string Translate(string textId, long number) => Translate(textId, number.ToString(CultureInfo.InvariantCulture));

    [Converter] public static string RemoveEmojis(string text) => Surrogates().Replace(text, "");

    [Converter] public static string RemoveRichText(string text) => Tags().Replace(text, "");

    /// <summary>German counts its days with a full stop.</summary>
    public static string FormatDateToCurrentCulture(DateTime date, string format)
    {
        var culture = CultureInfo.GetCultureInfo(S.Localization.GetCurrentLanguageDefinition()?.Code ?? "");
        return date.ToString(culture.TwoLetterISOLanguageName == "de" ? format.Replace("d MMMM", "d. MMMM") : format, culture);
    }

    [Converter] public static string FormatBetterValue(float factor) => $"{factor:0.#}x";

    [Converter]
    public static string? FormatBetterValue(string? factor) => string.IsNullOrWhiteSpace(factor) ? factor
        : factor.Trim().Trim('x', 'X').Trim() is var number && float.TryParse(number, CultureInfo.InvariantCulture, out var value)
            ? FormatBetterValue(value)
            : number + "x";

    [Converter] public static string IntToString(int number) => number.ToString(CultureInfo.InvariantCulture);

    [GeneratedRegex(@"\p{Cs}")]
    private static partial Regex Surrogates();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tags();
}

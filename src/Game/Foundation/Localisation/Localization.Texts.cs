/*
 * Turns an id and its arguments into the text to show. GetText lets FindForm choose the stored id,
 * then Format undoes the escapes and fills in the arguments. Until the texts are loaded, every id
 * counts as missing. GetLocalizationFromString instead cuts its result out of the text it is
 * given.
 */
using System.Text.RegularExpressions;

namespace Drovane.Foundation;

public sealed partial class Localization
{
    public bool TextExist(string textId) => _texts?.ContainsKey(textId) == true;

    public string GetText(string textId, params object?[] args) => GetText(textId, true, args);

    public string GetText(string textId, bool showTextNotExist, params object?[] args)
    {
        if (FindForm(textId, args) is { } id)
            return Format(textId, id, args);

        if (showTextNotExist)
            S.Log.Error($"Text with textId {textId} not found.");
        return "";
    }

    /// <summary>
    /// Looks up the exact id, without trying number forms or logging a missing text.
    /// </summary>
    public string GetTextWithDefaultValue(string textId, string defaultValue) =>
        _texts is not null && _texts.TryGetValue(textId, out var text) ? Unescape(textId, text) : defaultValue;

    public string GetLocalizationFromString(string? text)
    {
        var all = text?.Trim() ?? "";
        // Without the default language's code the text counts as untagged and is returned whole,
        // only trimmed.
        if (!all.Contains(DefaultLanguage))
            return all;

        return Part(all, _currentLanguage ?? GetCurrentLanguage()) ?? Part(all, DefaultLanguage) ?? "";
    }

    /// <summary>
    /// Null if the language's tag is missing or nothing closes it, so that the caller can try the
    /// next language.
    /// </summary>
    private static string? Part(string text, string languageCode)
    {
        var start = text.IndexOf(languageCode + ">", StringComparison.Ordinal);
        if (start < 0)
            return null;

        start += languageCode.Length + 1;
        var end = text.IndexOf("</", start, StringComparison.Ordinal);
        return end < 0 ? null : text[start..end];
    }

    private string? FindForm(string textId, object?[] args)
    {
        var form = textId + FormSuffix(args.Length > 0 ? args[0] : null);
        return TextExist(form) ? form : TextExist(textId) ? textId : null;
    }

    /// <summary>
    /// No argument, or one that isn't a number, counts as 0: GetText("Coins") tries Coins.zero
    /// before Coins. −1 and true give .one, 1.5 gives .other.
    /// </summary>
    private static string FormSuffix(object? first)
    {
        var number = first switch
        {
            short or int or long or decimal or float or double or bool => Convert.ToDouble(first),
            _ => 0d,
        };
        return number == 0d ? ".zero" : Math.Abs(number) == 1d ? ".one" : ".other";
    }

    private string Format(string textId, string id, object?[] args)
    {
        // Unescaped before the arguments go in, so backslashes within them stay as they are.
        var text = Unescape(id, _texts![id]);
        if (args.Length == 0)
            return text;

        try
        {
            return string.Format(text, Array.ConvertAll(args, FormatNumber));
        }
        catch (FormatException error)
        {
            // Reached, for example, when the text has a place {1} but only one argument came.
            S.Log.Error($"Error with textId {textId} and numberTextId {id} {error.Message}");
            return "";
        }
    }

    private static object? FormatNumber(object? argument) => argument switch
    {
        int number => number.FormatN0(),
        long number => number.FormatN0(),
        float number => number.FormatN(),
        _ => argument,
    };

    private static string Unescape(string id, string text)
    {
        try
        {
            // Turns a written \n into a real line break.
            return Regex.Unescape(text);
        }
        catch (ArgumentException error)
        {
            S.Log.Error($"Localization: the text '{id}' has a wrong escape and is shown as it is: {error.Message}");
            return text;
        }
    }
}

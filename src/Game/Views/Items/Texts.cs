namespace Drovane.Views;

/// <summary>Short ways to texts in the player's language.</summary>
internal static class Texts
{
    /// <summary>The bare id when the start-up has failed before there were any texts.</summary>
    public static string Get(string textId, params object?[] args) => Maybe.Localization?.GetText(textId, args) ?? textId;

    /// <summary>Null, and not logged, where there is no such text.</summary>
    public static string? Find(string textId, params object?[] args) =>
        S.Localization.GetText(textId, showTextNotExist: false, args) is { Length: > 0 } text ? text : null;

    public static string Colored(string hexColor, string text) => $"<color=#{hexColor}>{text}</color>";

    /// <summary>As a name stands in a tooltip.</summary>
    public static string Title(string text) => Colored(GameConfig.TooltipTitleColor, text);
}

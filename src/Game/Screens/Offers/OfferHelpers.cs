namespace Drovane.Screens.Offers;

internal static class OfferHelpers
{
    /// <summary>Not rolled: what is left to chance must show as such.</summary>
    public static string[] Split(string? rewards) => (rewards ?? "").Split(';', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>An offer may have a text of its own in place of the usual one.</summary>
    public static string GetText(string textId, string? offerId) => Texts.Find($"{textId}.{offerId}") ?? Texts.Get(textId);

    public static string? DescribeValue(string? factor) =>
        string.IsNullOrWhiteSpace(factor) ? null : Texts.Get("Offers.Value{Factor}", TextHelpers.FormatBetterValue(factor));
}

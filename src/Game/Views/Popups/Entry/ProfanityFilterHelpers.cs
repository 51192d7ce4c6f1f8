using Drovane.Model.Features;
using Drovane.Services;

namespace Drovane.Views;

/// <summary>The check before a typed text is used, and what the player is told of it.</summary>
public static class ProfanityFilterHelpers
{
    private const string NetworkError = "Error.Network";

    private static bool IsOn => FeatureSwitch.IsEnabled("ProfanityFilter");

    /// <summary>True: the texts must not be used, and the player knows why.</summary>
    public static async Task<bool> HandleProfanityAsync(params IReadOnlyList<string> textsToCheck)
    {
        if (!IsOn)
            return false;
        if (S.InternetReachability is not { IsInternetConfirmed: true })
            return Refuse(Texts.Get(NetworkError));

        try
        {
            if (!await ContainsAnyAsync(textsToCheck))
                return false;
        }
        catch (Exception error)
        {
            S.Log.Error("Profanity error " + error.Message);
            return Refuse(Texts.Get(NetworkError));
        }
        NotificationViewHelpers.OpenGenericNotTranslated(Texts.Get("Generic.Info"), Complaint(textsToCheck), Texts.Get("Button.Ok"));
        return true;
    }

    /// <summary>The same without waiting, once the filter has had its <c>Init</c>.</summary>
    public static bool HandleProfanity(params IReadOnlyList<string> textsToCheck) =>
        ReadyFilter(nameof(HandleProfanity)) is { } filter && textsToCheck.Any(filter.ContainsProfanity) && Refuse(Complaint(textsToCheck));

    public static (bool Found, string Text) HandleProfanityAndCensor(string text) =>
        ReadyFilter(nameof(HandleProfanityAndCensor)) is { } filter && filter.ContainsProfanity(text)
            ? (true, CensorBadWords(text, filter))
            : (false, text);

    public static string? GetBadWord(IReadOnlyList<string> textsToCheck) =>
        textsToCheck.SelectMany(text => S.ProfanityFilter?.GetBadWords(text) ?? []).FirstOrDefault();

    // The longest first: a word inside another one would leave the rest of that one standing.
    public static string CensorBadWords(string text, IProfanityFilterService filter) => filter.GetBadWords(text)
        .OrderByDescending(word => word.Length)
        .Aggregate(text, (censored, word) => censored.Replace(word, new string('*', word.Length), StringComparison.Ordinal));

    private static async Task<bool> ContainsAnyAsync(IReadOnlyList<string> texts)
    {
        if (S.ProfanityFilter is not { } filter)
            return false;

        var hasCovered = false;
        try
        {
            foreach (var check in texts.Select(filter.ContainsProfanityAsync))
            {
                // An answer that is there at once needs no kettle.
                if (!check.IsCompleted && !S.ViewManager.IsOpen<FullScreenLoadingView>())
                {
                    hasCovered = true;
                    FullScreenLoadingView.Open();
                }
                if (await check)
                    return true;
            }
            return false;
        }
        finally
        {
            if (hasCovered)
                FullScreenLoadingView.CloseNow();
        }
    }

    private static IProfanityFilterService? ReadyFilter(string caller)
    {
        if (!IsOn || S.ProfanityFilter is not { } filter)
            return null;
        if (filter.IsInitialized)
            return filter;

        S.Log.Error("Profanity Filter: you need to call Init() before calling " + caller);
        return null;
    }

    private static string Complaint(IReadOnlyList<string> texts) => Texts.Get("Error.Profanity{BadWord}", GetBadWord(texts)?.AsLiteral());

    private static bool Refuse(string why)
    {
        S.FlyToUiManager?.AddFloatingTextToUi(why);
        return true;
    }
}

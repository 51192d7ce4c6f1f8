namespace Drovane.Foundation;

/// <summary>Takes all texts straight from the online sheet in which translators write them: for tools.</summary>
/// <param name="sheetId">The document.</param>
/// <param name="tabId">The sheet in it; empty for the first.</param>
public sealed class LocalizationSheetProvider(string sheetId, string tabId) : ILocalizationProvider
{
    /// <summary>The sheet has a column for each language; which, only its reader knows.</summary>
    public Task<string[]> GetAvailableLanguagesAsync() => throw new NotSupportedException();

    public Task<string> LoadLanguageAsync(string code) => WebRequests.GetTextAsync(Settings.Get("Sheets.Address")
        .Replace("{document}", Uri.EscapeDataString(sheetId)).Replace("{sheet}", Uri.EscapeDataString(tabId)));

    public string[] GetAvailableLanguagesOnDevice() => throw new NotSupportedException();

    public string LoadLanguageOnDevice(string code) => throw new NotSupportedException();
}

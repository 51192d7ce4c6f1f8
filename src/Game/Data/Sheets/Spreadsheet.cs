using System.Net.Http.Headers;
using System.Text.RegularExpressions;

namespace Drovane.Data;

/// <summary>
/// Reads the sheets of a spreadsheet that is kept online. The setting "Spreadsheets.Address" names the service. The key
/// stands in the addresses, so they are never logged.
/// </summary>
public sealed partial class Spreadsheet
{
    private readonly string _apiKey;

    /// <param name="spreadsheetIdOrUri">The spreadsheet's id, or the address under which it is shared.</param>
    /// <param name="googleSheetsApiKey">The caller's key to the service.</param>
    public Spreadsheet(string spreadsheetIdOrUri, string googleSheetsApiKey)
    {
        SpreadsheetId = SheetUri().Match(spreadsheetIdOrUri) is { Success: true } match ? match.Groups[1].Value : spreadsheetIdOrUri;
        _apiKey = googleSheetsApiKey;
    }

    public string SpreadsheetId { get; }

    public Task<SpreadsheetData> LoadSpreadsheet() => GetAsync<SpreadsheetData>("");

    public SpreadsheetData LoadSpreadsheetBlocking() => Block(LoadSpreadsheet);

    public async Task<List<List<string>>> LoadSheetValues(SpreadsheetDataSheet sheet) =>
        (await GetAsync<SpreadsheetValues>("/values/" + Uri.EscapeDataString(GetA1Range(sheet)))).Values;

    public List<List<string>> LoadSheetValuesBlocking(SpreadsheetDataSheet sheet) => Block(() => LoadSheetValues(sheet));

    /// <summary>All sheets that the parser can use, by title.</summary>
    public async Task<Dictionary<string, List<List<string>>>> BatchLoadSheetValues(SpreadsheetData sheetData, SheetParser parser)
    {
        var ranges = sheetData.Sheets.Where(sheet => parser.IsSupportedSheet(sheet.Properties.Title))
            .Select(sheet => "&ranges=" + Uri.EscapeDataString(GetA1Range(sheet)));
        var answer = await GetAsync<SpreadsheetBatchValues>("/values:batchGet", string.Concat(ranges));
        return answer.ValueRanges.ToDictionary(values => values.Range.Split('!')[0].Replace("'", ""), values => values.Values);
    }

    public Dictionary<string, List<List<string>>> BatchLoadSheetValuesBlocking(SpreadsheetData sheetData, SheetParser parser) =>
        Block(() => BatchLoadSheetValues(sheetData, parser));

    public static string GetA1Range(string sheetTitle, int rows, int columns) => $"'{sheetTitle}'!A1:{GetA1Letter(columns)}{rows}";

    /// <summary>Columns count from 1: A, B … Z, AA. None for 0 or less.</summary>
    public static string GetA1Letter(int column)
    {
        var letters = "";
        for (; column > 0; column = (column - 1) / 26)
            letters = (char)('A' + (column - 1) % 26) + letters;
        return letters;
    }

    private static string GetA1Range(SpreadsheetDataSheet sheet) =>
        GetA1Range(sheet.Properties.Title, sheet.Properties.GridProperties.Rows, sheet.Properties.GridProperties.Columns);

    private async Task<T> GetAsync<T>(string path, string query = "")
    {
        var address = $"{Settings.Get("Spreadsheets.Address")}/v4/spreadsheets/{SpreadsheetId}{path}"
            + $"?key={Uri.EscapeDataString(_apiKey)}{query}";
        using var request = new HttpRequestMessage(HttpMethod.Get, address);
        request.Headers.Accept.Add(new MediaTypeWithQualityHeaderValue("application/json"));
        try
        {
            using var answer = await WebRequests.Client.SendAsync(request);
            answer.EnsureSuccessStatusCode();
            return GameDataJson.Read<T>(await answer.Content.ReadAsStringAsync()) ?? throw new HttpRequestException("Empty response");
        }
        catch (HttpRequestException error)
        {
            Log.Error("WWW error: " + error.Message);
            throw;
        }
    }

    private static T Block<T>(Func<Task<T>> load) => Task.Run(load).GetAwaiter().GetResult();

    [GeneratedRegex("/spreadsheets/d/([a-zA-Z0-9-_]+)")]
    private static partial Regex SheetUri();
}

using Newtonsoft.Json;

namespace Drovane.Data;

// The answers of the spreadsheet service, as far as anybody needs them.

public sealed class SpreadsheetData
{
    [JsonProperty("spreadSheetId")] public string Id { get; set; } = "";
    [JsonProperty("properties")] public SpreadsheetDataProperties Properties { get; set; } = new();
    [JsonProperty("sheets")] public List<SpreadsheetDataSheet> Sheets { get; set; } = [];
}

public sealed class SpreadsheetDataProperties
{
    [JsonProperty("title")] public string Title { get; set; } = "";
}

public sealed class SpreadsheetDataSheet
{
    [JsonProperty("properties")] public SpreadsheetDataSheetProperties Properties { get; set; } = new();
}

public sealed class SpreadsheetDataSheetProperties
{
    [JsonProperty("sheetId")] public long Id { get; set; }
    [JsonProperty("title")] public string Title { get; set; } = "";
    [JsonProperty("gridProperties")] public SpreadsheetDataSheetGridProperties GridProperties { get; set; } = new();
}

public sealed class SpreadsheetDataSheetGridProperties
{
    [JsonProperty("rowCount")] public int Rows { get; set; }
    [JsonProperty("columnCount")] public int Columns { get; set; }
}

public sealed class SpreadsheetValues
{
    [JsonProperty("range")] public string Range { get; set; } = "";
    [JsonProperty("values")] public List<List<string>> Values { get; set; } = [];
}

public sealed class SpreadsheetBatchValues
{
    [JsonProperty("valueRanges")] public List<SpreadsheetValues> ValueRanges { get; set; } = [];
}

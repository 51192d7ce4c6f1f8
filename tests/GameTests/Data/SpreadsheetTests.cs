using Drovane.Data;

namespace Drovane.GameTests.Data;

public class SpreadsheetTests
{
    [Fact]
    public async Task Sheets_come_from_the_shared_address()
    {
        Environment.SetEnvironmentVariable("DROVANE_SPREADSHEETS_ADDRESS", "https://sheets.test");
        using var server = new FakeWebServer();
        server.Files["https://sheets.test/v4/spreadsheets/a-b_1?key=secret"] =
            """{"sheets":[{"properties":{"title":"Perks","gridProperties":{"rowCount":9,"columnCount":28}}},"""
            + """{"properties":{"title":"Notes"}}]}""";
        server.Files["https://sheets.test/v4/spreadsheets/a-b_1/values:batchGet?key=secret&ranges=%27Perks%27%21A1%3AAB9"] =
            """{"valueRanges":[{"range":"'Perks'!A1:AB9","values":[["Perks"],["","Id"],["x","Soldier"]]}]}""";
        var parser = new SheetParser();
        parser.Configure(typeof(GameData), 'x');

        var spreadsheet = new Spreadsheet("https://sheets.test/spreadsheets/d/a-b_1/edit", "secret");
        foreach (var (title, values) in await spreadsheet.BatchLoadSheetValues(await spreadsheet.LoadSpreadsheet(), parser))
            parser.ParseSheet(title, values);
        Assert.Equal("Soldier", Assert.Single(((GameData)parser.DataObject!).Perks).Id);
    }
}

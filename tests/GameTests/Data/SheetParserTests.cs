using Drovane.Data;

namespace Drovane.GameTests.Data;

public class SheetParserTests
{
    [Theory]
    [InlineData('x', "Soup")]
    [InlineData('D', "Soup Ash")]
    [InlineData('l', "Soup Tea")]
    public void A_build_gets_the_rows_marked_for_it(char designator, string expected)
    {
        var menu = Parse("Dishes", "Title\n,Name\nx,Soup\nd,Ash\nL,Tea\n,Draft\n", designator);
        Assert.Equal(expected, string.Join(' ', menu.Dishes.Select(dish => dish.Name)));
    }

    [Fact]
    public void Headers_name_properties_list_entries_and_keys()
    {
        var dish = Parse("Dishes", "\n,Name,Days,Days,Days,Days,Prices[Soft],Prices[Hard],Sides[1].Name,Kind\n"
            + "x,\"Soup, \"\"hot\"\"\", 1 ,,3,,12,,Bread,main\n").Dishes[0];
        Assert.Equal("Soup, \"hot\"", dish.Name);
        Assert.Equal([1, 0, 3], dish.Days);     // the last one is empty, so the list ends before it
        Assert.Equal(new Dictionary<string, int> { ["Soft"] = 12 }, dish.Prices);
        Assert.Equal(["", "Bread"], dish.Sides.Select(side => side.Name));
        Assert.Equal(Kind.Main, dish.Kind);
    }

    [Fact]
    public void A_sheet_may_list_the_properties_of_one_object() =>
        Assert.Equal(1.5m, Parse("House", "Property,Value\nName,Simmer\nTip,1.5\n").House.Tip);

    [Theory]
    [InlineData("\n,Name,Days\nx,Soup,often\n", "Unable to parse sheet Dishes cell C3")]
    [InlineData("\n,Name\nq,Soup\n", "Unable to parse sheet Dishes cell A3: Unrecognized designator q")]
    [InlineData("\n", "Too few lines in sheet Dishes")]
    [InlineData("\n,Name\nx,\"Soup\n", "The quote before 'Soup")]
    public void A_fault_is_an_error_that_says_where(string sheet, string expected) =>
        Assert.StartsWith(expected, Assert.Throws<FormatException>(() => Parse("Dishes", sheet)).Message);

    [Fact]
    public void A_misspelt_header_is_reported_once()
    {
        var parser = new SheetParser();
        parser.Configure(typeof(Menu), 'x');
        parser.ParseSheet("Dishes", Csv.Read("\n,Nmae\nx,Soup\nx,Tea\n"));
        Assert.Equal(["Dishes: Header 'Nmae' does not map into any property"], parser.ValidationWarnings);
    }

    [Theory]
    [InlineData(1, "A")]
    [InlineData(26, "Z")]
    [InlineData(27, "AA")]
    [InlineData(702, "ZZ")]
    [InlineData(703, "AAA")]
    public void Columns_have_letters(int column, string letters) => Assert.Equal(letters, Spreadsheet.GetA1Letter(column));

    private static Menu Parse(string title, string sheet, char designator = 'x')
    {
        var parser = new SheetParser();
        parser.Configure(typeof(Menu), designator);
        parser.ParseSheet(title, Csv.Read(sheet));
        return (Menu)parser.DataObject!;
    }

    private enum Kind
    {
        Starter,
        Main,
    }

    private sealed class Menu
    {
        [Sheet("Dishes")] public List<Dish> Dishes { get; set; } = [];
        [Sheet("House", isSingleInstance: true)] public House House { get; set; } = new();
    }

    private sealed class House
    {
        public string Name { get; set; } = "";
        public decimal Tip { get; set; }
    }

    private sealed class Dish
    {
        public string Name { get; set; } = "";
        public Kind Kind { get; set; }
        public List<int> Days { get; set; } = [];
        public List<Dish> Sides { get; set; } = [];
        public Dictionary<string, int> Prices { get; set; } = [];
    }
}

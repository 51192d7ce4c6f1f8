namespace Drovane.EngineTests;

public sealed class ArtReaderTests
{
    [Theory]
    [InlineData("<g id='a'>\n<text/></g>", "Test(3,2): drawings know no element 'text'")]
    [InlineData("\n<path class='skni' d='M0 0'/>", "Test(3,2): there is no swatch 'skni'")]
    [InlineData("<circle cx='1' cy='2'/>", "Test(2,2): a circle needs 'r'")]
    [InlineData("<path d='M0 0' fill='red'/>", "Test(2,2): 'red' is no colour; write #rrggbb")]
    [InlineData("<g/>", "Test(2,2): a part needs an id")]
    [InlineData("<rect width='1' height='1'>", "Test(2,")]
    public void What_is_wrong_in_a_drawing_is_told_with_its_line(string content, string error)
    {
        var thrown = Assert.Throws<InvalidDataException>(() => Art.Read($"<svg viewBox='0 0 10 10'>\n{content}</svg>"));
        Assert.StartsWith(error, thrown.Message);
    }

    [Fact]
    public void Frames_sheets_and_parts_are_told_by_the_file()
    {
        var frame = Art.Sprite("<svg viewBox='0 0 96 40' data-slice='24 19 20 18'><rect width='96' height='40'/></svg>");
        Assert.Equal(new Slice(24, 19, 20, 18), frame.Slice);
        Assert.Equal(new Vector2(96, 40), frame.Size);
        Assert.Equal("Test[arm]", Art.Gunner.Part("Arm")?.Id);
        Assert.Null(Art.Gunner.Part("leg"));
    }
}

namespace Drovane.GameTests.Foundation;

public sealed class PictureCacheTests
{
    [Theory]
    [InlineData(6, true)]
    [InlineData(8, false)]
    public void Pictures_from_web_addresses_are_kept_for_a_week(int days, bool isKept)
    {
        using var game = new TestGame();
        var folder = Directory.CreateDirectory(Path.Combine(Machine.DataFolder, DownloadableAssetsService.FolderName));
        var picture = Path.Combine(folder.FullName, "Picture");
        File.WriteAllText(picture, "");
        game.Restart(TimeSpan.FromDays(days));
        Assert.Equal(isKept, File.Exists(picture));
    }
}

namespace Drovane.GameTests.Foundation;

public sealed class PictureCacheTests
{
    [Theory]
    [InlineData(6, true)]
    [InlineData(8, false)]
    public void Pictures_from_web_addresses_are_kept_for_a_week_and_the_players_own_for_ever(int days, bool isKept)
    {
        using var game = new TestGame();
        var folder = Directory.CreateDirectory(Path.Combine(Machine.DataFolder, DownloadableAssetsService.FolderName));
        var picture = Path.Combine(folder.FullName, "0A1B.webpicture");
        File.WriteAllText(picture, "");
        string[] ownFiles = [Path.Combine(folder.FullName, "Wedding.jpg"), Path.Combine(Machine.DataFolder, "GameData.json"),
            Path.Combine(Directory.CreateDirectory(Path.Combine(Machine.DataFolder, "Pictures", "Summer")).FullName, "Beach.jpg")];
        foreach (var file in ownFiles)
            File.WriteAllText(file, "{}");
        game.Restart(TimeSpan.FromDays(days));
        Assert.Equal(isKept, File.Exists(picture));
        Assert.All(ownFiles, file => Assert.True(File.Exists(file), file));
    }
}

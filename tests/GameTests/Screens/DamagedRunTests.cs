using Drovane.App;
using Drovane.Autoplay;
using Drovane.GameTests.Model;
using Drovane.Model;
using Drovane.Model.Run;
using Drovane.Run.Flow;
using Xunit.Abstractions;

namespace Drovane.GameTests.Screens;

/// <summary>A run that was saved with a wrong value may fail only once its scene is loaded.</summary>
public sealed class DamagedRunTests(ITestOutputHelper output)
{
    private static int SampleSize => int.Parse(Settings.Get("Test.DamagedRuns", "4"));

    [Fact]
    public void Whatever_the_saved_run_holds_the_player_gets_to_a_room_or_the_lobby()
    {
        using var game = new TestGame("World 8", start: "1");
        game.Press("Take");
        game.Until(() => Whereabouts.IsInRoom, "the first room");
        var json = JsonSerialization.SerializeObject(S.PlayerModel);
        string[] chosen = ["CoreGameModel.CurrentRoomNumber = -1", "CoreGameModel.CharacterId = 0"];
        var cases = new SaveDamage(seed: 1).WithOneWrongValue(json, under: "CoreGameModel", first: chosen)
            .Where(wrong => Record.Exception(() => JsonSerialization.DeserializeDroppingNulls<PlayerModel>(wrong.Json)) is null)
            .Take(SampleSize);
        var faults = new List<string>();
        // Each must look newer than the copy on the server, or that is played.
        var commands = 0;
        var noticed = 0;
        foreach (var (what, damaged) in cases)
        {
            HeadlessGame.Quit();
            Store(SaveDamage.With(damaged, "CommandCount", $"{commands += 10_000}"));
            GameStart.LaunchAsync().WrapErrors();
            if (!Arrives(game))
                faults.Add($"{what}: {Whereabouts.Name}");
            if (game.TakeErrors() is [var error, ..])
                output.WriteLine($"{++noticed}. {what}: {error.Split('\n')[0]}");
        }

        Assert.NotEqual(0, noticed);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void A_run_that_can_be_neither_resumed_nor_settled_is_dropped_with_a_word()
    {
        using var game = new TestGame("World 8");
        S.PlayerModel.CoreGameModel = new CoreGameModel { RoomList = ["Unknown"], RoomToRoomState = null! };
        S.GameStateManager.GoToState(new DrovaneBackToMetaLoadingState());
        Assert.Equal(S.Localization.GetText("Popup.Save.RunLost"), game.WaitFor<NotificationView>().Context!.Text);
        Assert.True(Arrives(game));
        Assert.Null(S.PlayerModel.CoreGameModel);
        Assert.NotEmpty(game.TakeErrors());
    }

    // As the plain file of old installations, which is read when it is the only one.
    private static void Store(string json)
    {
        foreach (var file in Directory.GetFiles(Machine.DataFolder, "PlayerModel.*"))
            File.Delete(file);
        File.WriteAllText(Path.Combine(Machine.DataFolder, "PlayerModel.txt"), json);
    }

    private static bool Arrives(TestGame game)
    {
        for (var second = 0; second < 10; second++, game.Run(1))
        {
            if (Whereabouts.IsInMenu || Maybe.GameStateManager is { CurrentState: CoreGameState, IsTransitioning: false })
                return true;
            if (Whereabouts.TopView is NotificationView or AcceptTermsView)
                game.Press(Key.Enter);
        }

        return false;
    }
}

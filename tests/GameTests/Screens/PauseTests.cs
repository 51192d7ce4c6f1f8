/*
 * Checks that pausing freezes the player while the pause view keeps animating, and that the run
 * resumes or pauses on the right input. Both tests start a TestRun, route Input.Source to its
 * simulated input, wait for a running player and then advance the world by hand.
 */
using Drovane.GameTests.Run.Flow;
using Drovane.Run;
using Drovane.Screens.Run;

namespace Drovane.GameTests.Screens;

public sealed class PauseTests
{
    [Fact]
    public void A_pause_stops_the_room_but_not_the_screen()
    {
        using var game = new TestRun();
        game.Start(1);
        Input.Source = game.World.Input;
        game.World.Until(() => DrovaneLevelManager.Player is { Running: true });
        game.World.Run(1d);
        // Never released, so the player would move at any moment the room isn't stopped, both
        // during the pause and after it.
        game.World.Input.Hold(Key.Right);
        game.World.Run(0.2d);
        DrovaneGameManager.Instance!.OnPauseClicked();
        // Lets the pause take hold before the position is noted.
        game.World.Step(2);
        var place = DrovaneLevelManager.Player!.Position;
        game.World.Run(1d);
        var view = S.ViewManager.Get<PauseGameView>()!;
        Assert.False(view.IsOpening);               // its own animation went on
        Assert.Equal(place, DrovaneLevelManager.Player!.Position);

        var isGoingOn = false;
        view.OnContinueToPlayCallback = () => isGoingOn = true;
        view.OnPlayClick();
        game.World.Until(() => isGoingOn, seconds: 3d);
        game.World.Run(0.2d);
        Assert.NotEqual(place, DrovaneLevelManager.Player!.Position);
    }

    [Fact]
    public void Start_stops_the_run_and_lets_it_go_on_and_a_lost_gamepad_stops_it()
    {
        using var game = new TestRun();
        game.Start(1);
        var input = game.World.Input;
        Input.Source = input;
        input.HasGamepad = true;
        game.World.Until(() => DrovaneLevelManager.Player is { Running: true });
        game.World.Run(1d);
        input.Press(Key.Start);
        game.World.Run(1d);
        Assert.True(S.ViewManager.IsOpen<PauseGameView>());

        input.Press(Key.Start);
        game.World.Until(() => !S.ViewManager.IsOpen<PauseGameView>(), seconds: 3d);
        input.HasGamepad = false;
        game.World.Run(1d);
        // Nothing was pressed this time; losing the gamepad alone must pause.
        Assert.True(S.ViewManager.IsOpen<PauseGameView>());
    }
}

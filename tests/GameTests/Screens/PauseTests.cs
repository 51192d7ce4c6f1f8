using Drovane.GameTests.Run;
using Drovane.Run;
using Drovane.Screens.Run;

namespace Drovane.GameTests.Screens;

public sealed class PauseTests
{
    [Fact]
    public void A_pause_stops_the_room_but_not_the_screen()
    {
        using var game = new RunningGame();
        game.World.Input.Hold(Key.Right);
        game.World.Run(0.2d);
        DrovaneGameManager.Instance!.OnPauseClicked();
        game.World.Step(2);
        var place = RunningGame.Hero.Position;
        game.World.Run(1d);
        var view = S.ViewManager.Get<PauseGameView>()!;
        Assert.False(view.IsOpening);               // its own animation went on
        Assert.Equal(place, RunningGame.Hero.Position);

        var isGoingOn = false;
        view.OnContinueToPlayCallback = () => isGoingOn = true;
        view.OnPlayClick();
        game.World.Until(() => isGoingOn, seconds: 3d);
        game.World.Run(0.2d);
        Assert.NotEqual(place, RunningGame.Hero.Position);
    }
}

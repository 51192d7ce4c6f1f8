using Drovane.App;
using Drovane.Autoplay;
using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Screens.MainMenu;

namespace Drovane.GameTests.Run.Events;

internal static class EventFixture
{
    public static CoreGameModel? CurrentRun => S.PlayerModel.CoreGameModel;

    public static DrovaneLevelManager Room => DrovaneLevelManager.Instance!;

    /// <summary>In the first room of the event, on a day when it is open.</summary>
    public static TestGame Start(string id, string today, Action? before = null)
    {
        var game = new TestGame("World 8", today);
        game.WaitFor<MainMenuView>();
        if (S.GameData.GetLiveEvent(id) is { PromoCode: not "" and var code })
        {
            S.PlayerModel.PromoCodesModel.Received.Add(code);
            S.PlayerModel.LiveEventsModel.Refresh();
        }
        before?.Invoke();
        GameEntry.OpenAsync(id).WrapErrors();
        game.Until(() => DrovaneLevelManager.Player is not null, "the run");
        return game;
    }

    /// <summary>The bot plays, and can't lose.</summary>
    public static void Play(TestGame game, Func<bool> until, bool helps = false, double seconds = 900)
    {
        Input.Source = new Bot();
        game.Until(() =>
        {
            if (DrovaneLevelManager.Player?.Health is { } health)
                health.Invulnerable = true;
            if (helps)
                DrovaneLevelManager.Instance?.DebugKillAllEnemies();
            return until();
        }, "the bot", seconds);
        Input.Source = game.World.Input;
    }
}

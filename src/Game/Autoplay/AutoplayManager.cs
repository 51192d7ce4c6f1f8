using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Run.Flow;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Run;

namespace Drovane.Autoplay;

/// <summary>
/// Plays run after run for ever, and fast: it strikes everybody down, lets the hero fall after a few rooms, and saves a
/// picture of each bill beside the saves. The bot does the walking and answers the screens.
/// </summary>
public sealed class AutoplayManager : Component
{
    private const int FewestRooms = 5;
    private const int AttemptsForARun = 2;
    private const int PlentyOfEnergy = 999_999;

    private CoreGameModel? _run;
    private int _runsStarted;
    private int _runsPictured;
    private int _lastRoom;

    /// <summary>Plays the first event that has rooms, rather than the selected world.</summary>
    public bool PlayEvent { get; init; }

    public static void Create(bool playEvent)
    {
        Input.Source = new Bot();
        S.PlayerModel.CurrencyInventory.AddItem(nameof(CurrencyType.Energy), PlentyOfEnergy, canOverflowSoftLimit: true);
        new SceneObject("Autoplay").Add(new AutoplayManager { PlayEvent = playEvent }).Object.Add(new DontDestroyOnLoad())
            .SetDestroyOnReload();
    }

    protected override void OnUpdate(float seconds)
    {
        if (PlayEvent && S.PlayerModel.CoreGameModel is null && S.ViewManager.GetTopView() is MainMenuView)
            StartEvent();
        if (_runsPictured < _runsStarted && S.ViewManager.GetTopView() is CoreGameOverView { IsOpening: false })
            Screen.Save(Path.Combine(Machine.DataFolder, $"gameover-{_runsPictured = _runsStarted}.png"));
    }

    protected override void OnStart() => Every(1f, Strike);

    private static void StartEvent()
    {
        var running = S.PlayerModel.LiveEventsModel.Events.Items.Find(each => each.LiveEventData is { WorldId: > 0, TabId: not "Guild" }
            && !each.HasEnded() && !each.IsInFuture());
        running?.AttemptsLeftCurrencyModel?.Add(AttemptsForARun, canOverflowSoftLimit: false);
        if (running is not null && S.ModelCommandManager
            .Execute(new StartCoreGameCommand(0) { LiveEventId = running.Id }) == ModelCommandErrorType.Ok)
            S.GameStateManager.GoToState(new CoreGameLoadingState());
    }

    private void Strike()
    {
        if (S.PlayerModel.CoreGameModel is not { } run || DrovaneLevelManager.Instance is not { } room
            || DrovaneLevelManager.Player is not { } hero)
            return;

        if (run != _run)
        {
            _run = run;
            _runsStarted++;
            _lastRoom = Rng.Range(FewestRooms, run.RoomList.Count / 2);
        }

        if (run.CurrentRoomNumber <= _lastRoom)
            room.DebugKillAllEnemies();
        else if (hero.Health is { CurrentHealth: > 0 } health)
        {
            health.CurrentHealth = 0;
            room.KillPlayer(hero);
        }
    }
}

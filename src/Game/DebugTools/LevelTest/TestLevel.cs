using Drovane.Model;
using Drovane.Model.Run;
using Drovane.Run.Flow;
using Drovane.Run.Rooms;
using static Drovane.DebugTools.DebugPage;

namespace Drovane.DebugTools;

/// <summary>Makes its room a test bench: every spawner brings the chosen enemy, and a panel counts time and damage.</summary>
[Order(-100)]
public sealed class TestLevel : Component
{
    public const int LevelId = 999_999;
    public const string Random = "Random";

    private const string PlayerPrefIdTest = "TestWorldLevelForEnemyIncrease";
    private const string CurrentEnemyKey = "TestLevel.CurrentEnemy";
    private const string DefaultEnemies = "EnemyBeetle;EnemyLampwasp;EnemySpitter";

    private TestLevelView? _panel;

    public static string[] Enemies => S.GameData.GetConfig("TestLevel.Enemies", DefaultEnemies).Split(';');

    public static string CurrentEnemy => S.PlayerPrefs.GetString(CurrentEnemyKey, Enemies[0]);

    /// <summary>Begins a run in the test world, in the place of one under way.</summary>
    public static void Enter()
    {
        if (Player.CoreGameModel is not null)
        {
            Execute(new PrepareEndCoreGameCommand(EndCoreGameCommand.Result.Abandon));
            ServiceLocator.Get<ILevelLoader>()?.SendEndCoreGame(EndCoreGameCommand.Result.Abandon);
            Execute(new RemoveCoreGameModelCommand());
        }

        S.PlayerPrefs.SetInt("TestWorldLevels", LevelId);
        Execute(new SetCurrencyDebugCommand(CurrencyType.Energy, LevelId));
        StartCoreGameCommand.LastSuccessfulStartRealtime = double.MinValue;
        Execute(new StartCoreGameCommand(0));
        S.GameStateManager.GoToState(new CoreGameLoadingState());
    }

    public static void RestartLevel(string enemyId)
    {
        S.PlayerPrefs.SetString(CurrentEnemyKey, enemyId);
        Enter();
    }

    // Before the spawners make their enemies.
    protected override void OnCreated()
    {
        S.PlayerPrefs.SetInt(PlayerPrefIdTest, LevelId);
        Player.CoreGameModel?.CanCollectStartPerk = false;
        var pool = CurrentEnemy == Random ? S.GameData.GetConfig("TestLevel.Enemies.Random", DefaultEnemies).Split(';') : [CurrentEnemy];
        var spawners = new List<EnemySpawner>();
        Object.GetAllBelow(spawners, inactive: true);
        foreach (var spawner in spawners)
            spawner.EnemyPrefabs = Assets.Template(Rng.Pick(pool)) is { } enemy ? [enemy] : spawner.EnemyPrefabs;
    }

    protected override void OnStart()
    {
        // A run begun with the debug tools may be played on without them.
        if (DebugMenu.IsAllowed)
            _panel = S.ViewManager.Open<TestLevelView>(new TestLevelViewModel());
    }

    protected override void OnDestroyed()
    {
        if (_panel is { IsOpen: true })
            _panel.Close();
        Maybe.PlayerPrefs?.DeleteKey(PlayerPrefIdTest);
    }
}

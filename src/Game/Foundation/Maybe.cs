using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Persistence;

namespace Drovane.Foundation;

/// <summary>
/// What <see cref="S"/> counts on, for code that also runs without it: before the start-up has come that far, or in a room under test.
/// </summary>
public static class Maybe
{
    public static IPlayerPrefs? PlayerPrefs => ServiceLocator.Get<IPlayerPrefs>();

    public static TimeService? TimeService => ServiceLocator.Get<TimeService>();

    public static ILocalization? Localization => ServiceLocator.Get<ILocalization>();

    public static EnvironmentConfigurationManager? EnvironmentConfigurationManager => ServiceLocator.Get<EnvironmentConfigurationManager>();

    public static GameStateManager? GameStateManager => ServiceLocator.Get<GameStateManager>();

    public static IGameDataLoader<GameData>? GameDataLoader => ServiceLocator.Get<IGameDataLoader<GameData>>();

    public static GameData? GameData => GameDataLoader?.GameData;

    public static ViewManager? ViewManager => ServiceLocator.Get<ViewManager>();

    public static IModelCommandManager? ModelCommandManager => ServiceLocator.Get<IModelCommandManager>();

    public static IPlayerModelManager? PlayerModelManager => ServiceLocator.Get<IPlayerModelManager>();

    public static PlayerModel? PlayerModel => PlayerModelManager?.PlayerModel;

    public static PlayerWalletService? PlayerWalletService => ServiceLocator.Get<PlayerWalletService>();
}

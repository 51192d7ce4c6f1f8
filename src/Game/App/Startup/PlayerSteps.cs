using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps;
using Drovane.Model.Persistence;

namespace Drovane.App;

/// <summary>Loads the player and begins their session.</summary>
internal static class PlayerSteps
{
    private const string SaveFileName = "PlayerModel.txt";

    private static PlayerModelManagerOffline Manager => (PlayerModelManagerOffline)S.PlayerModelManager;

    public static void RegisterCommands() => ServiceLocator.Register<IModelCommandManager>(static () => new ModelCommandManagerOffline());

    public static void RegisterWallet() => ServiceLocator.Register(static () => new PlayerWalletService());

    public static Task LoadAsync(GameTemplateLoader start)
    {
        ServiceLocator.Register<IPlayerModelManager>(static () => new PlayerModelManagerNakama(SaveFileName));
        Manager.Progress = start.LoadingProgress;
        return Connecting.To("Plr", Manager.InitializeAsync);
    }

    public static Task StartSessionAsync() => Manager.InitializeMainAsync();

    /// <summary>Shop, offers, season and events, once the server had its say about the time.</summary>
    public static void StartSessionLate()
    {
        S.PlayerModel.StartSessionLate(clockOffset: 0);
        S.ModelCommandManager.Execute(new InitLiveOpsCommand());
    }

    /// <summary>Other players can look at an account only once it has a profile.</summary>
    public static void PublishFirstProfile()
    {
        if (GameTemplateLoader.IsInternetConfirmed && S.Nakama is { Metadata: var notes }
            && notes?.Contains(PlayerModel.PlayerProfileMetadataPath, StringComparison.Ordinal) != true)
            S.PlayerModel.SavePlayerProfile();
    }
}

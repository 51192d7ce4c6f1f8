using Drovane.Model.LiveOps;
using Drovane.Model.Run;
using Drovane.Run.Combat;
using Drovane.Run.Flow;
using Drovane.Run.Hud;
using Drovane.Run.Rooms;

namespace Drovane.App;

/// <summary>One start of the game. The window, the screen tests and the wanderer all come in by it.</summary>
public sealed record GameLaunch
{
    /// <summary>The environment configuration to run against; null for the one that the build names.</summary>
    public string? Environment { get; init; }

    /// <summary>A world, a screen or a scene to open in place of the lobby.</summary>
    public string? StartId { get; init; }

    /// <summary>Called once the player is loaded, before he is shown anything.</summary>
    public Action? Prepare { get; init; }

    /// <summary>Begins with the game's name, as it does for a player.</summary>
    public bool ShowsSplash { get; init; }

    /// <summary>What <see cref="Prepare"/> has begun and a server has yet to answer.</summary>
    public static Task Preparing { get; set; } = Task.CompletedTask;

    public async Task RunAsync()
    {
        if (Environment is { } name)
            ServiceLocator.Register(() => new EnvironmentConfigurationManager()).Configurations.ActiveConfigurationName = name;
        if (StartId is null)
        {
            if (ShowsSplash)
                await SplashScreen.ShowAsync();
            await GameStart.LaunchAsync(Prepare);
            return;
        }

        await GameStart.RunAsync();
        Prepare?.Invoke();
        // Without a guild the game starts all the same.
        await Task.WhenAny(Preparing);
        await GameEntry.OpenAsync(StartId);
    }

    /// <summary>Does what the end of the process would, so that another start can follow in the same one. Scenes go first.</summary>
    public static void Close()
    {
        ServiceLocator.DestroyAll();
        foreach (var action in Actions.All)
            Actions.Choose(action, null);
        RunScreens.Use(null);
        Preparing = Task.CompletedTask;
        ModelTimeHelpers.DebugResetTimeOffset();
        StartCoreGameCommand.LastSuccessfulStartRealtime = double.MinValue;
        GauntletHelpers.ForcedNextChoice = null;
        ShopModel.ForceLegacyCards = false;
        DrovaneCharacter.IsProtoMode = DrovaneCharacter.IsProtoMode2 = false;
        EnemySpawner.HideSpawnEffect = OutOfScreenIndicators.AreHidden = false;
        DrovaneGuiManager.ForceDisableUi = DrovaneGuiManager.ForceDisableControls = false;
    }
}

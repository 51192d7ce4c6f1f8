namespace Drovane.Model.Commands;

/// <summary>The one place where commands run. None is sent to a server: the finished model is.</summary>
public sealed class ModelCommandManagerOffline : IModelCommandManager
{
    /// <summary>The model may have changed, so what is on screen must be read anew.</summary>
    public event Action? BindersOutdated;

    /// <summary>For tools that want to know which commands players reach, from the first of the start-up on.</summary>
    public static event Action<IModelCommand>? Succeeded;

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    public ModelCommandErrorType Execute(
        IModelCommand? modelCommand, bool isCritical = false, bool updateUiBinders = true, bool fastExecute = false)
    {
        if (modelCommand is null)
            return ModelCommandErrorType.Error;

        var result = modelCommand.Execute();
        // Asked for after the command: it may have put another player in place.
        var player = S.PlayerModel;
        if (result == ModelCommandErrorType.Ok)
        {
            player.CommandCount++;
            Succeeded?.Invoke(modelCommand);
        }
        if (!fastExecute)
        {
            player.AchievementManagerModel.UpdateAchievementsActive(player);
            S.PlayerModelManager.Save(isCritical);
        }

        if (updateUiBinders)
            BindersOutdated?.Invoke();
        return result;
    }
}

/// <summary>Changes nothing. For callers that changed the model themselves and want it counted, saved and shown.</summary>
public sealed class EmptyCommand : IModelCommand
{
    public ModelCommandErrorType Execute() => ModelCommandErrorType.Ok;
}

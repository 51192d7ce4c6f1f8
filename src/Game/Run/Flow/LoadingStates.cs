using Drovane.Model.Run;

namespace Drovane.Run.Flow;

/// <summary>Leads from one scene to another behind the loading screen. The next scene asks for the state that follows.</summary>
public abstract class LoadingState : GameState
{
    protected static LoadingView? Screen => Maybe.ViewManager?.Get<LoadingView>();

    public override IEnumerator<Wait> OnEnter()
    {
        Maybe.ViewManager?.OpenIfNotOpen<LoadingView>();
        S.FlyToUiManager?.LeaveScreens();
        yield return Wait.Frame;

        yield return Wait.For(GameStateManager.Run(OnBeforeLoading()));

        var load = LoadAsync();
        load.WrapErrors();
        yield return Wait.For(load);
    }

    public override IEnumerator<Wait> OnExit()
    {
        yield return Wait.Frame;

        Maybe.ViewManager?.Close<LoadingView>();
        S.FlyToUiManager?.DropFightTexts();
    }

    /// <summary>What must be over before the next scene is chosen.</summary>
    protected virtual IEnumerator<Wait> OnBeforeLoading()
    {
        Screen?.Show(0.5f);
        yield break;
    }

    protected abstract string GetNextSceneName();

    // Whatever fails here, nobody is left before a loading screen that never ends.
    private async Task LoadAsync()
    {
        try
        {
            await Scenes.Load(await ChooseSceneAsync());
            Screen?.Show(1f);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            S.Log.Error($"{GetType().Name}: the next scene can't be loaded: {error}");
            NotificationViewHelpers.OpenStartError(NotificationViewHelpers.DamagedError);
        }
    }

    // A saved run that can neither go on nor be settled would fail again at every start.
    private async Task<string> ChooseSceneAsync()
    {
        try
        {
            return GetNextSceneName();
        }
        catch (Exception error) when (S.PlayerModel.CoreGameModel is not null)
        {
            S.Log.Error($"{GetType().Name}: the saved run is damaged, and is dropped: {error}");
        }

        S.ModelCommandManager.Execute(new RemoveCoreGameModelCommand());
        var notice = NotificationViewHelpers.OpenGeneric("Popup.Save.Title", "Popup.Save.RunLost", showCloseButton: false,
            picture: ConfirmationViewModel.Book);
        while (notice.Exists() && notice.IsOpen)
            await Wait.Frame;
        return GetNextSceneName();
    }
}

/// <summary>Into a run.</summary>
public sealed class CoreGameLoadingState : LoadingState
{
    protected override string GetNextSceneName() => DrovaneNextStateHelper.RunScene;
}

/// <summary>Out of a run.</summary>
public sealed class DrovaneBackToMetaLoadingState : LoadingState
{
    public override IEnumerator<Wait> OnEnter()
    {
        Maybe.ViewManager?.CloseOpenViews();
        RunScreens.Current.Release();
        return base.OnEnter();
    }

    protected override string GetNextSceneName() => DrovaneNextStateHelper.SelectNextState();
}

namespace Drovane.Run.Flow;

/// <summary>Leads from one scene to another behind the loading screen. The next scene asks for the state that follows.</summary>
public abstract class LoadingState : GameState
{
    protected static LoadingView? Screen => S.ViewManager?.Get<LoadingView>();

    public override IEnumerator<Wait> OnEnter()
    {
        S.ViewManager?.OpenIfNotOpen<LoadingView>();
        yield return Wait.Frame;

        yield return Wait.For(GameStateManager.Run(OnBeforeLoading()));

        var load = LoadAsync(GetNextSceneName());
        load.WrapErrors();
        yield return Wait.For(load);
    }

    public override IEnumerator<Wait> OnExit()
    {
        yield return Wait.Frame;

        S.ViewManager?.Close<LoadingView>();
    }

    /// <summary>What must be over before the next scene is chosen.</summary>
    protected virtual IEnumerator<Wait> OnBeforeLoading()
    {
        Screen?.Show(0.5f);
        yield break;
    }

    protected abstract string GetNextSceneName();

    private static async Task LoadAsync(string scene)
    {
        await Scenes.Load(scene);
        Screen?.Show(1f);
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
        S.ViewManager?.CloseOpenViews();
        return base.OnEnter();
    }

    protected override string GetNextSceneName() => DrovaneNextStateHelper.SelectNextState();
}

namespace Drovane.Run.Flow;

/// <summary>Leads from one scene to another. The next scene asks for the state that follows.</summary>
public abstract class LoadingState : GameState
{
    public override IEnumerator<Wait> OnEnter()
    {
        yield return Wait.Frame;

        var load = LoadAsync(GetNextSceneName());
        load.WrapErrors();
        yield return Wait.For(load);
    }

    protected abstract string GetNextSceneName();

    private static async Task LoadAsync(string scene) => await Scenes.Load(scene);
}

/// <summary>Into a run.</summary>
public sealed class CoreGameLoadingState : LoadingState
{
    protected override string GetNextSceneName() => DrovaneNextStateHelper.RunScene;
}

/// <summary>Out of a run, or from the start of the program to where the player left off.</summary>
public sealed class DrovaneBackToMetaLoadingState : LoadingState
{
    public override IEnumerator<Wait> OnEnter()
    {
        S.ViewManager?.CloseOpenViews();
        return base.OnEnter();
    }

    protected override string GetNextSceneName() => DrovaneNextStateHelper.SelectNextState();
}

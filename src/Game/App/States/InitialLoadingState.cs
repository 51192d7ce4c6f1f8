using Drovane.Model.Commands;
using Drovane.Model.Records;
using Drovane.Model.Run;
using Drovane.Run.Flow;

namespace Drovane.App;

/// <summary>Shows how the start-up goes, then leads to where the player left off. A new player begins with a run.</summary>
public sealed class InitialLoadingState(ILoadingProgress progress) : LoadingState
{
    protected override IEnumerator<Wait> OnBeforeLoading()
    {
        while (!progress.IsComplete)
        {
            Screen?.Show(progress.Progress);
            yield return Wait.Frame;
        }

        Screen?.Show(1f);
        yield return Wait.For(GameStateManager.Run(OnProgressCompleted()));
    }

    protected override string GetNextSceneName()
    {
        if (Tutorials.IsCompleted(Tutorials.Controls))
            return DrovaneNextStateHelper.SelectNextState();

        return S.ModelCommandManager.Execute(new StartCoreGameCommand(S.PlayerModel.CurrentWorld)) == ModelCommandErrorType.Ok
            ? DrovaneNextStateHelper.RunScene
            : DrovaneNextStateHelper.MenuScene;
    }

    /// <summary>What the player is asked before anything else.</summary>
    private static IEnumerator<Wait> OnProgressCompleted()
    {
        yield return Wait.Frame;

        // What a load step has to say is read first.
        while (S.ViewManager.GetTopView() is { ViewType: ViewType.Popup })
            yield return Wait.Frame;

        if (LegalHelpers.NeedsToAcceptTerms(S.PlayerModel) && S.ViewManager.Open<AcceptTermsView>() is { } terms)
            yield return Wait.While(() => terms.IsOpen);
        if (GameEntry.OpenKickStart() is { } presets)
            yield return Wait.While(() => presets.IsOpen);
    }
}

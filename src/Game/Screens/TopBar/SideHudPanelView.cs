using Drovane.Screens.Rewards;

namespace Drovane.Screens.TopBar;

public sealed class SideHudPanelViewModel(string text) : ViewModelBase
{
    public string Text => text;
}

/// <summary>Slides a line of news in at the side, and out again. It lets rewards be looked at first.</summary>
public sealed class SideHudPanelView : ViewBase<SideHudPanelViewModel>
{
    private const float SecondsBetweenLooks = 0.1f;

    [Authored("What slides.", Required = true)] public Widget? Container { get; init; }
    [Authored("Seconds for which it stays.")] public float TimeShown { get; init; } = 2f;

    private static bool MustWait => S.ViewManager.IsOpen<OpenRewardsView>() || S.ViewManager.IsOpen<FullScreenLoadingView>()
        || S.ViewManager.GetTopView()?.GetContext() is KeptRewardsViewModel;

    public override void Init()
    {
        base.Init();
        Container!.Visible = false;
    }

    protected override void OnOpenAnimationDone()
    {
        base.OnOpenAnimationDone();
        Run(ShowContent());
    }

    // A routine, so that it ends with the view.
    private IEnumerator<Wait> ShowContent()
    {
        do
            yield return Wait.Real(SecondsBetweenLooks);
        while (MustWait);

        Container!.Visible = true;
        var slides = Container.Require<UiAnimationSequencer>();
        slides.Play("Show");
        yield return Wait.Real(TimeShown);

        slides.Play("Hide", Close);
    }
}

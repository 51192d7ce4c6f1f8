namespace Drovane.Views;

/// <summary>Covers the start-up and every change of scenes. It makes its own model.</summary>
public sealed class LoadingView : ViewBase<LoadingViewModel>
{
    public override void Init()
    {
        base.Init();
        SetContext(new LoadingViewModel());
    }

    /// <param name="progress">0 to 1.</param>
    public void Show(float progress)
    {
        if (Context!.LoadingProgress == progress)
            return;

        Context.LoadingProgress = progress;
        UpdateBindings();
    }
}

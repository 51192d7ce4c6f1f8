namespace Drovane.Views;

public sealed class LoadingPopupViewModel(string titleTextId, string infoTextId, string loadingTextId, bool showCloseButton) : ViewModelBase
{
    public string Title { get; } = Texts.Get(titleTextId);

    public string Info { get; } = Texts.Get(infoTextId);

    public string LoadingTextId { get; } = loadingTextId;

    public bool ShowCloseButton { get; } = showCloseButton;

    public int LoadingProgressPercent { get; private set; }

    public string LoadingText => Texts.Get(LoadingTextId, LoadingProgressPercent);

    public float LoadingProgress => LoadingProgressPercent / 100f;

    public void SetLoadingProgressPercent(int loadingProgress)
    {
        LoadingProgressPercent = Math.Clamp(loadingProgress, 0, 100);
        View?.UpdateBindings();
    }
}

/// <summary>A wait whose progress is known.</summary>
public sealed class LoadingPopupView : ViewBase<LoadingPopupViewModel>
{
    public override void SetContext(object? context)
    {
        base.SetContext(context);
        AndroidBackButtonEnabled = Context is { ShowCloseButton: true };
    }
}

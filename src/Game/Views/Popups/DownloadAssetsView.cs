namespace Drovane.Views;

public sealed class DownloadAssetsViewModel(long megabytes = 0, long megabytesAll = 0, bool allowCancel = true) : ViewModelBase
{
    public long Megabytes => megabytes;

    public long MegabytesAll => megabytesAll;

    public bool AllowCancel => allowCancel;

    public string PositiveButtonText => Texts.Get(allowCancel ? "Button.Yes" : "Button.Ok");

    public bool DownloadAll { get; private set; }

    public void OnToggleDownloadAll() => DownloadAll = !DownloadAll;
}

/// <summary>Asks whether to fetch what a run needs, or everything at once. Closed in any other way, the answer is no.</summary>
public sealed class DownloadAssetsView : ViewBase<DownloadAssetsViewModel>
{
    public ConfirmationChoice Choice { get; private set; }

    public override void OnOpen()
    {
        base.OnOpen();
        Choice = ConfirmationChoice.Negative;
    }

    public void OnPositiveButtonClick()
    {
        if (IsClosing)
            return;

        Choice = ConfirmationChoice.Positive;
        Close();
    }
}

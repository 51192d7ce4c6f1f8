namespace Drovane.Screens.Season;

/// <summary>Says how a boost is earned.</summary>
public sealed class SeasonalPassPerkInfoView : ViewBase<SeasonalPassPerkInfoViewModel>
{
    public void OnClickOpenPassPurchase()
    {
        Close();
        SeasonPassConfirmPurchaseView.Open();
    }
}

public sealed class SeasonalPassPerkInfoViewModel(string title, Sprite? icon) : ViewModelBase
{
    public string Title => title;

    public Sprite? Icon => icon;

    public bool SeasonalPassPaid { get; } = S.PlayerModel.SeasonalPassModel.Paid;
}

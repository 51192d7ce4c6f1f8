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

public sealed class SeasonalPassPerkInfoViewModel(string type, string modifier) : ViewModelBase
{
    public string Title => BoostsConverter.GetBoostNameWithoutMultiplier(type, modifier);

    public bool SeasonalPassPaid { get; } = S.PlayerModel.SeasonalPassModel.Paid;
}

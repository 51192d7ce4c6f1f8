using Drovane.Model.Progression;

namespace Drovane.Screens.Upgrades;

public sealed class UpgradesBoostViewModel : ViewModelBase
{
    public string BoostDuration => TimeHelpers.FormatTime(UpgradesModel.OneBoostDurationMilli);
}

/// <summary>Offers a level on every upgrade for a while, for an ad that is watched to its end.</summary>
public sealed class UpgradesBoostView : ViewBase<UpgradesBoostViewModel>
{
    public void OnAdWatched()
    {
        S.ModelCommandManager.Execute(new BuyUpgradesBoostCommand());
        Close();
    }
}

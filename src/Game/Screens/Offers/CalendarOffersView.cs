using Drovane.Model.LiveOps;

namespace Drovane.Screens.Offers;

/// <summary>A month on the wall, and the two offers of today.</summary>
public sealed class CalendarOffersView : OfferView<CalendarOffersViewModel>
{
    public override void OnOpen()
    {
        base.OnOpen();
        S.ModelCommandManager.Execute(new CalendarOffersOpenCommand(S.PlayerModel.LiveOpsModel.CalendarOffersModel.CurrentDay));
    }
}

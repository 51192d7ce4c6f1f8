using Drovane.Model.LiveOps;
using Drovane.Services;

namespace Drovane.Screens.Offers;

/// <summary>A month on the wall, and the two offers of today.</summary>
public sealed class CalendarOffersView : OfferView<CalendarOffersViewModel>
{
    private static CalendarOffersModel Calendar => S.PlayerModel.LiveOpsModel.CalendarOffersModel;

    public override void OnOpen()
    {
        base.OnOpen();
        MarkSeen();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Run(FollowDays());
    }

    private static void MarkSeen() => S.ModelCommandManager.Execute(new CalendarOffersOpenCommand(Calendar.CurrentDay));

    // What the player is just being asked or shown comes to its end first.
    private IEnumerator<Wait> FollowDays()
    {
        while (true)
        {
            yield return Wait.Real(1f);
            if (Context is { IsDayOver: true } && !IsClosing && OnlineState.IsClockConfirmed
                && S.ViewManager.GetTopView() == (IViewBase)this)
                TurnPage();
        }
    }

    private void TurnPage()
    {
        S.ModelCommandManager.Execute(new InitLiveOpsCommand());
        if (Calendar.GetCurrentOfferId() is null)
        {
            Close();
            return;
        }

        SetContext(new CalendarOffersViewModel());
        MarkSeen();
    }
}

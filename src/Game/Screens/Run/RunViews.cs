using Drovane.Run.Flow;
using Drovane.Run.Servants;

namespace Drovane.Screens.Run;

/// <summary>Opens the screens that a run asks for.</summary>
public sealed class RunViews : IRunScreens
{
    public void Pause(bool showHomeButton, bool disableCountDown, Action goHome)
    {
        if (S.ViewManager.Open<PauseGameView>(new PauseGameViewModel(showHomeButton, disableCountDown)) is { } view)
            view.OnGoHomeCallback = goHome;
    }

    public async Task WaitForPauseToEnd()
    {
        if (S.ViewManager.Get<PauseGameView>() is { } view)
            await view.WaitForPopupToCloseAsync();
    }

    public async Task CountDownToPlay()
    {
        if (S.ViewManager.Open<PauseGameView>(new PauseGameViewModel(showHomeButton: false)) is not { } view)
            return;

        view.OnPlayClick();
        await view.WaitForPopupToCloseAsync();
    }

    public void OfferAfterInterstitial() => Ads.InterstitialOverView.OpenIfNeeded();

    public Task<bool> OfferContinue(string adPlacement) => ContinueGameView.OfferAsync();

    public void ChooseLevelUpPerk(int level) => S.ViewManager.Open<CoreGameLevelUpView>(new CoreGameLevelUpViewModel(level));

    public void Preload() => Assets.Template(nameof(CoreGameLevelUpView));

    public void MeetServant(ServantType servant, Action then)
    {
        if (servant == ServantType.ServantAngel)
            S.ViewManager.Open<AngelView>(new AngelViewModel())?.AddCloseListeners(then);
        else
            S.ViewManager.Open<DevilView>(new DevilViewModel())?.AddCloseListeners(then);
    }
}

using Drovane.Kit;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Run;

namespace Drovane.Screens.Ads;

/// <summary>A few offers after an interstitial, until all are sold. A skin bought here for the first hero is put on at once.</summary>
public sealed class InterstitialOverView : ViewBase<InterstitialOverViewModel>, IInterstitialOffers
{
    private const string StartingHero = "Player";

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    /// <summary>Stays shut when there is nothing to offer.</summary>
    public static void OpenIfNeeded()
    {
        if (new InterstitialOverViewModel() is { ShopItemViewModels.Count: > 0 } model)
            S.ViewManager.Open<InterstitialOverView>(model);
    }

    public override void Init()
    {
        base.Init();
        ServiceLocator.Register<IInterstitialOffers>(() => this, replace: true);
    }

    public override void OnFocus(IViewBase closedView)
    {
        Context?.RemoveSoldOut();
        base.OnFocus(closedView);
        if (Context is { ShopItemViewModels: [] } && !IsClosing)
            Close();
    }

    public override void OnClose()
    {
        ServiceLocator.Remove<IInterstitialOffers>();
        if (S.PlayerModel.CoreGameModel is { CharacterId: StartingHero } run && Context?.NewSkin is { } skin)
        {
            run.HasExtraSkin = true;
            run.CharacterSkin = skin;
            S.PlayerModel.SkinsModel.SetCurrentSkin(StartingHero, skin);
            S.ModelCommandManager.Execute(new EmptyCommand());
            DrovaneLevelManager.Instance?.LevelLoader?.ChangeSkinReceivedDuringRun();
            Bus.Raise(new EngineEvent(EngineEventType.ChangeSkin));
        }

        base.OnClose();
    }
}

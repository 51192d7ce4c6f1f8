using Drovane.Model.LiveOps;
using Drovane.Screens.TopBar;

namespace Drovane.Screens;

/// <summary>Answers what events and offers ask of the screens.</summary>
public sealed class LiveOpsScreens : ILiveOpsScreens
{
    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    public static void Register() => ServiceLocator.Register<ILiveOpsScreens>(static () => new LiveOpsScreens());

    public void ShowEventScore(string text)
    {
        // Lobby games pay with every move, and the news would always lie over their boards.
        if (!S.ViewManager.IsOpen<MiniGames.MiniGameEventView>())
            S.ViewManager.ForceOpen<SideHudPanelView>(new SideHudPanelViewModel(text));
    }

    public void StopVaultAnimation() => S.ViewManager.Get<Offers.VaultView>()?.StopPipeAnimation();
}

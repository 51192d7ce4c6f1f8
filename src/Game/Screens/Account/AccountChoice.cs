using Drovane.Model;
using Drovane.Model.Persistence;
using Drovane.Run.Flow;

namespace Drovane.Screens.Account;

/// <summary>Asks with the <see cref="RestoreAccountView"/> until the player has answered.</summary>
public sealed class AccountChoice : IAccountChoice
{
    private const float SecondsBetweenLooks = 0.1f;

    private bool _isGone;

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    // Not over the terms, a loading screen, a run or another question, nor below a lobby that is about to open.
    private static bool IsPlayerBusy => S.ViewManager.Get("AcceptTermsView") is { IsOpen: true }
        || S.ViewManager.IsOpen<RestoreAccountView>() || S.ViewManager.IsOpen<ConfirmationView>()
        || S.ViewManager.IsOpen<FullScreenLoadingView>() || !DrovaneNextStateHelper.IsMainMenuIdle;

    public static void Register() => ServiceLocator.Register<IAccountChoice>(static () => new AccountChoice());

    public async Task<bool> AskToRestoreAsync(PlayerModel found, bool freshGame, Func<bool>? isWanted = null)
    {
        while (true)
        {
            await Wait.Real(SecondsBetweenLooks);
            if (_isGone)
                throw new OperationCanceledException();
            if (!freshGame && IsPlayerBusy)
                continue;
            if (isWanted?.Invoke() == false)
                throw new OperationCanceledException();

            var isRestored = false;
            var popup = S.ViewManager.ForceOpen<RestoreAccountView>(new RestoreAccountViewModel(found, freshGame));
            popup?.SetCallbacks(_ => isRestored = true, newGameCallback: null);
            if (popup is not null && await popup.WaitForChoiceMade())
                return isRestored;
        }
    }

    public void Destroy() => _isGone = true;
}

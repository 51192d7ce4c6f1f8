using Drovane.Model;

namespace Drovane.Screens.Account;

/// <summary>Two games of which the player keeps one: the server's, and this device's or a new one.</summary>
public sealed class RestoreAccountViewModel : ViewModelBase
{
    public RestoreAccountViewModel(PlayerModel? playerModel = null, bool freshGame = false)
    {
        PlayerModel = playerModel;
        LocalPlayerModel = S.PlayerModel;
        Cloud = playerModel is null ? null : new SavedGameCard(playerModel);
        Local = LocalPlayerModel is null ? null : new SavedGameCard(LocalPlayerModel);
        ContinueOrFreshGameText = Texts.Get(
            freshGame ? "Popup.RestoreAccount.Button.NewGame" : "Popup.RestoreAccount.Button.ContinueGame");
    }

    public PlayerModel? PlayerModel { get; }

    public PlayerModel? LocalPlayerModel { get; }

    public SavedGameCard? Cloud { get; }

    public SavedGameCard? Local { get; }

    public bool HasNoLocalGame => Local is null;

    public string ContinueOrFreshGameText { get; }

    /// <summary>False while the question whether he is sure stands alone.</summary>
    public bool IsShown { get; set; } = true;
}

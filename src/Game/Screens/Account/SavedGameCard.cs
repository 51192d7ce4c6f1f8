using Drovane.Model;

namespace Drovane.Screens.Account;

/// <summary>What a player knows one of his games by.</summary>
public sealed class SavedGameCard(PlayerModel player)
{
    private const int EarliestYear = 2000;

    public string PlayerName { get; } = string.IsNullOrEmpty(player.PlayerName)
        ? Texts.Get("Popup.RestoreAccount.Nameless")
        : player.PlayerName;

    public int PlayerLevel { get; } = player.PlayerLevelModel.Level;

    public int HardCurrencyAmount { get; } = player.CurrencyInventory.HardAmount;

    public int SoftCurrencyAmount { get; } = player.CurrencyInventory.SoftAmount;

    public Sprite? Portrait { get; } = CharactersConverters.GetCharacterIcon(player.CurrentCharacter);

    public string SaveTime { get; } = GetSavedTime(player.LastSaveTime);

    private static string GetSavedTime(DateTime time) => time.Year < EarliestYear
        ? ""
        : Texts.Get("Popup.RestoreAccount.SavedTimeAgo{Time}",
            TimeHelpers.FormatTimeAgo((long)(time - DateTime.UnixEpoch).TotalSeconds).WithSmallInitial());
}

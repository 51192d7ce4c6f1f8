using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Currencies;
using Drovane.Model.Run;

namespace Drovane.Screens.Modes;

/// <summary>The two steps into a castle: the key of the floor, then the team.</summary>
internal static class CastleEntry
{
    public static bool ShouldShowUnlockButton(ElementalTowerData row) =>
        ElementalTowersModel.IsSeasonalCastle(row.Id) && GetKeyCost(row) > 0;

    public static CardAction Unlock(ElementalTowerData row) =>
        CardAction.Running("Button.Unlock", new UnlockElementalTowerFloorCommand(row.Id)) with
    {
        Currency = row.CurrencyType,
        Price = 1,
        Succeeded = () => ShowKeySpentFeedback(row.CurrencyType),
        NotEnoughCurrency = () => NotificationViewHelpers.OpenGenericNotTranslated(
            Texts.Get("Popup.Notification.NotEnoughCurrency.Title{Currency}", CurrencyConverter.GetCurrencyName(row.CurrencyType)),
            Texts.Get("Generic.NotEnoughEKey"), Texts.Get("Button.Ok"), picture: $"{row.CurrencyType}"),
    };

    public static void OpenTeamSelection(ElementalTowerData row)
    {
        var player = S.PlayerModel;
        var keys = GetKeyCost(row);
        S.ViewManager.Open<TeamSelectionView>(new TeamSelectionViewModel(player.TeamSelectiomModel, CurrencyType.Energy,
            player.ElementalTowersModel.GetEnergyCost(row.Id), keys > 0 ? row.CurrencyType : CurrencyType.None, keys, row.Id)
        {
            LiveEventData = row.Id == ElementalTowersModel.DarkCastleWorldId ? S.GameData.GetLiveEventForWorldId(row.Id) : null,
        });
    }

    private static int GetKeyCost(ElementalTowerData row) =>
        S.PlayerModel.ElementalTowersModel.GetTowerModel(row.Id)?.GetStartRunKeyCost(row) ?? 1;

    private static Task ShowKeySpentFeedback(CurrencyType key)
    {
        S.FlyToUiManager?.AddFloatingTextToUi("-1", Ui.Selected.OrNull(), icon: AssetRepositoryConverters.GetCurrency(key));
        return Task.CompletedTask;
    }
}

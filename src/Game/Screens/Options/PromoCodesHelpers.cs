using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Model.Records;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Options;

/// <summary>A code brings a reward, or opens a hidden event.</summary>
public static class PromoCodesHelpers
{
    private const string Events = "LiveEvents";
    private const string Shop = "Shop";

    /// <summary>Asks until a code fits or the player gives up.</summary>
    public static async Task AskForCodeAsync()
    {
        var view = EnterTextViewHelpers.OpenView("Popup.EnterPromoCode.Title", "Popup.EnterPromoCode.Description");
        view.UseSmallTextField();
        view.CloseOnButtonClick = false;
        while (true)
        {
            await view.WaitForButtonClick();
            if (!view.IsOpen)
                return;

            var code = view.Result.ToLowerInvariant().Trim();
            if (WhyNot(code) is not { } refusal)
            {
                view.ForceClose();
                await ClaimAsync(code);
                return;
            }
            S.FlyToUiManager?.AddFloatingTextToUi(Texts.Get(refusal), view.InputFieldSmall);
        }
    }

    private static string? WhyNot(string code)
    {
        if (S.PlayerModel.PromoCodesModel.HasReceived(code))
            return "Popup.EnterPromoCode.AlreadyClaimed";

        var isReward = S.GameData.PromoCodes.Find(row => Fits(row.Id, code)) is { } promo
            && PromoCodesModel.IsActive(promo.StartTime, promo.Duration);
        return isReward || EventsOf(code).Count > 0 ? null : "Popup.EnterPromoCode.NotFound";
    }

    private static async Task ClaimAsync(string code)
    {
        var before = S.PlayerModel.GachaModel.LastGachaResult;
        if (S.ModelCommandManager.Execute(new ClaimPromoCodeCommand(code)) != ModelCommandErrorType.Ok)
            return;

        var events = EventsOf(code);
        if (events.Count == 0 && S.PlayerModel.GachaModel.LastGachaResult is { } gift && gift != before)
        {
            var hasKeys = gift.Rewards.Exists(static reward => NewKeysModel.IsKeyCurrencyType(reward.Id));
            await OpenRewardsViewHelper.ShowRewardsAsync(currenciesStartTransform: Ui.Selected);
            if (hasKeys && !FeatureSwitch.IsUnlocked(Shop))
                NotificationViewHelpers.OpenGenericNotTranslated(Texts.Get("Generic.Info"), Texts.Get("Popup.EnterPromoCode.Keys"),
                    Texts.Get("Button.Ok"), picture: "Hotel/BigCupboard");
        }
        foreach (var row in events)
            if (NotificationViewHelpers.OpenGenericNotTranslated(Texts.Get("Generic.Info"), DescribeEvent(row),
                    Texts.Get("Button.Ok"), picture: "Large/Ticket") is { } popup)
                await popup.WaitForPopupToCloseAsync();
    }

    // The theatre lists only what begins within the week.
    private static string DescribeEvent(LiveEventData row)
    {
        var text = Texts.Get("Popup.Events.Unlocked{Name}", LiveEventsConverters.GetLiveEventName(row));
        if (!FeatureSwitch.IsUnlocked(Events))
            return $"{text}\n{Texts.Get("MainMenu.EventButton.LockedTooltip", FeatureSwitch.GetLevelFeatureUnlocksAt(Events))}";

        return S.PlayerModel.LiveEventsModel.GetTimeLeftToOpen(row) is > 0 and var wait
            ? $"{text}\n{Texts.Get("Popup.Events.BeginsIn{Time}", TimeHelpers.FormatTime(wait))}"
            : text;
    }

    private static List<LiveEventData> EventsOf(string code) => S.GameData.LiveEvents.FindAll(row => Fits(row.PromoCode, code));

    private static bool Fits(string known, string code) => known != "" && known.Equals(code, StringComparison.OrdinalIgnoreCase);
}

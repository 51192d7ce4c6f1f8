using Drovane.Model;
using Drovane.Model.Rewards;

namespace Drovane.Views;

/// <summary>Opens the one message box of the game.</summary>
public static class NotificationViewHelpers
{
    public const string ConnectionError = "Popup.Error.UnknownError";
    public const string DamagedError = "Error.GameDamaged";

    private const string OkButton = "Button.Ok";
    private const string ErrorTitle = "Popup.Error.Title";
    private const string NetworkError = "Error.Network";

    /// <summary>Takes the ids of texts.</summary>
    public static NotificationView? OpenGeneric(string titleId, string textId, string buttonId = OkButton,
        Action? callback = null, bool canCloseView = true, bool showCloseButton = true, string? picture = null,
        RewardListModel? rewardListModel = null, CurrencyType currencyType = CurrencyType.None, int price = 0) =>
        Open(callback, new()
        {
            Title = Texts.Get(titleId),
            Text = Texts.Get(textId),
            ButtonText = Texts.Get(buttonId),
            CanCloseView = canCloseView,
            ShowCloseButton = canCloseView && showCloseButton,
            Picture = picture,
            Rewards = rewardListModel,
            CurrencyType = currencyType,
            Price = price,
        });

    /// <summary>Only its button closes it, so the callback is sure to run.</summary>
    public static NotificationView? OpenGenericWithRewards(string titleId, string textId, string buttonId, Action? callback,
        RewardListModel? rewardListModel) =>
        OpenGeneric(titleId, textId, buttonId, callback, showCloseButton: false, rewardListModel: rewardListModel);

    public static NotificationView? OpenGenericWithRewardsAndPrice(string titleId, string textId, string buttonId,
        RewardListModel? rewardListModel, CurrencyType currencyType, int price) =>
        OpenGeneric(titleId, textId, buttonId, rewardListModel: rewardListModel, currencyType: currencyType, price: price);

    public static NotificationView? OpenGenericNotTranslated(string title, string text, string button,
        Action? callback = null, bool canCloseView = true, string faqId = "", string faqOrigin = "", string? picture = null,
        bool isError = false) =>
        Open(callback, new()
        {
            Picture = picture,
            IsError = isError,
            Title = title,
            Text = text,
            ButtonText = button,
            CanCloseView = canCloseView,
            ShowCloseButton = canCloseView,
            PlayerSupportFaqDefinitionId = faqId,
            PlayerSupportOrigin = faqOrigin,
        });

    /// <summary>Something went wrong. Null before there are texts to say it with.</summary>
    public static NotificationView? OpenGenericError(string textId = NetworkError, Action? callback = null) =>
        OpenGenericError(textId, OkButton, callback, canCloseView: true);

    public static NotificationView? OpenGenericError(string textId, string buttonId, Action? callback, bool canCloseView,
        string faqId = "", string faqOrigin = "")
    {
        if (Maybe.ViewManager is null || Maybe.Localization is not { ServiceReady: true })
            return null;

        return OpenGenericNotTranslated(Texts.Get(ErrorTitle), Texts.Get(textId), Texts.Get(buttonId), callback, canCloseView,
            faqId, faqOrigin, isError: true);
    }

    public static NotificationView? OpenBackendError(Services.BackendResult result) =>
        OpenGenericError(result == Services.BackendResult.Clock ? "Error.ClockAccuracy" : NetworkError);

    /// <summary>The last resort: nothing goes on until the game starts anew.</summary>
    public static NotificationView? OpenConnectionError(string faqDefinitionId = "", string faqOrigin = "") =>
        OpenStartError(ConnectionError, faqDefinitionId, faqOrigin);

    public static NotificationView? OpenStartError(string textId, string faqDefinitionId = "", string faqOrigin = "")
    {
        if (Maybe.ViewManager is null || S.ViewManager.IsOpen<NotificationView>())
            return null;

        // Texts come with the game, so without any its files are at fault.
        return Maybe.Localization is { ServiceReady: true }
            ? OpenGenericError(textId, "Button.Reload", Reload, canCloseView: false, faqDefinitionId, faqOrigin)
            : OpenGenericNotTranslated("Oh Shoot!",
                "Something went wrong, and the game can't find its words.<br>Please install it again. Your saved game stays as it is.",
                "Reload", Reload, canCloseView: false, faqDefinitionId, faqOrigin);
    }

    /// <summary>For a message that the player hasn't asked for: while another is open, it would not be seen.</summary>
    public static async Task WaitForTurnAsync()
    {
        while (Maybe.ViewManager?.IsOpen<NotificationView>() == true)
            await Wait.Frame;
    }

    internal static void Reload() => S.ReloadManager?.ReloadGame();

    private static NotificationView? Open(Action? callback, NotificationViewModel model)
    {
        var view = S.ViewManager.Open<NotificationView>(model);
        // One that was open already keeps its words, so its button must go on doing what they say.
        if (view?.Context == model)
            view.SetCallback(callback);
        return view;
    }
}

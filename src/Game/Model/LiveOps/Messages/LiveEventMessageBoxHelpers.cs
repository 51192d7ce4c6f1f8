using Drovane.Model.Currencies;

namespace Drovane.Model.LiveOps;

/// <summary>Sends the player by mail what an event leaves behind. Each occurrence writes its own messages, once.</summary>
public static class LiveEventMessageBoxHelpers
{
    private const string Subject = "Inbox.EventEnded.Subject{EventName}";

    private static string Validity => S.GameData.GetConfig("EventInboxRewardValidity", "7d");

    /// <summary>A letter for each part of a reward that was earned and not collected.</summary>
    public static void AddLeftoverInboxMessage(LiveEventModel liveEvent, string reward, string rewardId)
    {
        foreach (var (i, part) in reward.Split(';', StringSplitOptions.RemoveEmptyEntries).Index())
        {
            // A box is named without an amount.
            var enclosed = part.Contains(':') ? part : part + ":1";
            AddInboxMessage(liveEvent.Id, "MetaEventEnded", enclosed, i == 0 ? rewardId : $"{rewardId}-{i}", Validity, liveEvent.StartTime);
        }
    }

    public static void AddInboxMessage(string eventId, string inboxMessageType, string reward, string rewardId, string? validityDuration,
        long eventStartTime)
    {
        if (GetName(eventId) is not { } name)
            return;

        var message = new ClientSideInboxItem($"{eventId}{inboxMessageType}{rewardId}.{eventStartTime}", Subject,
            $"Inbox.{inboxMessageType}.Message", [name]);
        message.AddReward(reward);
        Send(message, validityDuration);
    }

    public static void AddShopEventEndedInboxMessage(string eventId, CurrencyType shopCurrency, int amountShopCurrency,
        CurrencyType rewardCurrency, int amountReward, string? validityDuration)
    {
        if (GetName(eventId) is not { } name)
            return;

        // An occurrence can close twice when the clock is set back, and each time other money is left.
        var message = new ClientSideInboxItem($"{eventId}ShopEnded.{Guid.NewGuid():N}", Subject,
            "Inbox.ShopEventEnded.Message{ShopCurrency}{ShopAmount}{NewCurrency}{NewAmount}", [name],
            [GetName(shopCurrency), amountShopCurrency, GetName(rewardCurrency), amountReward]);
        message.AddReward(rewardCurrency.ToString(), amountReward);
        Send(message, validityDuration);
    }

    // As ids of texts: the player may have changed the language before the letter is read.
    private static string? GetName(string eventId) =>
        S.GameData.GetLiveEvent(eventId) is { } row ? LiveEventHelpers.GetLiveEventNameId(row) : null;

    private static string GetName(CurrencyType currency)
    {
        var id = $"Generic.Currency.{currency}";
        return S.Localization.TextExist(id) ? id : CurrencyConverter.GetCurrencyName(currency);
    }

    private static void Send(ClientSideInboxItem message, string? validityDuration)
    {
        message.SetExpiration(validityDuration);
        S.PlayerModel.InboxModel.AddClientSideInboxItem(message);
    }
}

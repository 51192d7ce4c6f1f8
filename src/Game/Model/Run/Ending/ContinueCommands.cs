using Drovane.Model.Commands;
using Drovane.Model.Currencies;

namespace Drovane.Model.Run;

/// <summary>How often a fallen hero may get up again in one run.</summary>
internal static class Continues
{
    public static int MaxContinuesPerGame => S.GameData.GetConfig("Popup.Continue.MaxContinuesPerGame", 1);

    public static bool HasContinueAvailable => S.PlayerModel.ContinueUsed < MaxContinuesPerGame;

    /// <summary>From now on the hero lives, even if the game is closed before it gets up.</summary>
    public static void Use()
    {
        S.PlayerModel.ContinueUsed++;
        if (S.PlayerModel.CoreGameModel is { } run)
            run.RoomToRoomState.Health = Math.Max(run.StatsCalculator?.GetHitPoints() ?? 0, 1);
    }
}

/// <summary>Buys the hero another life. Class-wide, what the screen shows.</summary>
public sealed class ContinueCoreGameCommand : IModelCommand
{
    public static CurrencyType CurrencyType => S.GameData.GetConfig("Popup.Continue.Currency", CurrencyType.Hard);

    /// <summary>Each life costs more, up to the last price.</summary>
    public static int Price => GetPrice("Popup.Continue.Price", "100");

    public static int PriceRevivalCurrency => GetPrice("Popup.Continue.PriceRevivalCurrency", "1;2;3");

    public static int MaxContinuesPerGame => Continues.MaxContinuesPerGame;

    public static bool HasContinueAvailable => Continues.HasContinueAvailable;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        var (currency, price) = Cashier.ChoosePrice(CurrencyType, Price, CurrencyType.Revival, PriceRevivalCurrency);
        if (!Cashier.CanAfford(currency, price, currencyExchangeAllowed: true))
            return CommandHelpers.Refuse("ContinueCoreGameCommand: Cannot afford", ModelCommandErrorType.NotEnoughCurrency);
        if (!HasContinueAvailable)
            return CommandHelpers.Refuse("ContinueCoreGameCommand: you have used all your continues.");

        Continues.Use();
        player.ContinueUsedCurrencyType = currency;
        player.ContinueUsedCurrencyAmount = price;
        Cashier.Pay(currency, price, currencyExchangeAllowed: true, "buy_continue", $"{player.PlayedWorld}");
        return ModelCommandErrorType.Ok;
    }

    private static int GetPrice(string key, string defaultPrices)
    {
        var prices = S.GameData.GetConfigArray<int>(key, defaultPrices);
        return prices[Math.Min(S.PlayerModel.ContinueUsed, prices.Length - 1)];
    }
}

/// <summary>The same for an ad that was watched.</summary>
public sealed class ContinueCoreGameWithAdCommand(string placementId) : IModelCommand
{
    public static int MaxContinuesPerGame => Continues.MaxContinuesPerGame;

    public static bool HasContinueAvailable => Continues.HasContinueAvailable;

    public ModelCommandErrorType Execute()
    {
        if (!HasContinueAvailable)
            return CommandHelpers.Refuse("ContinueCoreGameWithAdCommand: you have used all your continues.");
        if (S.PlayerModel.GetPlacement(placementId)?.CanWatchAd() != true)
            return CommandHelpers.Refuse($"ContinueCoreGameWithAdCommand: placement {placementId} was capped.");

        Continues.Use();
        return ModelCommandErrorType.Ok;
    }
}

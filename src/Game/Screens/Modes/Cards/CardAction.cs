using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Screens.Buying;

namespace Drovane.Screens.Modes;

/// <summary>What the main button says, costs and does for one card.</summary>
/// <param name="TextId">The verb.</param>
/// <param name="Function">Takes the price.</param>
public sealed record CardAction(string TextId, Func<Task<ModelCommandErrorType>> Function)
{
    public CurrencyType Currency { get; init; }

    public int Price { get; init; }

    public Func<Task>? Succeeded { get; init; }

    /// <summary>Asked before the price is looked at.</summary>
    public Func<bool>? PreCondition { get; init; }

    public Action? NotEnoughCurrency { get; init; }

    public string? DisabledReason { get; init; }

    /// <summary>Costs nothing and only leads somewhere.</summary>
    public static CardAction Leading(string textId, Action open) => new(textId, () =>
    {
        open();
        return Task.FromResult(ModelCommandErrorType.Ok);
    });

    public static CardAction Running(string textId, IModelCommand command) =>
        new(textId, () => Task.FromResult(S.ModelCommandManager.Execute(command)));

    public static CardAction Locked(string reason) =>
        new("Button.Play", static () => Task.FromResult(ModelCommandErrorType.Error)) { DisabledReason = reason };

    public void ShowOn(ButtonBuy button)
    {
        button.Init(Texts.Get(TextId), Price > 0 ? Currency : CurrencyType.None, Price, Function, Succeeded);
        button.ViewToOpenOnNotEnoughCurrency = Currency == CurrencyType.Energy ? RunStart.RechargeView : null;
        button.NotEnoughCurrencyCallback = NotEnoughCurrency;
        button.PreConditionFunction = PreCondition;
        button.DisabledReason = DisabledReason;
        // A run even where it is free. Prizes are claimed as fast as one likes.
        button.MustBeMeant = Currency != CurrencyType.None;
        if (Currency == CurrencyType.CharacterRevive)
            button.ShowCurrencyOwned(S.PlayerModel.CurrencyInventory.GetAmount(Currency));
    }
}

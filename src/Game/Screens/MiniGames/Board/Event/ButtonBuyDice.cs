using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.MiniGames;

namespace Drovane.Screens.MiniGames;

public enum ButtonBuyDiceState
{
    Claim = 0,
    Progress = 1,

    /// <summary>Claimed already, until the count starts again.</summary>
    Disabled = 2,
}

/// <summary>Shows how much energy is spent towards a die, and gives the die.</summary>
public sealed class ButtonBuyDice : Button
{
    [Authored("What it shows.")]
    public CurrencySpendItem? Item
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    [Authored("How far the player is, or what to do.", Required = true)] public Label? Label { get; init; }
    [Authored("The energy spent.", Required = true)] public Bar? Meter { get; init; }
    [Authored("Seen while the die can be had.", Required = true)] public Widget? Die { get; init; }
    [Authored("Seen once it was.", Required = true)] public Widget? Done { get; init; }
    [Authored("Seen when it waits to be taken.", Required = true)] public Widget? Waiting { get; init; }

    public ButtonBuyDiceState ButtonState => Item switch
    {
        null or { IsCurrencySpendDisabled: true } => ButtonBuyDiceState.Disabled,
        { IsCurrencySpendingMaxReached: true } => ButtonBuyDiceState.Claim,
        _ => ButtonBuyDiceState.Progress,
    };

    protected override void OnCreated()
    {
        base.OnCreated();
        Clicked += Buy;
    }

    private void Show()
    {
        if (Item is not { } item)
            return;

        var state = ButtonState;
        Can = state == ButtonBuyDiceState.Claim;
        Waiting!.Visible = Can;
        Die!.Visible = state != ButtonBuyDiceState.Disabled;
        Done!.Visible = state == ButtonBuyDiceState.Disabled;
        Meter!.Value = state == ButtonBuyDiceState.Disabled ? 0f : Math.Min(1f, (float)item.CurrencySpend / item.MaxCurrencySpend);
        Label!.Text = state switch
        {
            ButtonBuyDiceState.Claim => Texts.Get("Button.TapToClaim"),
            ButtonBuyDiceState.Disabled => Texts.Get("Popup.BoardGame.ButtonEnergy.Claimed"),
            _ => $"{item.CurrencySpend} / {item.MaxCurrencySpend}",
        };
    }

    private void Buy()
    {
        if (Item is { } item && S.ModelCommandManager.Execute(new LiveEventBoardGameBuyDiceCommand(item.Id, 1)) == ModelCommandErrorType.Ok)
            S.FlyToUiManager?.FlyCurrencyToHud(Die!, nameof(CurrencyType.BoardGameDice), 1);
    }
}

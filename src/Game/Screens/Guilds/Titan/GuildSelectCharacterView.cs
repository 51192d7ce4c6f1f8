using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Screens.Buying;
using Drovane.Screens.Events;
using Drovane.Screens.Modes;
using Drovane.Screens.TopBar;

namespace Drovane.Screens.Guilds;

/// <summary>Picks the hero for an event's run, and starts it.</summary>
public sealed class GuildSelectCharacterView : ViewBase<GuildSelectCharacterViewModel>
{
    public override bool NeedInitTopMenuBar => true;

    public static void Open(LiveEventData row, bool canSelectGuildCharacter) =>
        S.ViewManager.Open<GuildSelectCharacterView>(new GuildSelectCharacterViewModel(row, canSelectGuildCharacter));

    public override void SetContext(object? context)
    {
        base.SetContext(context);
        var (row, play) = (Context!.EventData, (ButtonBuy)MainButton!);
        play.Init(Texts.Get("Button.Play"), CurrencyType.Energy, row.EnergyCost, OnPlayPressed,
            () => LiveEventActions.LeaveForRunAsync(row));
        play.ViewToOpenOnNotEnoughCurrency = RunStart.RechargeView;
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model) => GuildHelpers.ShowTitleOnly(model);

    private async Task<ModelCommandErrorType> OnPlayPressed()
    {
        var choice = Context!;
        if (!await RunStart.EnsureNameForAsync(choice.EventData))
            return ModelCommandErrorType.Error;
        if (choice.LiveEventModel?.HasEnded() != false)
        {
            NotificationViewHelpers.OpenGeneric("Generic.Info", "Generic.EventEnded", picture: NotificationViewModel.TimeIsUp);
            return ModelCommandErrorType.Error;
        }

        choice.PlayPressed = true;
        var result = await RunStart.PrepareAsync(choice.EventData.WorldId)
            ? S.ModelCommandManager.Execute(choice.CreateStart(S.ViewManager.IsOpen<LiveEventsView>() ? "LiveEvents" : "GuildEvents"),
                updateUiBinders: false)
            : ModelCommandErrorType.Error;
        choice.PlayPressed = result == ModelCommandErrorType.Ok;
        S.ViewManager.Get<MenuTopBarView>()?.UpdateBindings();
        return result;
    }
}

using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;
using Drovane.Screens.TopBar;

namespace Drovane.Screens.Season;

/// <summary>The tier that gives shards of any hero.</summary>
public sealed class SeasonalPassChooseHeroView : ViewBase<SeasonalPassChooseHeroViewModel>
{
    [Authored("The cards.", Required = true)] public ItemList? Cards { get; init; }

    public override bool NeedInitTopMenuBar => true;

    public override string? OverrideTitle => Texts.Get("Season.Hero.Title");

    public override void OnOpen()
    {
        base.OnOpen();
        AndroidBackButtonEnabled = !Context!.ForceChoice;
        Cards!.ScrollTo(Math.Max(0, Cards.IndexOf(Context.Selected)));
    }

    public void OnChoose() => ChooseAsync(Context!, Context!.Selected).WrapErrors();

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        model.ForceHideBackButton = Context!.ForceChoice;
        model.ShowSoft = model.ShowHard = model.ShowEnergyBar = !Context.ForceChoice;
        model.ShowTitle = model.HideOptionsButton = true;
    }

    private async Task ChooseAsync(SeasonalPassChooseHeroViewModel model, SeasonalPassChooseHeroItemViewModel card)
    {
        var isSure = false;
        var question = ConfirmationViewHelpers.OpenNotTranslated(Texts.Get("Popup.SeasonalPass.ChooseHeroItemConfirmation.Title"),
            Texts.Get("Popup.SeasonalPass.ChooseHeroItemConfirmation.Text", card.Amount, card.ItemName),
            Texts.Get("Button.Yes"), Texts.Get("Button.No"), () => isSure = true, picture: $"{card.CurrencyType}");
        await (question?.WaitForPopupToCloseAsync() ?? Task.CompletedTask);
        if (!isSure || !IsOpen)
            return;

        var command = new CollectSeasonalPassHeroCommand(model.Tokens, model.Season, model.TrackType, card.CurrencyType, card.Amount,
            false);
        if (S.ModelCommandManager.Execute(command) == ModelCommandErrorType.Ok)
            await OpenRewardsViewHelper.ShowRewardsAsync(showRewardsView: true, MainButton, showIndividualRewards: true);
        S.ViewManager.Close<SeasonalPassChooseHeroView>();
    }
}

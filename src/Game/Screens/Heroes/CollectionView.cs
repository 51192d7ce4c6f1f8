using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Screens.Buying;

namespace Drovane.Screens.Heroes;

/// <summary>
/// The page of heroes or of pets. Its buttons only try a level or a star: the popup that shows the result makes the change.
/// </summary>
public abstract class CollectionView<TModel> : ViewBase<TModel> where TModel : CollectionViewModel
{
    [Authored("Buys the next star.")] public ButtonBuy? UpgradeStarsButton { get; init; }
    [Authored("What levels and stars bring.")] public ItemList? BonusList { get; init; }

    private ButtonBuy GrowButton => (ButtonBuy)MainButton!;

    public override void SetContext(object? context)
    {
        base.SetContext(context);
        InitButtons();
    }

    public override void BindersUpdated()
    {
        base.BindersUpdated();
        InitButtons();
    }

    public void OnBonusesClick()
    {
        Context!.ShowBonuses = !Context.ShowBonuses;
        UpdateBindings();
        ScrollToNextBonus(star: false);
    }

    public void SelectStarsTab()
    {
        Context!.ShowBonuses = true;
        UpdateBindings();
        ScrollToNextBonus(star: true);
        TakeFocus(UpgradeStarsButton);
    }

    private static Task<ModelCommandErrorType> Execute(IModelCommand command) => Task.FromResult(S.ModelCommandManager.Execute(command));

    private static void AskForShards(ButtonBuy button, string textId, string? reason)
    {
        var owned = S.PlayerModel.CurrencyInventory.GetAmount(button.CurrencyType);
        button.AllowCurrencyExchange = false;
        button.ShowCurrencyOwned(owned);
        button.SetDisabledWithPopup(owned < button.Price, Texts.Get(textId + ".Title", button.Price - owned),
            reason ?? Texts.Get(textId + ".Text"));
    }

    private void InitButtons()
    {
        if (Context is not { Shown: { Row: { } row } shown } model)
            return;

        if (shown.Owned is { } owned)
        {
            InitUpgradeButton(model, owned);
            InitUpgradeStarsButton(model, owned);
        }
        else
        {
            InitBuyButton(model, row);
        }
    }

    private void InitBuyButton(TModel model, IStarredData row)
    {
        GrowButton.Init(Texts.Get("Button.Unlock"), row.CurrencyType, row.UnlockShards, () => Execute(model.CreateBuyCommand()), () =>
        {
            S.ModelCommandManager.Execute(model.CreateSelectCommand());
            return AfterPopupAsync(model, model.OpenUnlocked());
        });
        GrowButton.Origin = model.BuyOrigin;
        GrowButton.SetConfirmPurchaseCallback(question => (question.ItemIcon, question.ItemName) = (model.Shown.Art, model.Shown.Name));
        AskForShards(GrowButton, model.NotEnoughShardsTextId, model.Shown.NotAvailableReason);
    }

    private void InitUpgradeButton(TModel model, StarredItemModel owned)
    {
        var verb = owned.IsMaxLevel ? "Heroes.MaxLevel"
            : owned.IsPromotion ? "Popup.Character.Button.Promote" : "Popup.Character.Button.Upgrade";
        GrowButton.Init(Texts.Get(verb), CurrencyType.Soft, owned.IsMaxLevel ? 0 : owned.UpgradePrice,
            () => Execute(model.CreateUpgradeCommand(onlyTestIfSuccess: true)), () => AfterPopupAsync(model, model.OpenUpgradeResult()));
        GrowButton.Origin = "character_upgrade";
        GrowButton.AllowCurrencyExchange = true;

        var whyNot = owned.IsMaxLevel ? Texts.Get("Heroes.MaxLevel") : model.WhyNoLevel;
        GrowButton.SetDisabled(whyNot is not null, whyNot);
    }

    private void InitUpgradeStarsButton(TModel model, StarredItemModel owned)
    {
        var button = UpgradeStarsButton!;
        button.Init(Texts.Get("Heroes.NextStar"), owned.UpgradeStarCurrencyType, owned.UpgradeStarCost,
            () => Execute(model.CreateStarCommand(onlyTestIfSuccess: true)), () => AfterPopupAsync(model, model.OpenStarResult()));
        button.Origin = "character_upgrade_star";
        AskForShards(button, model.NotEnoughShardsTextId, reason: null);
    }

    private async Task AfterPopupAsync(TModel model, IViewBase? popup)
    {
        if (popup is not null)
            await popup.WaitForPopupToCloseAsync();

        if (!IsOpen || Context != model)
            return;

        model.Refresh();
        UpdateBindings();
        Season.SeasonalPassHelpers.ShowCompletedTasksAndAchievementHandling().WrapErrors();
        Shop.ShopOfferHelpers.OpenShopOffersAutoAsync(model.Shown.Id).WrapErrors();
    }

    private void ScrollToNextBonus(bool star)
    {
        var bonuses = Context!.Bonuses.Where(bonus => bonus.IsStar == star).ToList();
        if (Context.ShowBonuses && (bonuses.Find(static bonus => bonus.IsLocked) ?? bonuses.LastOrDefault()) is { } next)
            BonusList!.ScrollTo(Context.Bonuses.ToList().IndexOf(next));
    }
}

using Drovane.DebugTools;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Progression;
using Drovane.Screens;
using Drovane.Screens.Ads;
using Drovane.Screens.Buying;
using Drovane.Screens.Rewards;

namespace Drovane.GameTests.Screens;

public sealed class ButtonBuyTests : IDisposable
{
    private readonly TestGame _game = new("World 8");
    private readonly ButtonBuy _button;

    public ButtonBuyTests()
    {
        _game.Open<PricesView>(new PricesViewModel());
        _button = (ButtonBuy)TestGame.Find("Verb")!;
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void It_pays_once_for_a_double_press_and_turns_short_when_the_purse_is_empty()
    {
        Set(CurrencyType.Soft, 2000);
        var look = _button.Look;
        _button.Buy();
        _button.Buy();
        Assert.Equal(1100, Amount(CurrencyType.Soft));
        Assert.Same(look, _button.Look);

        _game.Run(1);
        _game.Press(_button);
        Assert.Equal(200, Amount(CurrencyType.Soft));
        Assert.Same(_button.ShortLook, _button.Look);

        ShopRequest? request = null;
        ScreenLinks.Current.OpenShop = asked => request = asked;
        _game.Run(1);
        _game.Press(_button);
        _game.WaitFor<NotificationView>();
        _game.Press("To the shop");
        Assert.Equal(CurrencyType.Soft, request?.Currency);
        Assert.Equal(200, Amount(CurrencyType.Soft));
    }

    [Fact]
    public void An_exchange_that_is_then_confirmed_buys()
    {
        Set(CurrencyType.Soft, 100);
        var gems = Amount(CurrencyType.Hard);
        (_button.AllowCurrencyExchange, _button.ForceSpendConfirmation) = (true, true);
        _game.Press(_button);
        var price = _game.WaitFor<ConfirmPurchaseView>().Context!.Price;
        _game.Press(Key.Enter);
        Assert.Equal(CurrencyType.Soft, _game.WaitFor<ConfirmPurchaseView>().Context!.CurrencyType);
        _game.Press(Key.Enter);

        _game.WaitUntilClosed<ConfirmPurchaseView>();
        Assert.Equal((0, gems - price), (Amount(CurrencyType.Soft), Amount(CurrencyType.Hard)));
    }

    [Fact]
    public void The_answer_names_the_price_that_is_short()
    {
        _button.Init("", CurrencyType.Soft, 1, () => throw new InvalidOperationException(), currencyTypeSecond: CurrencyType.Ring, priceSecond: int.MaxValue);
        _button.AllowCurrencyExchange = true;
        _game.Press(_button);
        Assert.Contains("Ring", _game.WaitFor<NotificationView>().Context!.Title);
    }

    [Fact]
    public void A_purchase_that_throws_leaves_the_button_working()
    {
        var (tries, isBought) = (0, false);
        _button.Init("", CurrencyType.Soft, 1, () => tries++ == 0 ? throw new IOException("torn") : Task.FromResult(ModelCommandErrorType.Ok));
        _button.Bought = () => isBought = true;
        _game.Press(_button);
        _game.Run(1);
        Assert.Contains("torn", Assert.Single(_game.TakeErrors()));

        _game.Press(_button);
        Assert.True(isBought);
    }

    [Theory]
    [InlineData(0, Key.Enter, true)]
    [InlineData(0, Key.Escape, false)]
    [InlineData(-1, Key.Enter, false)]
    public void A_product_is_paid_in_gems_after_a_question(int spareGems, Key answer, bool isBought)
    {
        var product = PlayerProgressionLevelRewardsModel.GetStoreProductId(0, 1);
        var gems = S.StoreService!.GetProduct(product)!.Gems + spareGems;
        Set(CurrencyType.Hard, gems);
        var isTold = false;
        _button.InitForIap("", product, "player_progression_tier1_1", () => Task.FromResult(isTold = true));
        _game.Press(_button);
        _game.Run(0.5);
        _game.Press(answer);

        Assert.Equal((isBought, isBought ? 0 : gems), (isTold, Amount(CurrencyType.Hard)));
    }

    [Fact]
    public void The_daily_gift_is_claimed_once_and_the_weekly_one_is_free()
    {
        _button.OpenRewardsView = false;
        foreach (var (id, gain) in new[] { ("DailyFree", 10), ("DailyFree", 0), ("WeeklyGift", 60) })
        {
            var gems = Amount(CurrencyType.Hard);
            _button.Init(S.PlayerModel.ShopModel.ShopItemModels.Get(id)!);
            _game.Run(1);
            _game.Press(_button);
            Assert.Equal(gems + gain, Amount(CurrencyType.Hard));
        }
    }

    [Fact]
    public void The_ad_button_gives_its_reward_and_rests_when_none_are_left()
    {
        var limit = S.PlayerModel.GetPlacement("RewardEnergy")!;
        while (limit.ImpressionsLeft > 1)
            limit.WatchedAd();

        _game.Press("Tea");
        _game.WaitFor<TeaBreakView>();
        _game.Run(10);
        if (S.ViewManager.IsOpen<TeaBreakView>())
            _game.Press(Key.Enter);
        _game.WaitFor<OpenRewardsView>().ForceClose();
        _game.Run(1);

        _game.Press("Tea");
        Assert.False(S.ViewManager.IsOpen<TeaBreakView>());
        Assert.Contains("The kettle needs a rest", TestGame.Texts);
    }

    private static int Amount(CurrencyType currency) => S.PlayerModel.CurrencyInventory.GetAmount(currency);

    private static void Set(CurrencyType currency, int amount)
    {
        S.PlayerModel.CurrencyInventory.Get(currency)!.Amount = amount;
        UiBinder.UpdateAllBinders();
    }
}

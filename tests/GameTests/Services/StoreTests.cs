using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Progression;

namespace Drovane.GameTests.Services;

public sealed class StoreTests
{
    private const string Product = "player_progression_tier_0_1";

    [Theory]
    [InlineData(0, Product, ModelCommandErrorType.Ok)]
    [InlineData(-1, Product, ModelCommandErrorType.NotEnoughCurrency)]
    [InlineData(0, "something else", ModelCommandErrorType.Error)]
    public void Gems_and_goods_are_saved_together_or_not_at_all(int spare, string granted, ModelCommandErrorType expected)
    {
        using var game = new TestGame();
        var gems = S.StoreService!.GetProduct(Product)!.Gems + spare;
        S.PlayerModel.CurrencyInventory.GetOrCreate(nameof(CurrencyType.Hard)).Set(gems);

        Assert.Equal(expected, S.StoreService.Purchase(Product, _ => new BuyPlayerProgressionLevelRewardsTierCommand(granted)));
        Assert.Equal(expected == ModelCommandErrorType.Error, game.TakeErrors().Count > 0);
        game.Restart();
        var isBought = expected == ModelCommandErrorType.Ok;
        Assert.Equal((isBought ? 0 : gems, isBought), (S.PlayerModel.CurrencyInventory.HardAmount, S.PlayerModel.Spent > 0));
    }

    [Fact]
    public void Every_product_that_a_table_names_has_a_price()
    {
        using var game = new TestGame();
        var data = S.GameData;
        string?[] named =
        [
            .. data.ShopItems.Select(row => row.StoreProductId),
            .. data.SeasonalPass.SelectMany(row => (string[])[row.StoreProductId, row.StoreSuperProductId,
                row.StoreSuperDiscountedProductId]),
            .. data.GiftPathDatas.Select(row => row.Iap),
            .. data.VaultDatas.Select(row => row.Iap),
            .. data.PiggyBankDatas.Select(row => row.Iap),
            .. data.OnePlusOneOfferDatas.Select(row => row.Iap),
            .. data.MiniGameEventShopItems.Select(row => row.Iap),
            .. Enumerable.Range(0, 24).Select(i => PlayerProgressionLevelRewardsModel.GetStoreProductId(i / 4, i % 4)),
        ];
        Assert.DoesNotContain(named, id => !string.IsNullOrEmpty(id) && S.StoreService!.GetProduct(id) is null);
    }
}

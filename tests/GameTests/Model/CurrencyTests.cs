using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;

namespace Drovane.GameTests.Model;

public sealed class CurrencyTests : IDisposable
{
    private readonly TestPlayer _player = new();
    private readonly CurrencyModel _energy = new(CurrencyType.Energy, 15, 20);

    public CurrencyTests()
    {
        _energy.AddRechargingModel(looping: true, 600);
        _player.Model.CurrencyInventory.InitItem(_energy);
    }

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData(1900, 18)]      // three whole intervals
    [InlineData(3600, 20)]      // never past the limit
    [InlineData(2e9, 20)]       // nor after a lifetime
    public void Energy_refills_with_time(double seconds, int expected)
    {
        _player.Clock.Advance(seconds);
        Assert.Equal(expected, _energy.Amount);
    }

    [Theory]
    [InlineData(10, false, 20)]
    [InlineData(10, true, 28)]
    [InlineData(-5, false, 18)]
    [InlineData(int.MaxValue, true, int.MaxValue)]
    public void Adding_keeps_what_refilled_and_stops_at_the_limit(int amount, bool canOverflow, int expected)
    {
        _player.Clock.Advance(1900);
        _energy.Add(amount, canOverflow);
        Assert.Equal(expected, _energy.Amount);
        _player.Clock.Advance(100);
        Assert.Equal(expected, _energy.Amount);
    }

    [Fact]
    public void The_interval_under_way_survives_spending_but_a_full_item_starts_a_new_one()
    {
        _player.Clock.Advance(500);
        Assert.Equal(5, _energy.Remove(5));
        _player.Clock.Advance(100);
        Assert.Equal(11, _energy.Amount);

        _player.Clock.Advance(9 * 600 + 500);
        Assert.Equal(30 - 10, _energy.Remove(100));
        _player.Clock.Advance(500);
        Assert.Equal(0, _energy.Amount);
        _player.Clock.Advance(100);
        Assert.Equal(1, _energy.Amount);
    }

    [Fact]
    public void Endless_energy_pays_everything_and_costs_nothing()
    {
        _energy.Add(20, canOverflowSoftLimit: true);
        _energy.RechargingTimerModel!.AddInfiniteMinutes(30);
        _energy.RechargingTimerModel.AddInfiniteMinutes(30);

        Assert.True(Cashier.Pay(CurrencyType.Energy, 100, currencyExchangeAllowed: false));
        Assert.Equal(20, _energy.Amount);
        _energy.Add(1, canOverflowSoftLimit: true);
        _player.Clock.Advance(3601);
        Assert.Equal(36, _energy.Amount);
    }

    [Fact]
    public void The_energy_limit_grows_with_items_and_boosts()
    {
        _player.Model.CurrencyInventory.EnergyMaxIncrease = 5;
        _player.Model.BoostsModel.AddItem("Boost/Card/CoreGameStat/MaxEnergyAdd/2", 3, -1);
        Assert.Equal(20 + 5 + 6, _energy.SoftLimit);
        _player.Model.BoostsModel.RemoveAllFromOwner("Card");
        Assert.Equal(25, _energy.SoftLimit);
    }

    [Theory]
    [InlineData(30, 12, 80, true, 0, 2)]        // 50 missing cost 10 gems
    [InlineData(30, 5, 80, false, 30, 5)]
    [InlineData(100, 0, 80, true, 20, 0)]
    [InlineData(0, 99, 2000, false, 0, 99)]     // beyond the last pair the rate goes on: 100 gems
    [InlineData(0, 100, 2000, true, 0, 0)]
    public void Gems_pay_for_missing_coins(int coins, int gems, int price, bool paid, int coinsLeft, int gemsLeft)
    {
        _player.Config("Currency.Converter.Soft", "100;10;1000;50");
        var wallet = _player.Model.CurrencyInventory;
        wallet.InitItem(new CurrencyModel(CurrencyType.Soft, coins, int.MaxValue));
        wallet.InitItem(new CurrencyModel(CurrencyType.Hard, gems, int.MaxValue));

        Assert.Equal(paid, Cashier.CanAfford(CurrencyType.Soft, price, currencyExchangeAllowed: true));
        Assert.Equal(paid, Cashier.Pay(CurrencyType.Soft, price, currencyExchangeAllowed: true));
        Assert.Equal((coinsLeft, gemsLeft), (wallet.SoftAmount, wallet.HardAmount));
    }

    [Fact]
    public void Without_a_price_table_nothing_is_exchanged()
    {
        _player.Config("Currency.Converter.Soft", "100;10");
        _player.Model.CurrencyInventory.InitItem(new CurrencyModel(CurrencyType.Soft, 0, int.MaxValue));
        _player.Model.CurrencyInventory.InitItem(new CurrencyModel(CurrencyType.Hard, 500, int.MaxValue));
        Assert.Equal(-1, Cashier.GetHardCurrencyNeededToBuy(CurrencyType.Soft, 40));
        Assert.False(Cashier.Pay(CurrencyType.Soft, 40, currencyExchangeAllowed: true));
        Assert.False(Cashier.Pay(CurrencyType.Ring, 1, currencyExchangeAllowed: true));
    }

    [Fact]
    public void A_refill_is_paid_only_if_there_is_one()
    {
        _player.Model.CurrencyInventory.InitItem(new CurrencyModel(CurrencyType.Hard, 300, int.MaxValue));
        _energy.RechargeCurrencyModel = new RechargeCurrencySimpleModel(CurrencyType.Energy);
        var command = new RechargeCurrencyCommand(CurrencyType.Energy);

        Assert.Equal(ModelCommandErrorType.Error, command.Execute());
        Assert.Equal(300, _player.Model.CurrencyInventory.HardAmount);

        _player.Box("EnergyPack", "Energy", 20);
        Assert.Equal(ModelCommandErrorType.Ok, command.Execute());
        Assert.Equal((150, 35), (_player.Model.CurrencyInventory.HardAmount, _energy.Amount));
        Assert.Equal(ModelCommandErrorType.Ok, command.Execute());
        Assert.Equal(ModelCommandErrorType.NotEnoughCurrency, command.Execute());
        Assert.Equal(55, _energy.Amount);
    }

    [Fact]
    public void A_rising_price_comes_down_when_nobody_buys()
    {
        var model = new RechargeCurrencyRisingPriceModel(CurrencyType.Energy);
        var prices = new List<int>();
        for (var i = 0; i < 7; i++)
        {
            prices.Add(model.GetBuyPrice());
            model.Recharged();
            model.Update();
        }

        Assert.Equal([50, 100, 100, 150, 150, 200, 200], prices);
        _player.Clock.Advance(61);
        model.Update();
        Assert.Equal(50, model.GetBuyPrice());
    }
}

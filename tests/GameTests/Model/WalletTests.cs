using Drovane.Model.Currencies;
using Drovane.Model.Inventories;

namespace Drovane.GameTests.Model;

public sealed class WalletTests : IDisposable
{
    private readonly TestPlayer _player = new();

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData("Soft", 10, "Soft")]
    [InlineData("BadgeFirst", 2, "BadgeFirst")]
    [InlineData("Component", 7, "Screw")]
    [InlineData("Nothing", 0, "Nothing")]
    public void The_wallet_asks_everyone_who_holds_something(string id, int amount, string icon)
    {
        var wallet = new PlayerWalletService();
        wallet.AddCurrencyHolder(_player.Model.BadgeInventory);
        wallet.AddCurrencyHolder(new Materials());
        _player.Model.AddItem("Soft", 10, -1);
        _player.Model.BadgeInventory.AddItem("BadgeFirst", 2, -1);
        Assert.Equal((amount, icon), (wallet.GetCurrencyAmount(id), wallet.GetCurrencyIcon(id)));
    }

    [Fact]
    public void Numbered_things_are_counted()
    {
        var counts = new SimpleListInventoryModel();
        counts.Add(3, 5);
        counts.Remove(7, 1);
        counts.Remove(3, 9);
        counts.Add(1, 2);
        Assert.Equal([0, 2, 0, 0], counts.Items);
        Assert.False(counts.HasAny(9, 1));
    }

    private sealed class Materials : IPlayerWalletCurrencyHolder
    {
        public int? GetCurrencyAmount(string currencyId) => currencyId == "Component" ? 7 : null;

        public string? GetCurrencyIcon(string currencyId) => currencyId == "Component" ? "Screw" : null;
    }
}

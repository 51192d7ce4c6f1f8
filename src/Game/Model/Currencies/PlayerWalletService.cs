namespace Drovane.Model.Currencies;

/// <summary>Something that holds amounts outside the currency inventory: shards, materials, badges.</summary>
public interface IPlayerWalletCurrencyHolder
{
    /// <summary>Null for ids it doesn't know.</summary>
    int? GetCurrencyAmount(string currencyId);

    /// <summary>The name of a sprite; null for ids it doesn't know.</summary>
    string? GetCurrencyIcon(string currencyId);
}

/// <summary>Tells screens how much the player has of anything, and what it looks like.</summary>
public sealed class PlayerWalletService : IService
{
    private readonly List<IPlayerWalletCurrencyHolder> _currencyHolders = [];

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    public void Reload() => _currencyHolders.Clear();

    public void Destroy() => _currencyHolders.Clear();

    public void AddCurrencyHolder(IPlayerWalletCurrencyHolder currencyHolder) => _currencyHolders.Add(currencyHolder);

    public int GetCurrencyAmount(string currencyId)
    {
        if (S.PlayerModel.CurrencyInventory.Get(currencyId) is { } currency)
            return currency.Amount;

        foreach (var holder in _currencyHolders)
            if (holder.GetCurrencyAmount(currencyId) is { } amount)
                return amount;
        return 0;
    }

    /// <summary>The name of a sprite: the id's own, unless a holder has another.</summary>
    public string GetCurrencyIcon(string currencyId)
    {
        foreach (var holder in _currencyHolders)
            if (holder.GetCurrencyIcon(currencyId) is { } icon)
                return icon;
        return currencyId;
    }
}

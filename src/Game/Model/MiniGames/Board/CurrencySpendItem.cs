using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>An amount of a currency to spend for a die.</summary>
public sealed class CurrencySpendItem(int id, CurrencyType currencyType, int currencySpend, int maxCurrencySpend)
{
    public int Id { get; } = id;

    public CurrencyType CurrencyType { get; } = currencyType;

    public int CurrencySpend { get; set; } = currencySpend;

    public int MaxCurrencySpend { get; } = maxCurrencySpend;

    /// <summary>Claimed already, until the next interval.</summary>
    public bool IsCurrencySpendDisabled { get; set; }

    public long LastTimeMaxCurrencySpend { get; set; }

    /// <summary>The interval ended before the die was claimed, so claiming it starts the count anew.</summary>
    public bool IsSoftReset { get; set; }

    [JsonIgnore] public bool IsCurrencySpendingMaxReached => CurrencySpend >= MaxCurrencySpend;

    [JsonIgnore] public bool CanClaim => !IsCurrencySpendDisabled && IsCurrencySpendingMaxReached;

    /// <summary>Counts from 0 again at once, in the interval that has already begun.</summary>
    public void ResetSpend() => (CurrencySpend, IsSoftReset) = (0, false);
}

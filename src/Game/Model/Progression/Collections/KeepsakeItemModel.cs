using Drovane.Data;
using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>A keepsake the player owns. Its level strengthens its bonus and rises with every star.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class KeepsakeItemModel : IInventoryItem
{
    public const int MaxStars = 10;

    private KeepsakesData? _row;

    [JsonProperty] public string Id { get; set; } = "";

    [JsonProperty] public int Amount => 1;

    [JsonProperty, AlwaysWrite] public int Level { get; set; } = 1;

    [JsonProperty] public int Stars { get; set; }

    /// <summary>Null when the game data has dropped it.</summary>
    public KeepsakesData? KeepsakeData => _row ??= S.GameData.GetKeepsake(Id);

    public int Rarity => KeepsakeData?.Rarity ?? 0;

    public bool IsMaxStars => Stars >= MaxStars;

    /// <summary>The fragments of this keepsake.</summary>
    public CurrencyType UpgradeStarCurrencyType => KeepsakeData?.CurrencyType ?? CurrencyType.None;

    public int UpgradeStarCost => StarLadder.GetPrice(Prices, Stars);

    public int CurrencyAmount => S.PlayerModel.CurrencyInventory.GetAmount(UpgradeStarCurrencyType);

    public bool CanUpgradeStars => !IsMaxStars && CurrencyAmount >= UpgradeStarCost;

    /// <summary>No more fragments are needed.</summary>
    public bool CanUpgradeToMaxStarsWithCurrentFragments => IsMaxStars || StarLadder.CanReach(Prices, Stars, MaxStars, CurrencyAmount);

    private List<int> Prices => KeepsakeData?.UpgradeFragments ?? [];

    public string GetLocalizedName() => KeepsakesModel.GetName(Id);

    public void StarUp()
    {
        Stars++;
        Level++;
    }

    public void Add(int amountToAdd, bool canOverflowSoftLimit) => throw new NotSupportedException("A keepsake is owned once.");

    public int Remove(int amountToRemove) => throw new NotSupportedException("A keepsake is never taken away.");
}

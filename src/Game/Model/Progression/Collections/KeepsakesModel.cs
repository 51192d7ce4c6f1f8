using Drovane.Model.Currencies;
using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The player's keepsakes: small things that each strengthen every hero, and more so together.</summary>
public sealed partial class KeepsakesModel : InventoryModel<KeepsakeItemModel>, IBlackboardStatistics
{
    public const string BlackboardNumKeepsakesUnlocked = "NumKeepsakesUnlocked";

    /// <summary>Part of the saved format.</summary>
    public bool ShowSets { get; set; }

    [AlwaysWrite] public bool GachaEnabled { get; set; } = true;

    /// <summary>There are fragments enough for a new keepsake or a star.</summary>
    [JsonIgnore]
    public bool CanUpgradeOrUnlockAnyKeepsake =>
        Items.Exists(keepsake => keepsake.CanUpgradeStars) || S.GameData.Keepsakes.Exists(row => CanUnlockKeepsake(row.Id));

    public bool HasUnlocked(string? keepsakeId) => Get(keepsakeId) is not null;

    public bool CanUnlockKeepsake(string keepsakeId) => !HasUnlocked(keepsakeId) && S.GameData.GetKeepsake(keepsakeId) is { } row
        && Cashier.CanAfford(row.CurrencyType, row.UnlockFragments, currencyExchangeAllowed: false);

    /// <summary>Null when there is no such keepsake.</summary>
    public KeepsakeItemModel? AddKeepsake(string keepsakeId)
    {
        if (S.GameData.GetKeepsake(keepsakeId) is null)
            return null;

        var keepsake = GetOrCreate(keepsakeId);
        UpdateBlackboardStats();
        return keepsake;
    }

    public void UpdateBlackboardStats() => S.PlayerModel.BlackboardModel.SetCounterMax(BlackboardNumKeepsakesUnlocked, Items.Count);

    internal static string GetName(string keepsakeId) => S.Localization.GetText($"Core.Keepsakes.Name.{keepsakeId}");
}

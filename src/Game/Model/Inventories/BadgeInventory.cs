/*
 * Keeps the badges a player has won as plain counts, and knows a badge by an id that starts with
 * "Badge", capitals included. Giving, reward making and currency look-ups apply that test first,
 * so a caller can offer any item id and gets false or null back when it is no badge. A badge taken
 * in is reported, counted and perhaps put on show before the profile is saved. Making a reward for
 * a box doesn't add it to the inventory.
 */
using Drovane.Data;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.Inventories;

/// <summary>The badges the player won, and the one shown on the profile.</summary>
public sealed class BadgeInventory : InventoryModel<SimpleInventoryItem>,
    IPlayerModelItemReceiver, IGachaRewardGenerator, IPlayerWalletCurrencyHolder, IBlackboardStatistics
{
    public const string BlackboardNumBadgesUnlocked = "NumBadgesUnlocked";

    [JsonProperty("BD")] public string? Displayed { get; set; }

    [JsonIgnore] public bool GachaEnabled { get; set; } = true;

    /// <summary>The first badge ever is shown at once.</summary>
    public bool AddItem(string itemId, int amount, int rarity, bool canOverflowSoftLimit = false,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        if (!IsBadge(itemId))
            return false;

        S.Analytics.Gain().Item(itemId, amount, "badge", null, rarity, action, actionDetail, actionDetail2).Send();
        AddItem(itemId, amount, canOverflowSoftLimit: false);
        // Counts different badges, not copies, so a second copy of an only badge also puts that
        // badge on show.
        if (Items.Count == 1)
            Displayed = itemId;
        // Comes after the add, because it reads the number of entries in the list.
        UpdateBlackboardStats();
        S.PlayerModel.SavePlayerProfile();
        return true;
    }

    public void UpdateBlackboardStats() => S.PlayerModel.BlackboardModel.SetCounterMax(BlackboardNumBadgesUnlocked, Items.Count);

    public (string? BadgeId, int Amount) GetBadgeDisplayed() => (Displayed, GetAmount(Displayed));

    public bool NeedRandomizeEach(string itemId) => false;

    public RewardItemModel? GenerateReward(GachaBoxData boxData, bool randomizeEach, GenerationType generationType) =>
        IsBadge(boxData.Item) ? new RewardItemModel(boxData.Item, -1, Rng.Range(boxData.MinAmount, boxData.MaxAmount + 1)) : null;

    public RewardItemModel? GeneratePotentialReward(GachaBoxData boxData) =>
        IsBadge(boxData.Item) ? new RewardItemModel(boxData.Item, -1, 0) : null;

    /// <summary>
    /// Null means the id is no badge, while 0 means a badge the player doesn't have.
    /// </summary>
    public int? GetCurrencyAmount(string currencyId) => IsBadge(currencyId) ? GetAmount(currencyId) : null;

    public string? GetCurrencyIcon(string currencyId) => IsBadge(currencyId) ? currencyId : null;

    private static bool IsBadge(string id) => id.StartsWith("Badge", StringComparison.Ordinal);
}

using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

// Skins are found shard by shard. Those still missing can be bought with the skin currency.
public sealed partial class SkinsModel : IGachaRewardGenerator, IPlayerModelItemReceiver
{
    private const int NotForSale = -1;
    private const string Prefix = "Skin/";
    private const string RandomPrefix = "SkinRarity";

    [JsonIgnore] public bool GachaEnabled { get; set; } = true;

    /// <summary>Both null for an id that isn't of the form Skin/wearer/skin.</summary>
    public static (string? WearerId, string? SkinId) GetInfoFromItemId(string itemId) =>
        itemId.Replace(Prefix, "").Split('/') is [var wearerId, var skin] ? (wearerId, skin) : (null, null);

    internal static string GetItemId(string wearerId, string skin) => $"{Prefix}{wearerId}/{skin}";

    public static string GetShardId(string wearerId, string skin) => wearerId + skin;

    public int GetShardsOwned(string wearerId, string skin) => Shards.GetValueOrDefault(GetShardId(wearerId, skin));

    public static int GetShardsNeeded(string wearerId, string skin) => GetShardsNeeded(GetRarity(wearerId, skin));

    public static int GetShardsNeeded(int rarity) => S.GameData.GetConfig($"Skin.NeedShards.{rarity}", 0);

    public bool CanUnlock(string wearerId, string skin) =>
        !OwnSkin(wearerId, skin) && GetShardsOwned(wearerId, skin) >= GetShardsNeeded(wearerId, skin);

    /// <summary>Falls with every shard held. -1 for a skin that can't be bought.</summary>
    public int GetSkinBuyCost(string wearerId, string skin)
    {
        var (cost, needed) = (GetCost(GetRarity(wearerId, skin)), GetShardsNeeded(wearerId, skin));
        if (cost == NotForSale || needed == 0)
            return cost == NotForSale ? NotForSale : 0;
        return (int)((long)cost * (needed - GetShardsOwned(wearerId, skin)) / needed);
    }

    /// <summary>What surplus shards of the skin are worth in the skin currency.</summary>
    public static int ConverShardToSkinCurrency(string wearerId, string skin, int shardsAmount) =>
        (int)(shardsAmount * (long)S.GameData.GetConfig($"Skin.Shard2Skin.{GetRarity(wearerId, skin)}", 0) / 100);

    /// <summary>Some skin of the owner, or of anybody, waits to be unlocked.</summary>
    public bool HasSkinsCanUnlock(string? ownerId) =>
        S.GameData.Skins.Exists(row => (ownerId is null || row.Owner == ownerId) && IsUnlockable(row));

    public SkinData? GetNextUnlockableSkin() => S.GameData.Skins.Find(IsUnlockable);

    public bool AddItem(string itemId, int amount, int rarity, bool canOverflowSoftLimit = false,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        if (!itemId.StartsWith(Prefix, StringComparison.Ordinal))
            return false;

        S.Analytics.Gain().Item(itemId, amount, "eqskin", null, rarity, action, actionDetail, actionDetail2).Send();
        if (GetInfoFromItemId(itemId) is not ({ } wearerId, { } skin))
            return false;

        Shards[GetShardId(wearerId, skin)] = GetShardsOwned(wearerId, skin) + amount;
        return true;
    }

    public bool NeedRandomizeEach(string itemId) => false;

    public RewardItemModel? GeneratePotentialReward(GachaBoxData boxData) => null;

    /// <summary>Shards that the skin doesn't need any more become skin currency.</summary>
    public RewardItemModel? GenerateReward(GachaBoxData boxData, bool randomizeEach, GenerationType generationType)
    {
        var id = boxData.Item.Trim();
        if (id.StartsWith(RandomPrefix, StringComparison.Ordinal))
            id = DrawSkin(id[RandomPrefix.Length..]);
        if (!id.StartsWith(Prefix, StringComparison.Ordinal))
            return null;

        var reward = new RewardItemModel(id, -1, Rng.Range(boxData.MinAmount, boxData.MaxAmount + 1));
        if (GetInfoFromItemId(id) is ({ } wearerId, { } skin) && (OwnSkin(wearerId, skin) || CanUnlock(wearerId, skin)))
        {
            reward.AddConvertReward(new RewardItemModel(nameof(CurrencyType.Skin), -1,
                ConverShardToSkinCurrency(wearerId, skin, reward.Amount)));
            reward.ConvertRewardReason = S.Localization.GetText("Popup.OpenRewards.SkinOwned");
        }

        return reward;
    }

    internal static int GetRarity(string wearerId, string skin) => S.GameData.GetSkin(skin, wearerId)?.Rarity ?? 0;

    private static int GetCost(int rarity) => S.GameData.GetConfig($"Skin.Cost.{rarity}", 0);

    private static string DrawSkin(string rarity)
    {
        var rows = S.GameData.Skins.FindAll(row => !row.ManualDrop && $"{row.Rarity}" == rarity);
        if (rows.Count == 0)
            return "";

        var drawn = Rng.Pick(rows);
        return GetItemId(drawn.Owner, drawn.Id);
    }

    private bool IsUnlockable(SkinData row) =>
        (row.Start == "" || row.Duration == "" || ModelTimeHelpers.IsCurrentTimeInRange(row.Start, row.Duration))
            && CanUnlock(row.Owner, row.Id);
}

using Drovane.Data;
using Drovane.Model.Currencies;
using Drovane.Model.Rewards;

namespace Drovane.Model.Progression;

// Heroes as rewards, and the tea and references that they level up with.
public sealed partial class CharactersModel : IPlayerWalletCurrencyHolder
{
    public const string Promotion = "CharacterPromotion";
    public const string RainbowMaterial = Material + "Rainbow";

    private const string Material = "ChLvlUpCur";
    private const string All = "All";

    /// <summary>The material of an element.</summary>
    public static string GetLvlUpCurrencyId(string id) => id.StartsWith(Material, StringComparison.Ordinal) ? id : Material + id;

    public int? GetCurrencyAmount(string currencyId) => IsMaterial(currencyId) ? LevelUpCurrencyInventoryModel.GetAmount(currencyId) : null;

    /// <summary>Super shards look like the hero's shards.</summary>
    public string? GetCurrencyIcon(string currencyId) => IsMaterial(currencyId) ? currencyId
        : currencyId.StartsWith("SuperShard", StringComparison.Ordinal) ? currencyId["Super".Length..]
        : null;

    public override bool AddItem(string itemId, int amount, int rarity, bool canOverflowSoftLimit = false,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        var isMaterial = IsMaterial(itemId);
        if (!isMaterial && FindRow(itemId) is null)
            return false;

        S.Analytics.Gain().Item(itemId, amount, isMaterial ? "character_lvl_up_currency" : "character", null, rarity,
            action, actionDetail, actionDetail2).Send();
        if (isMaterial)
            LevelUpCurrencyInventoryModel.AddItem(itemId, amount, canOverflowSoftLimit: false);
        else
            AddCharacter(itemId);
        return true;
    }

    public override bool NeedRandomizeEach(string itemId) => itemId.StartsWith(RewardIds.CharacterShard, StringComparison.Ordinal)
        && itemId is not ("CharacterShardNotRndEach" or "CharacterShardUnlockedNotRndEach");

    public override RewardItemModel? GeneratePotentialReward(GachaBoxData boxData) =>
        IsMaterial(boxData.Item) || FindRow(boxData.Item) is not null ? new RewardItemModel(boxData.Item, -1, 0) : null;

    protected override bool IsRewardOfThisKind(string id) => IsMaterial(id) || id.StartsWith("Shard", StringComparison.Ordinal)
        || id.StartsWith(RewardIds.CharacterShard, StringComparison.Ordinal) || FindRow(id) is not null;

    /// <summary>Also of one element: CharacterShardFire, or CharacterShardAllFire with the heroes of banners.</summary>
    protected override string? Draw(string kind)
    {
        if (base.Draw(kind) is { } drawn)
            return drawn;

        var includeBanners = kind.StartsWith(All, StringComparison.Ordinal);
        var name = includeBanners ? kind[All.Length..] : kind;
        return Enum.TryParse<ElementalTypes>(name, out var element) && element.ToString() == name
            ? DrawFrom(GetPool(includeBanners).Where(row => ((CharacterData)row).ElementalType == element))
            : null;
    }

    protected override string GetMaxStarsText(string id) =>
        S.Localization.GetText("Popup.OpenRewards.CharacterMaxStars{Char}", S.Localization.GetText($"Character.Name.{id}"));

    private static bool IsMaterial(string id) => id == Promotion || id.StartsWith(Material, StringComparison.Ordinal);
}

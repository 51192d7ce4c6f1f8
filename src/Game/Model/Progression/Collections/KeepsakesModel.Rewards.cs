using System.Globalization;
using Drovane.Data;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;

namespace Drovane.Model.Progression;

// Boxes hold fragments of a certain keepsake or of any. Fragments that nobody needs become coins.
public sealed partial class KeepsakesModel : IGachaRewardGenerator, IPlayerModelItemReceiver, IPlayerWalletCurrencyHolder
{
    private const string Fragment = "Fragment";
    private const string AnyFragment = "KeepsakeFragment";
    private const string OfRarity = "Rarity";
    private const string OfRarityEach = "RarityRandomizeEach";

    public int? GetCurrencyAmount(string currencyId) => Get(currencyId)?.CurrencyAmount;

    public string? GetCurrencyIcon(string currencyId) => currencyId.StartsWith(Fragment, StringComparison.Ordinal) ? currencyId : null;

    /// <summary>One keepsake, whatever the amount.</summary>
    public bool AddItem(string itemId, int amount, int rarity, bool canOverflowSoftLimit = false,
        string? action = null, string? actionDetail = null, string? actionDetail2 = null)
    {
        if (S.GameData.GetKeepsake(itemId) is null)
            return false;

        S.Analytics.Gain().Item(itemId, amount, "keepsake", null, rarity, action, actionDetail, actionDetail2).Send();
        AddKeepsake(itemId);
        return true;
    }

    public bool NeedRandomizeEach(string itemId) =>
        itemId == AnyFragment || itemId.StartsWith(AnyFragment + OfRarityEach, StringComparison.Ordinal);

    public RewardItemModel? GeneratePotentialReward(GachaBoxData boxData) =>
        S.GameData.GetKeepsake(boxData.Item) is { } row ? new RewardItemModel(row.Id, -1, 0) : null;

    public RewardItemModel? GenerateReward(GachaBoxData boxData, bool randomizeEach, GenerationType generationType)
    {
        var id = boxData.Item.Trim();
        var isAny = id.StartsWith(AnyFragment, StringComparison.Ordinal);
        if (!isAny && !id.StartsWith(Fragment, StringComparison.Ordinal))
            return null;

        var row = generationType != GenerationType.Reward ? null
            : isAny ? DrawKeepsake(id[AnyFragment.Length..])
            : S.GameData.GetKeepsake(id[Fragment.Length..]);
        if (isAny && row is not null)
            id = row.CurrencyType.ToString();
        var reward = new RewardItemModel(id, -1, randomizeEach ? 1 : Rng.Range(boxData.MinAmount, boxData.MaxAmount + 1));
        if (Get(row?.Id) is { CanUpgradeToMaxStarsWithCurrentFragments: true } keepsake)
        {
            reward.AddConvertReward(new RewardItemModel(nameof(CurrencyType.Soft), -1, reward.Amount * GetCoinsPerFragment()));
            reward.ConvertRewardReason = S.Localization.GetText("Popup.OpenRewards.KeepsakeMaxStars{Keepsake}", keepsake.GetLocalizedName());
        }

        return reward;
    }

    private static int GetCoinsPerFragment() => S.GameData.GetConfig("Keepsakes.SoftPerFragment", 1000)
        + S.GameData.GetConfig("Keepsakes.SoftPerPlayerLevelPerFragment", 100) * S.PlayerModel.PlayerLevelModel.Level;

    // The end of the id may name a rarity.
    private static KeepsakesData? DrawKeepsake(string kind)
    {
        if (kind is not ("" or "NotRndEach") && !kind.StartsWith(OfRarity, StringComparison.Ordinal))
            return null;

        var ofRarity = int.TryParse(string.Concat(kind.Where(char.IsDigit)), CultureInfo.InvariantCulture, out var rarity);
        var rows = ofRarity ? S.GameData.Keepsakes.FindAll(row => row.Rarity == rarity) : S.GameData.Keepsakes;
        return rows.Count == 0 ? null : Rng.Pick(rows);
    }
}

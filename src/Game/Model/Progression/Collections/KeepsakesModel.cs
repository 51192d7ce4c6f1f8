using System.Globalization;
using Drovane.Data;
using Drovane.Model.Currencies;
using Drovane.Model.Inventories;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Drovane.Model.Run;
using Newtonsoft.Json;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Progression;

/// <summary>The player's keepsakes: small things that each strengthen every hero, and more so together.</summary>
public sealed class KeepsakesModel : InventoryModel<KeepsakeItemModel>,
    IBlackboardStatistics, IGachaRewardGenerator, IPlayerModelItemReceiver, IPlayerWalletCurrencyHolder, IStatsProvider
{
    public const string BlackboardNumKeepsakesUnlocked = "NumKeepsakesUnlocked";

    private const string Fragment = "Fragment";
    private const string AnyFragment = "KeepsakeFragment";
    private const string OfRarity = "Rarity";
    private const string OfRarityEach = "RarityRandomizeEach";

    private static readonly ModifierTypes[] AllEquipment =
    [
        ModifierTypes.ArmorHitPoints, ModifierTypes.WeaponBaseDamage, ModifierTypes.GearProjectileAttackDamage,
        ModifierTypes.DamageResistance,
    ];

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

    /// <summary>Fragments of a certain keepsake or of any. Those that nobody needs become coins.</summary>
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
            reward.ConvertRewardReason = S.Localization.GetText("Popup.OpenRewards.KeepsakeMaxStars{Keepsake}",
                keepsake.GetLocalizedName());
        }

        return reward;
    }

    /// <summary>The first set that lists the keepsake, or null.</summary>
    public static string? GetKeepsakeSetId(string keepsakeId) =>
        S.GameData.KeepsakeSets.Find(set => set.Keepsakes.Contains(keepsakeId))?.Id;

    /// <summary>A set is as strong as its weakest keepsake, and does nothing until each has a star.</summary>
    public int GetSetStars(string? keepsakeSetId) => S.GameData.GetKeepsakeSet(keepsakeSetId)?.Keepsakes.Where(id => id != "")
        .Select(id => Get(id)?.Stars ?? 0).Append(KeepsakeItemModel.MaxStars).Min() ?? 0;

    public bool IsSetBonusActive(string? keepsakeSetId) => GetSetStars(keepsakeSetId) > 0;

    public string GetSetBonusDescription(string keepsakeSetId)
    {
        if (S.GameData.GetKeepsakeSet(keepsakeSetId) is not { } set || GetSetStars(keepsakeSetId) is not (> 0 and var stars))
            return S.Localization.GetText("Popup.Keepsakes.SetBonus.Inactive");

        return GetStatDescription(set.BonusEffect, stars * set.BonusEffectValue, set.BonusEffectOperation, set.BonusEffectTarget,
            set.BonusEffect == ModifierTypes.ElementalEffectDamage ? S.Localization.GetText("Stat.Keepsake.ElementalEffectDamage") : null);
    }

    /// <summary>What keepsakes and their sets do, but for those that change what drops or is offered: the run asks for these.</summary>
    public List<StatModifier> GetStatModifiers()
    {
        List<StatModifier> stats = [];
        foreach (var keepsake in Items)
            if (keepsake.KeepsakeData is { BonusEffect: not (ModifierTypes.HealthKitDropChance or ModifierTypes.EquipmentDropChance) } row)
                stats.Add(new StatModifier(
                    row.BonusEffect is ModifierTypes.GloveDamageResistance or ModifierTypes.BootDamageResistance
                        ? ModifierTypes.DamageResistance
                        : row.BonusEffect,
                    row.BonusEffectValue * keepsake.Level, row.BonusEffectOperation, row.BonusEffectTarget));

        foreach (var set in S.GameData.KeepsakeSets)
        {
            if (set.BonusEffect == ModifierTypes.SuperPerkChance || GetSetStars(set.Id) is not (> 0 and var stars))
                continue;
            if (set.BonusEffect == ModifierTypes.Equipment)
                stats.AddRange(AllEquipment.Select(type => new StatModifier(type, stars * set.BonusEffectValue, set.BonusEffectOperation)));
            else
                stats.Add(new StatModifier(set.BonusEffect, stars * set.BonusEffectValue, set.BonusEffectOperation, set.BonusEffectTarget));
        }

        return stats;
    }

    /// <summary>In hundredths of a percent.</summary>
    public int GetHealthKitDropChance() => GetBonus(ModifierTypes.HealthKitDropChance);

    /// <summary>In hundredths of a percent.</summary>
    public int GetEquipmentDropChance() => GetBonus(ModifierTypes.EquipmentDropChance);

    /// <summary>How much more often super perks are offered.</summary>
    public int GetSuperPerkWeightIncrease()
    {
        foreach (var set in S.GameData.KeepsakeSets)
            if (set.BonusEffect == ModifierTypes.SuperPerkChance && GetSetStars(set.Id) is > 0 and var stars)
                return stars * set.BonusEffectValue / 100;
        return 0;
    }

    internal static string GetName(string keepsakeId) => S.Localization.GetText($"Core.Keepsakes.Name.{keepsakeId}");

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

    private int GetBonus(ModifierTypes effect)
    {
        foreach (var keepsake in Items)
            if (keepsake.KeepsakeData is { } row && row.BonusEffect == effect)
                return row.BonusEffectValue * keepsake.Level;
        return 0;
    }
}

using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

public enum PetHoundPerkType
{
    TreatHound = 0,
    GemHound = 1,
    CoinHound = 2,
    MedalHound = 3,
}

public enum BannerType
{
    Green = 0,
    Blue = 1,
    White = 2,
    Red = 3,
    None = 4,
}

/// <summary>What a pet that sniffs out rewards can find.</summary>
[method: JsonConstructor]
public readonly struct PetHoundPerkData(PetHoundPerkType perkType, int min, int max, int[]? dropChances, int maxDropCount)
{
    public PetHoundPerkType PerkType { get; } = perkType;

    public int Min { get; } = min;

    /// <summary>Itself never drawn.</summary>
    public int Max { get; } = max;

    /// <summary>Hundredths of a percent for the first find of the run, the second and so on.</summary>
    public int[]? DropChances { get; } = dropChances;

    public int MaxDropCount { get; } = maxDropCount;

    /// <param name="index">Finds of the run so far. The last chance counts for all further ones.</param>
    public int GetDropChance(int index) =>
        index < 0 || DropChances is not { Length: > 0 } chances ? 0 : chances[Math.Min(index, chances.Length - 1)];
}

/// <summary>What the perks of the pet remember during a run.</summary>
public sealed class PetCorePerkModel
{
    public const string PupCupMerchantPriceType = "PetPerkPupCup";

    private const string HeavenlyTreatsGachaBoxId = "PetsHeavenlyTreats";
    private const string PupCupMerchantGachaBoxId = "PetsPupCup";
    private const int NoRoom = -1;

    /// <summary>Set when the angel also has something for the pet.</summary>
    public string? AngelPerkId { get; set; }

    public int AngelPerkUseCount { get; set; }

    public int AngelPerkRunCap { get; set; }

    /// <summary>Set when the merchant also has something for the pet.</summary>
    public string? MerchantOfferPerkId { get; set; }

    /// <summary>Drawn once for the whole run.</summary>
    public RewardItemModel? PupCupRewardItemModel { get; set; }

    [JsonIgnore] public bool IsHeavenlyTreatOffer => AngelPerkId is not null && AngelPerkUseCount < AngelPerkRunCap;

    [JsonIgnore] public bool IsPupCupPerkEnabled => MerchantOfferPerkId is not null;

    /// <summary>In the order of this room: a pet with banners plants one in each, and which comes first changes.</summary>
    public List<BannerType>? UnlockedBanners { get; set; }

    /// <summary>Two banners count at once.</summary>
    public bool IsMasterBanneret { get; set; }

    /// <summary>The room in which banners were last shuffled; -1 for none.</summary>
    [AlwaysWrite] public int BannerInitRoomNumber { get; set; } = NoRoom;

    [JsonIgnore] public bool HasUnlockedKnightBotBanners => UnlockedBanners is { Count: > 0 };

    /// <summary>The noses of pets that bring something from rooms with enemies.</summary>
    public Dictionary<PetHoundPerkType, PetHoundPerkData>? HoundPerks { get; set; }

    public int UnlockedHoundPerkCount { get; set; }

    public Dictionary<PetHoundPerkType, int>? HoundRunDropCount { get; set; }

    /// <summary>Hounds that can still find something.</summary>
    public List<PetHoundPerkData>? HoundRewardPool { get; set; }

    public int HoundRewardDropCount { get; set; }

    /// <summary>Found, and waiting for the pet to drop them.</summary>
    public List<RewardItemModel>? HoundRewards { get; set; }

    [JsonIgnore] public bool IsHoundRewardPerk => HoundPerks is { Count: > 0 };

    public void AddAngelHeavenlyTreatOfferPerk(string perkId, int maxPerRun) => (AngelPerkId, AngelPerkRunCap) = (perkId, maxPerRun);

    /// <summary>The angel's treat for the pet. Null when there is none, which doesn't count.</summary>
    public RewardListModel? TryRollForAngelReward()
    {
        if (!IsHeavenlyTreatOffer || Open(HeavenlyTreatsGachaBoxId) is not { } rewards)
            return null;

        AngelPerkUseCount++;
        return rewards;
    }

    public void AddMerchantOfferPerk(string perkId)
    {
        MerchantOfferPerkId = perkId;
        PupCupRewardItemModel ??= Open(PupCupMerchantGachaBoxId)?.Rewards.FirstOrDefault();
    }

    public RewardItemModel? GetMerchantOfferReward() => IsPupCupPerkEnabled ? PupCupRewardItemModel : null;

    public void AddKnightBotPerkBanner(string? perkId)
    {
        BannerType? banner = perkId switch
        {
            "RedBanner" => BannerType.Red,
            "GreenBanner" => BannerType.Green,
            "BlueBanner" => BannerType.Blue,
            "WhiteBanner" => BannerType.White,
            _ => null,
        };
        if (banner is { } unlocked)
            (UnlockedBanners ??= []).Add(unlocked);
    }

    public void ShuffleKnightBotBanners(int roomNumber)
    {
        if (UnlockedBanners is null or { Count: 1 } || roomNumber == BannerInitRoomNumber)
            return;

        Rng.Shuffle(UnlockedBanners);
        BannerInitRoomNumber = roomNumber;
    }

    /// <summary>Whether the banner counts in this room.</summary>
    public bool IsBannerActive(BannerType banner) => UnlockedBanners is [var first, ..] unlocked
        && (first == banner || (IsMasterBanneret && unlocked is [_, var second, ..] && second == banner));

    public static string GetRewardModelId(PetHoundPerkType perkType) => perkType switch
    {
        PetHoundPerkType.TreatHound => nameof(CurrencyType.PetTreat),
        PetHoundPerkType.GemHound => nameof(CurrencyType.Hard),
        PetHoundPerkType.CoinHound => nameof(CurrencyType.Soft),
        PetHoundPerkType.MedalHound => nameof(CurrencyType.PetMedal),
        _ => "",
    };

    public void AddHoundPerk(PetHoundPerkData houndData)
    {
        HoundPerks ??= [];
        if (!HoundPerks.TryAdd(houndData.PerkType, houndData))
            return;

        (HoundRunDropCount ??= [])[houndData.PerkType] = 0;
        (HoundRewardPool ??= []).Add(houndData);
        UnlockedHoundPerkCount++;
    }

    /// <summary>Lets every hound search. Each find makes the next less likely, also within one room.</summary>
    public void RollForHoundRewards()
    {
        HoundRewards = null;
        if (HoundRewardPool is not { Count: > 0 } pool)
            return;

        HoundRewards = [];
        foreach (var hound in pool.ToList())
        {
            var roll = Rng.Range(0, 10000);
            var chance = UnlockedHoundPerkCount * hound.GetDropChance(HoundRewardDropCount);
            if (chance < 1 || chance < roll || GetRewardModelId(hound.PerkType) is not { Length: > 0 } id)
                continue;

            HoundRewardDropCount++;
            HoundRewards.Add(new RewardItemModel(id, -1, Rng.Range(hound.Min, hound.Max)));
            var drops = (HoundRunDropCount ??= []).GetValueOrDefault(hound.PerkType) + 1;
            HoundRunDropCount[hound.PerkType] = drops;
            if (drops >= hound.MaxDropCount)
                pool.RemoveAll(one => one.PerkType == hound.PerkType);
        }
    }

    public void SetHoundRewardsClaimed() => HoundRewards?.Clear();

    private static RewardListModel? Open(string box) =>
        S.PlayerModel.GachaModel.GetGachaRewards(box, gachaRules: S.PlayerModel.CoreGameModel?.GachaRules);
}

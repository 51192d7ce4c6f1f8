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
    public int GetDropChance(int index) => index < 0 || DropChances is not { Length: > 0 } chances ? 0 : chances[Math.Min(index, chances.Length - 1)];
}

/// <summary>What the perks of the pet remember during a run.</summary>
public sealed partial class PetCorePerkModel
{
    public const string PupCupMerchantPriceType = "PetPerkPupCup";

    private const string HeavenlyTreatsGachaBoxId = "PetsHeavenlyTreats";
    private const string PupCupMerchantGachaBoxId = "PetsPupCup";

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

    private static RewardListModel? Open(string box) =>
        S.PlayerModel.GachaModel.GetGachaRewards(box, gachaRules: S.PlayerModel.CoreGameModel?.GachaRules);
}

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
}

/// <summary>What the perks of the pet remember during a run.</summary>
public sealed partial class PetCorePerkModel
{
    public string? AngelPerkId { get; set; }

    public int AngelPerkUseCount { get; set; }

    public int AngelPerkRunCap { get; set; }

    public string? MerchantOfferPerkId { get; set; }

    public RewardItemModel? PupCupRewardItemModel { get; set; }

    public Dictionary<PetHoundPerkType, PetHoundPerkData>? HoundPerks { get; set; }

    public int UnlockedHoundPerkCount { get; set; }

    public Dictionary<PetHoundPerkType, int>? HoundRunDropCount { get; set; }

    /// <summary>Hounds that can still find something.</summary>
    public List<PetHoundPerkData>? HoundRewardPool { get; set; }

    public int HoundRewardDropCount { get; set; }

    /// <summary>Found, and waiting for the pet to drop them.</summary>
    public List<RewardItemModel>? HoundRewards { get; set; }

    public List<BannerType>? UnlockedBanners { get; set; }

    public bool IsMasterBanneret { get; set; }

    /// <summary>The room in which banners were last shuffled; -1 for none.</summary>
    [AlwaysWrite] public int BannerInitRoomNumber { get; set; } = -1;
}

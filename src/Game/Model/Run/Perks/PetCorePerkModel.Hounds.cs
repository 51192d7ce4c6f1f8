using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

// Pets with a nose bring something from rooms with enemies.
public sealed partial class PetCorePerkModel
{
    public Dictionary<PetHoundPerkType, PetHoundPerkData>? HoundPerks { get; set; }

    public int UnlockedHoundPerkCount { get; set; }

    public Dictionary<PetHoundPerkType, int>? HoundRunDropCount { get; set; }

    /// <summary>Hounds that can still find something.</summary>
    public List<PetHoundPerkData>? HoundRewardPool { get; set; }

    public int HoundRewardDropCount { get; set; }

    /// <summary>Found, and waiting for the pet to drop them.</summary>
    public List<RewardItemModel>? HoundRewards { get; set; }

    [JsonIgnore] public bool IsHoundRewardPerk => HoundPerks is { Count: > 0 };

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
}

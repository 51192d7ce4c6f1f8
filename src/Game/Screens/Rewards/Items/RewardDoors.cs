using Drovane.Model;
using Drovane.Model.Features;

namespace Drovane.Screens.Rewards;

/// <summary>Where things are used. Some come to the player before that is open.</summary>
public static class RewardDoors
{
    private static readonly Dictionary<string, string> Doors = new()
    {
        [nameof(CurrencyType.FreePerkReRoll)] = "PerkReroll",
        [nameof(CurrencyType.KeyHero)] = "HeroPosters",
        [nameof(CurrencyType.KeyPet)] = "PetPosters",
        [nameof(CurrencyType.KeyCrate)] = "GearPosters",
        [nameof(CurrencyType.Ring)] = "SkillTree",
        [nameof(CurrencyType.SeasonalPassToken)] = "SeasonalPass",
        [nameof(CurrencyType.PetTreat)] = "Pets",
        [nameof(CurrencyType.PetMedal)] = "Pets",
        ["MagicItemGymPassPets"] = "Pets",
        ["MagicItemRecruitmentPets"] = "Pets",
    };

    /// <summary>From which level of the player on it is of use. Null when it is already.</summary>
    public static string? TellWhenOpen(string id)
    {
        var door = Doors.GetValueOrDefault(id)
            ?? (RewardPetCurrenciesViewModel.Shows(id) ? "Pets" : RewardKeepsakeCurrenciesViewModel.Shows(id) ? "Keepsakes" : null);
        return door is null || FeatureSwitch.IsUnlocked(door) || !FeatureSwitch.IsEnabled(door) ? null
            : Texts.Get("Tooltip.UsefulFrom{Level}", FeatureSwitch.GetLevelFeatureUnlocksAt(door));
    }
}

using System.Diagnostics.CodeAnalysis;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;

namespace Drovane.Screens.Rewards;

/// <summary>Makes the view models of rewards: the first kind that knows an id shows it.</summary>
public static class RewardItemViewModelFactory
{
    [return: NotNullIfNotNull(nameof(reward))]
    public static RewardItemViewModel? CreateSummaryViewModel(RewardItemModel? reward, bool showContextualButton = false) =>
        reward?.Id switch
    {
        null => null,
        var id when RewardCharacterCurrenciesViewModel.Shows(id) => new RewardCharacterCurrenciesViewModel(reward, showContextualButton),
        var id when S.GameData.GetCharacter(id) is not null || CharactersConverters.IsRandom(id) => new RewardCharacterViewModel(reward),
        var id when RewardPetCurrenciesViewModel.Shows(id) => new RewardPetCurrenciesViewModel(reward, showContextualButton),
        var id when S.GameData.GetPetCharacter(id) is not null || PetConverters.IsRandom(id) => new RewardPetViewModel(reward),
        var id when RewardEquipmentViewModel.Shows(id) => new RewardEquipmentViewModel(reward),
        var id when S.GameData.GetPerk(id) is not null => new RewardPerkViewModel(reward),
        var id when id.StartsWith("Skin/", StringComparison.Ordinal) => new RewardSkinViewModel(reward, showContextualButton),
        var id when MagicItemHelpers.IsMagicItem(id) => new RewardMagicItemViewModel(reward),
        var id when id == CollectSeasonalPassHeroCommand.RewardHero => new RewardUnlock0StarHero(reward),
        var id when RewardKeepsakeCurrenciesViewModel.Shows(id) =>
            new RewardKeepsakeCurrenciesViewModel(reward, showContextualButton: false),
        "EnergyInfinite" => new RewardEnergyInfiniteViewModel(reward),
        "EnergyMax" => new RewardEnergyMaxViewModel(reward),
        _ when reward.IsCurrency() => new RewardCurrencyViewModel(reward),
        var id when id.StartsWith("Badge", StringComparison.Ordinal) => new RewardBadgeViewModel(reward),
        var id when id.StartsWith("Boost", StringComparison.Ordinal) => new RewardBoostViewModel(reward),
        _ => new RewardItemViewModel(reward),
    };

    /// <summary>
    /// One for each reward, in their order. With <paramref name="addConvertedRewards"/>, what was given in a reward's place.
    /// </summary>
    public static List<RewardItemViewModel> CreateSummaryViewModels(this RewardListModel? list, bool showContextualButton = false,
        bool addConvertedRewards = false)
    {
        var cells = new List<RewardItemViewModel>();
        foreach (var reward in list?.Rewards ?? [])
        {
            var cell = CreateSummaryViewModel(reward, showContextualButton);
            if (addConvertedRewards && reward.ConvertToRewards is { } converted)
                cells.AddRange(converted.Rewards.Select(given => CreateConverted(cell, given, showContextualButton)));
            else
                cells.Add(cell);
        }

        for (var i = 0; i < cells.Count; i++)
            cells[i].SetProgressBarFrom(cells, i);
        return cells;
    }

    /// <summary>Its tooltip says what it stands for, and why.</summary>
    public static RewardItemViewModel CreateConverted(RewardItemViewModel original, RewardItemModel given,
        bool showContextualButton = false)
    {
        var cell = CreateSummaryViewModel(given, showContextualButton);
        if (given.Id != original.RewardItemModel.Id)
            cell.AppendToTooltip($"{Texts.Get("RewardConverted{From}{To}", original.Name, cell.Name)}<br>"
                + $"{original.RewardItemModel.ConvertRewardReason}");
        return cell;
    }

    /// <summary>The reward itself, or what the player got in its place.</summary>
    public static IReadOnlyList<RewardItemModel> GetGiven(this RewardItemModel reward) => reward.ConvertToRewards?.Rewards ?? [reward];

    /// <summary>The name of one hero's or pet's shards. Null for all else.</summary>
    public static string? GenerateRewardSingleItem(RewardItemViewModel reward) =>
        reward is RewardShardsViewModel { IsShard: true } ? reward.Name : null;
}

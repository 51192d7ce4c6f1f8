using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Season;

/// <summary>The last reward of a paid track: its hero or pet in person, or else its picture.</summary>
public sealed class PassPrizeViewModel
{
    public PassPrizeViewModel(RewardItemViewModel reward)
    {
        Reward = reward;
        HeroId = (reward as RewardCharacterCurrenciesViewModel)?.CharacterId;
        PetId = (reward as RewardPetCurrenciesViewModel)?.PetId;
    }

    public RewardItemViewModel Reward { get; }

    public string? HeroId { get; }

    public string? PetId { get; }

    public Sprite? Icon => HeroId is null && PetId is null ? Reward.BigIcon : null;

    public string? Name => HeroId is not null ? CharactersConverters.GetCharacterName(HeroId)
        : PetId is not null ? PetConverters.GetPetName(PetId)
        : Reward.Name;

    public string? AmountAndName => Reward is RewardUnlock0StarHero ? Reward.Name : $"{Reward.Amount}\u00a0×\u00a0{Reward.Name}";

    public static (PassPrizeViewModel? Paid, PassPrizeViewModel? Super) Of(int season)
    {
        var (paid, super) = SeasonalPassModel.GetMainRewards(season);
        return (Of(paid), Of(super));
    }

    private static PassPrizeViewModel? Of(RewardItemModel? reward) =>
        reward is null ? null : new(RewardItemViewModelFactory.CreateSummaryViewModel(reward));
}

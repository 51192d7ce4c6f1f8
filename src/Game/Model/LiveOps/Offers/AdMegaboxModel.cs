using Drovane.Model.Rewards;
using Drovane.Model.Timers;
using Drovane.Services;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>A chest that opens for a number of watched ads, a few times a day.</summary>
public sealed class AdMegaboxModel : ICalendarPart
{
    internal const string Placement = "AdMegabox";

    private const int ChestsADay = 3;

    private IMediation? _heard;

    [JsonProperty("T")] public MultipleActionsPerTimeRangeModel MultipleActionsPerTimeRangeModel { get; set; } = new();

    [JsonProperty("W")] public int NumberAdWatched { get; set; }

    [JsonProperty("C")] public int CurrentRewardTier { get; set; }

    // Every ad that was watched to the end counts, wherever it was shown.

    [JsonIgnore] public bool CanClaimChest => NumberAdWatched >= Target;

    [JsonIgnore] public bool HasWatchedAllItemAds => CurrentRewardTier >= GetRewardItems(GenerationType.Visualization).Count;

    /// <summary>Ads for a chest.</summary>
    [JsonIgnore] public int Target => Math.Max(1, S.GameData.GetConfig("AdMegabox.Target", 10));

    void ICalendarPart.Refresh() => Init();

    public void Init()
    {
        MultipleActionsPerTimeRangeModel.Init(ChestsADay);
        var rewards = GetRewardItems(GenerationType.Visualization).Count;
        if (S.GameData.GetMediationForPlacement(Placement) is { } row && row.Cap != rewards)
            S.Log.Error("AdMegaBox mediation cap should be the same as the amount of rewards item for the megabox in config sheet "
                + $"Num tasks {rewards}, mediation cap {row.Cap}");

        if (_heard is not null)
            _heard.OnAdShown -= OnAdShown;
        _heard = S.Mediation;
        if (_heard is not null)
            _heard.OnAdShown += OnAdShown;
    }

    /// <summary>A reward for each ad of its own, in turn.</summary>
    public static List<RewardItemModel> GetRewardItems(GenerationType generationType) =>
        [.. S.GameData.GetConfig("AdMegabox.Rewards", "Soft:100;Soft:200;Soft:300").Split(';')
            .Select(entry => S.PlayerModel.GachaModel.GetGachaRewards(entry,
                generationType)?.Rewards.FirstOrDefault()).OfType<RewardItemModel>()];

    public static RewardItemModel? GetRewardForTier(int tier) => GetRewardItems(GenerationType.Reward).ElementAtOrDefault(tier);

    public bool CanClaim() => CanClaimChest;

    // Only so many chests a day: those that wait to be opened count as well.
    private void OnAdShown(bool isCompleted, AdShownParameters? parameters)
    {
        if (isCompleted && MultipleActionsPerTimeRangeModel.CanDoAction(NumberAdWatched / Target))
            NumberAdWatched++;
    }
}

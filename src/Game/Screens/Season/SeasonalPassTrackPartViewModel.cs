using Drovane.Data;
using Drovane.Model.LiveOps;

namespace Drovane.Screens.Season;

/// <summary>One tier of the track, with a stamp for each row.</summary>
public sealed class SeasonalPassTrackPartViewModel
{
    private readonly int _previousTokens;
    private readonly int _nextTokens;

    public SeasonalPassTrackPartViewModel(IReadOnlyList<SeasonalPassRewardsData> tiers, int index)
    {
        var tier = tiers[index];
        var season = S.PlayerModel.SeasonalPassModel.SeasonalPassData;
        Tokens = tier.Tokens;
        Step = tiers[0].Tokens == 0 ? index : index + 1;
        IsUltimateReward = index == tiers.Count - 1;
        _previousTokens = index == 0 ? 0 : tiers[index - 1].Tokens;
        _nextTokens = IsUltimateReward ? Tokens : tiers[index + 1].Tokens;
        FreeReward = PassStampViewModel.Of(tier, SeasonalPassTrackType.Free);
        PaidReward = PassStampViewModel.Of(tier, SeasonalPassTrackType.Paid, IsUltimateReward && season is { ExclusiveTag: true });
        PaidSuperReward = PassStampViewModel.Of(tier, SeasonalPassTrackType.Super,
            IsUltimateReward && season is { ExclusiveTagSuper: true });
        Stamps = [.. new[] { FreeReward, PaidReward, PaidSuperReward }.OfType<PassStampViewModel>()];
    }

    public int Tokens { get; }

    /// <summary>0 for the tier that is there from the start.</summary>
    public int Step { get; }

    public bool IsUltimateReward { get; }

    public PassStampViewModel? FreeReward { get; }

    public PassStampViewModel? PaidReward { get; }

    public PassStampViewModel? PaidSuperReward { get; }

    public IReadOnlyList<PassStampViewModel> Stamps { get; }

    public bool IsReached => Owned >= Tokens;

    public bool CanCollect => Stamps.Any(stamp => stamp.CanCollect);

    public string StepPalette => IsReached ? "gold" : "quietRibbon";

    /// <summary>From the tier before to this one.</summary>
    public float Progress => Share(_previousTokens, Tokens);

    /// <summary>The piece of the line above this tier: it runs from halfway here to halfway to the next.</summary>
    public float Line => Math.Max(0f, Progress - 0.5f) + Math.Min(0.5f, Share(Tokens, _nextTokens));

    private static int Owned => S.PlayerModel.SeasonalPassModel.Tokens;

    private static float Share(int from, int to) => Owned >= to ? 1f : Owned <= from ? 0f : (float)(Owned - from) / (to - from);
}

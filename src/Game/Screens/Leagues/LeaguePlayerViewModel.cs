using System.Globalization;
using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Drovane.Screens.Rewards;
using Drovane.Social;

namespace Drovane.Screens.Leagues;

/// <summary>A row of the board: somebody's place, a free seat, or the line of promotion or demotion.</summary>
public sealed class LeaguePlayerViewModel(League league) : ViewModelBase, IPatternedItem
{
    private const int MaxRewards = 5;
    private const int Podium = 3;

    private string? _rewardBox;
    private List<RewardItemViewModel>? _rewards;

    public League League => league;

    /// <summary>From 1; 0 for the lines.</summary>
    public int Position { get; private set; }

    public string? Id { get; init; }

    public string Name { get; set; } = "";

    public long Score { get; private set; }

    public string ScoreFormatted { get; private set; } = "";

    public string Timestamp { get; private set; } = "";

    public bool ShowTimestamp { get; private set; }

    public long UpdateTime { get; init; }

    /// <summary>The chest, where the reward is shown as one.</summary>
    public string? RewardGachaId { get; private set; }

    /// <summary>Found when the row is first shown: a full board has a hundred.</summary>
    public List<RewardItemViewModel> RewardItemViewModels => _rewards ??= FindRewards();

    public Sprite? BadgeIcon { get; private set; }

    public int BadgeNumber { get; private set; }

    public bool IsPlayer { get; set; }

    public bool IsResident { get; init; }

    /// <summary>Which of the hotel's staff this is.</summary>
    public string? StaffId { get; init; }

    public bool IsPromotionLine { get; init; }

    public bool IsDemotionLine { get; init; }

    public bool IsWaitingForPlayer { get; init; }

    /// <summary>Its copy is on the way to a better rank.</summary>
    public bool IsRising { get; set; }

    public bool IsSeparationLine => IsPromotionLine || IsDemotionLine;

    public bool IsOnPodium => Position <= Podium && !IsWaitingForPlayer;

    public bool ShowBadgeNumber => BadgeIcon is not null && BadgeNumber > 1;

    public Sprite? Face => BadgeIcon ?? AssetRepositoryConverters.GetIcon(StaffId)
        ?? AssetRepositoryConverters.GetIcon(IsPlayer ? "Icon_Character_" + S.PlayerModel.CurrentCharacter
            : IsResident ? "Glyphs/Bell" : IsWaitingForPlayer ? "Glyphs/Chair" : "Glyphs/Key");

    public float Opacity => IsRising ? 0f : IsWaitingForPlayer ? 0.55f : 1f;

    public string? OverrideTemplate => IsSeparationLine ? "LeagueRankingZone" : null;

    public void SetScore(long score)
    {
        Score = score;
        ScoreFormatted = league.GetFormattedScore(score, totalScore: true);
    }

    /// <summary>The id comes from another player, so nothing but a badge is looked up.</summary>
    public void SetBadge(string? badgeId, int badgeNumber)
    {
        BadgeIcon = badgeId?.StartsWith("Badge", StringComparison.Ordinal) == true && badgeId.All(IsOfId)
            ? BadgeConverters.GetIcon(badgeId)
            : null;
        BadgeNumber = badgeNumber;
    }

    public void SetTimeInRun(long timeInRun)
    {
        ShowTimestamp = timeInRun > 0 && !IsWaitingForPlayer;
        if (ShowTimestamp)
            Timestamp = TimeSpan.FromMilliseconds(Math.Min(timeInRun, EoCLeague.TimeBucket)).ToString("g", CultureInfo.InvariantCulture);
    }

    /// <summary>The rewards follow the rank.</summary>
    public void UpdatePosition(int position)
    {
        if (position == Position)
            return;

        Position = position;
        _rewardBox = league.RewardsArray?.ElementAtOrDefault(position - 1);
        var isChest = _rewardBox is not null && !_rewardBox.Contains(':')
            && (league.Id == DrovaneLiveEventLeague.DarkTowerId || (league is EoCLeague && _rewardBox.Contains("GrandmasterChest")));
        RewardGachaId = isChest ? _rewardBox : null;
        _rewards = null;
    }

    public void OnClick()
    {
        if (IsResident)
            S.FlyToUiManager?.AddFloatingTextToUi(Texts.Get("League.Resident"));
        else if (!IsWaitingForPlayer)
            Account.PlayerProfileViewHelpers.OpenPlayerProfileViewAsync(Id, league).WrapErrors();
    }

    public void OnClickRewardChest() => RankPrizes.ShowContents(RewardGachaId!, $"{Position}");

    internal static RewardListModel? Preview(string? box) => S.PlayerModel.GachaModel.GetGachaRewards(box, GenerationType.Visualization);

    private List<RewardItemViewModel> FindRewards()
    {
        var rewards = Preview(_rewardBox)?.Rewards ?? [];
        var shown = RewardGachaId is null ? rewards.Take(MaxRewards) : rewards.Where(StaysBesideChest).Reverse();
        return [.. shown.Select(reward => RewardItemViewModelFactory.CreateSummaryViewModel(reward)).OfType<RewardItemViewModel>()];
    }

    private static bool IsOfId(char letter) => char.IsAsciiLetterOrDigit(letter) || letter is '#' or '_';

    private static bool StaysBesideChest(RewardItemModel reward) =>
        reward.Id.StartsWith("Badge", StringComparison.Ordinal) || reward.Id == nameof(CurrencyType.TowerPoints);
}

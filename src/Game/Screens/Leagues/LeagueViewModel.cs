using Drovane.Model;
using Drovane.Model.Currencies;
using Drovane.Screens.Rewards;
using Drovane.Social;

namespace Drovane.Screens.Leagues;

/// <summary>The board of a league that has a cycle, from the ranking that it last loaded.</summary>
public sealed class LeagueViewModel : ViewModelBase
{
    // Without the two lines, and the counts as they were when the board opened: the cycle may end beneath it.
    private readonly List<LeaguePlayerViewModel> _ranks = [];
    private readonly int _groupSize;
    private readonly int _promoted;
    private readonly int _demoted;
    private readonly long _endMilli;

    public LeagueViewModel(string leagueId = "EoC", bool simpleLeaderBoardVersion = false)
    {
        League = S.LeagueService!.GetLeague(leagueId)!;
        SimpleLeaderBoardVersion = simpleLeaderBoardVersion;
        var cycle = League.CurrentCycleData!;
        _groupSize = cycle.NumberPlayers;
        (_promoted, _demoted) = (League.GetNumberPromoted(), League.GetNumberDemoted());
        _endMilli = League.GetUtcTimeNow() + League.EnrolledTournamentTimeLeft;
        NoRankingText = FindNoRankingText() ?? Texts.Get("Popup.League.Generic.NoRanking");
        if (cycle.Divisions > 1)
            LeagueDivisionIconViewModel = new(League.CurrentDivision, cycle);
        if (League is DrovaneLiveEventLeague { LiveEventData.BestHeroesNumber: not 0 } ofHeroes)
            InfoSpecificViewModelBase = new(ofHeroes);
        if (League.HasStartedLeagueMode)
            BuildPlayerList();
    }

    public League League { get; }

    public string LeagueId => League.Id;

    /// <summary>Opened by the game and not by the player: there is only the way on.</summary>
    public bool SimpleLeaderBoardVersion { get; }

    /// <summary>As shown, with the lines of promotion and demotion.</summary>
    public List<LeaguePlayerViewModel> PlayerViewModels { get; private set; } = [];

    public LeaguePlayerViewModel? LocalPlayerViewModel { get; private set; }

    /// <summary>In the arena, whoever has no point yet is left off the board.</summary>
    public bool IsLocalPlayerHidden { get; private set; }

    public LeagueViewInfoBest5HeroesViewModel? InfoSpecificViewModelBase { get; }

    public LeagueDivisionIconViewModel? LeagueDivisionIconViewModel { get; }

    public int NumberPlayers => _ranks.Count(row => !row.IsWaitingForPlayer);

    public string NoRankingText { get; }

    public string Title => Texts.Find("League." + LeagueId) ?? League.LeagueName;

    /// <summary>In plain words, since the league's name may be a joke.</summary>
    public string RanksTitle => Texts.Find("League.Ranks." + LeagueId) ?? Texts.Get("League.Ranks");

    public string ActionTextId => SimpleLeaderBoardVersion ? "League.GoOn" : "Button.Play";

    public bool HasDivisions => LeagueDivisionIconViewModel is not null;

    public bool ShowHelpButton => League is EoCLeague;

    public bool ShowDescription => InfoSpecificViewModelBase is null && !string.IsNullOrEmpty(League.LeagueDescription);

    public Sprite? LeagueIcon => HasDivisions ? null : AssetRepositoryConverters.GetIcon(League.IconName ?? "Glyphs/Trophy");

    public long TimeLeft => Math.Max(0, _endMilli - League.GetUtcTimeNow());

    public List<RankPrizes> Prizes => field ??= RankPrizes.List(League.GetRewardsAsArray());

    /// <summary>On a board on which nobody stands yet.</summary>
    public bool ShowsPrizes => PlayerViewModels.Count == 0 && !ShowsChests;

    /// <summary>They need the whole width.</summary>
    public bool ShowsChests => PlayerViewModels.Count == 0 && Prizes.Exists(static prize => prize.Chest is not null);

    public int GetLocalPlayerPosition() => LocalPlayerViewModel?.Position ?? 0;

    /// <summary>The rank that this score takes; the player's own if it passes nobody.</summary>
    public int GetPositionFor(long score) =>
        Math.Min(_ranks.Find(row => row.Score < score)?.Position ?? int.MaxValue, GetLocalPlayerPosition());

    public void SetLocalPlayerScore(long newScore)
    {
        LocalPlayerViewModel?.SetScore(newScore);
        UpdateTowerTimestamps();
    }

    public void LocalPlayerNewScore(int newPosition, long newScore)
    {
        if (LocalPlayerViewModel is not { } own)
            return;

        SetLocalPlayerScore(newScore);
        _ranks.Remove(own);
        _ranks.Insert(newPosition > own.Position ? newPosition - 2 : newPosition - 1, own);
        Arrange();
    }

    private void BuildPlayerList()
    {
        _ranks.AddRange((League.PlayersRanking
            ?? []).OrderByDescending(record => record.Score).ThenBy(record => record.UpdateTime).Select(NewRow));
        LocalPlayerViewModel = _ranks.Find(row => row.IsPlayer);
        if (League is ArenaPvPLeague)
            HidePlayersWithoutScore();
        while (_ranks.Count < _groupSize)
            _ranks.Add(new(League) { IsWaitingForPlayer = true, Name = Texts.Get("Leaderboard.WaitingForPlayer") });
        UpdateTowerTimestamps();
        Arrange();
    }

    private LeaguePlayerViewModel NewRow(LeagueRecord record)
    {
        var isPlayer = record.OwnerId == S.Nakama?.UserId;
        var name = isPlayer ? S.PlayerModel.PlayerName : record.Name;
        var row = new LeaguePlayerViewModel(League)
        {
            Id = record.OwnerId,
            Name = string.IsNullOrEmpty(name) ? Texts.Get("League.Nameless") : name,
            UpdateTime = record.UpdateTime,
            IsPlayer = isPlayer,
            IsResident = record.IsResident,
            StaffId = record.IsResident ? StaffNames.FindId(record.GivenName) : null,
        };
        var (badge, number) = isPlayer ? S.PlayerModel.BadgeInventory.GetBadgeDisplayed() : (record.Badge, record.BadgeNumber);
        row.SetBadge(badge, number);
        row.SetScore(record.Score);
        return row;
    }

    private void HidePlayersWithoutScore()
    {
        IsLocalPlayerHidden = LocalPlayerViewModel is { Score: < 1 } && League.GetPlayerScoreForCoreGameRun() < 1;
        if (IsLocalPlayerHidden)
            LocalPlayerViewModel = null;
        _ranks.RemoveAll(row => row.Score < 1 && row != LocalPlayerViewModel);
    }

    private void Arrange()
    {
        foreach (var (index, row) in _ranks.Index())
            row.UpdatePosition(index + 1);

        PlayerViewModels = [.. _ranks];
        if (_demoted > 0)
            PlayerViewModels.Insert(Math.Max(0, _groupSize - _demoted), new(League) { IsDemotionLine = true });
        if (_promoted > 0)
            PlayerViewModels.Insert(Math.Min(_promoted, _ranks.Count), new(League) { IsPromotionLine = true });
    }

    // Unless all times are shown, only those that decide between two players high up.
    private void UpdateTowerTimestamps()
    {
        if (League is not EoCLeague)
            return;

        var showsAll = S.GameData.GetConfig("Tower.ShowTimestampForEachPlayer", true);
        var fromFloor = S.GameData.GetConfig("Tower.FloorTimestamp", 31);
        foreach (var rung in _ranks.Where(row => !row.IsWaitingForPlayer).GroupBy(row => EoCLeague.GetFloorAndRoom(row.Score)))
        {
            var (floor, room) = rung.Key;
            var isShown = showsAll || (floor >= fromFloor && rung.Skip(1).Any());
            foreach (var row in rung)
                row.SetTimeInRun(isShown ? EoCLeague.GetTimeInRun(row.Score, floor - 1, room) : 0);
        }
    }

    private string? FindNoRankingText() => S.PlayerModel.LiveEventsModel.Events.Get(LeagueId) switch
    {
        { HasMetaEvent: true, LiveEventData.LeaderboardOption: var option } => Texts.Find("Popup.League.Generic.NoRanking.Meta." + option)
            ?? (CurrencyTypes.TryParse(option, out var currency)
                ? Texts.Get("Popup.League.Generic.NoRanking.Meta{Item}", CurrencyConverter.GetCurrencyName(currency))
                : null),
        { IsGauntlet: true } => Texts.Get("Popup.League.Generic.NoRanking.Meta.Gauntlet"),
        _ => Texts.Find($"Popup.League.{LeagueId}.NoRanking"),
    };
}

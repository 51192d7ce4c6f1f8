using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Rewards;
using Drovane.Model.Run;
using Drovane.Screens.Rewards;
using static Drovane.Model.Run.EndCoreGameCommand;

namespace Drovane.Screens.Run;

/// <summary>The bill of a run: how it went, and everything that was found.</summary>
public sealed class CoreGameOverViewModel : RunEndViewModel
{
    private const string TowerLeague = "EoC";

    private readonly LiveEventData? _played = S.PlayerModel.LiveEventsModel.PlayedEventData;

    public CoreGameOverViewModel(Result runResult)
    {
        RunResult = runResult;
        Score = new RunScore(CoreGameModel);
        NewBest = !Score.IsArenaPvP && IsNewBest();
        Rooms = Score.IsTopRoomScore ? RoomPip.Of(CoreGameModel) : [];
        PercentileReached = CoreGameModel.IsTrialPlayed ? 0 : FindPercentile();
        CanGoToNextFloor = CanContinueToNextTowerFloor();
        NextFloorEnergyCost = CanGoToNextFloor ? StartCoreGameCommand.GetEnergyToStart(S.PlayerModel.PlayedWorld) : 0;
        Duel = Score.IsArenaPvP ? [Duellist.Player(CoreGameModel, WorldCompleted), Duellist.Opponent(CoreGameModel, !WorldCompleted)] : [];
        if (Score.TitanPoints > 0)
            RewardItemViewModels.Insert(0,
                RewardItemViewModelFactory.CreateSummaryViewModel(new RewardItemModel(nameof(CurrencyType.TitanPoints), -1,
                    Score.TitanPoints)));
    }

    public Result RunResult { get; }

    public RunScore Score { get; }

    public bool NewBest { get; }

    public IReadOnlyList<RoomPip> Rooms { get; }

    /// <summary>How many guests in a hundred come this far.</summary>
    public int PercentileReached { get; }

    public bool ShowPercentile => Score.IsTopRoomScore && PercentileReached is > 0 and < 100;

    /// <summary>Both sides after a match in the arena, else empty.</summary>
    public IReadOnlyList<Duellist> Duel { get; }

    public bool CanGoToNextFloor { get; }

    public int NextFloorEnergyCost { get; }

    public bool WorldCompleted => RunResult == Result.Complete;

    public string WellDoneText => Texts.Get(
        Score.IsArenaPvP ? WorldCompleted ? "Popup.GameOver.Arena.Won" : "Popup.GameOver.Arena.Lost"
        : IsDefeat ? "Popup.GameOver.Defeat"
        : WorldCompleted ? WonTextId
        : "Popup.GameOver.Fainted");

    public string LootDefeatInfoText => IsGambitLost
        ? Texts.Get("Popup.GameOver.Loot.Defeat.Gambit{Currency}", Texts.Get("Generic.Currency." + CurrencyType.Gambit))
        : "";

    /// <summary>What was lost with the run; or, after the last wing, where to go next.</summary>
    public string Note => IsGambitLost ? LootDefeatInfoText
        : WorldCompleted && !CoreGameModel.IsTrialPlayed && Maybe.PlayerModel is { IsStoryModePlayed: true, PlayedWorld: var world }
            ? Texts.Find($"Worlds.{world}.Next") ?? ""
            : "";

    public override string LootTitle => Score.IsTitanEvent ? Texts.Get("Popup.GameOver.TitanDefeated")
        : Score.IsHordeModeEvent ? Texts.Get("Popup.GameOver.HordeLoot")
        : base.LootTitle;

    /// <summary>The run goes into records and leagues.</summary>
    public bool Counts => RunResult != Result.Abandon
        && (WorldCompleted || _played?.GameRules.Contains(CoreGameRule.RequireSuccess) != true);

    // The last wing has a word of its own.
    private static string WonTextId =>
        Maybe.PlayerModel is { IsStoryModePlayed: true, PlayedWorld: var world } && Texts.Find($"Worlds.{world}.Won") is not null
        ? $"Worlds.{world}.Won"
        : "Popup.GameOver.Title";

    private bool IsGambitLost => _played is { ShopCurrency: CurrencyType.Gambit } && !WorldCompleted;

    private bool IsDefeat => IsGambitLost || (GauntletHelpers.IsGauntletEvent(_played) && !GauntletHelpers.WasBossDefeated(CoreGameModel));

    private int FindPercentile()
    {
        var world = S.PlayerModel.PlayedWorld;
        var room = Math.Min(CoreGameModel.CurrentRoomNumber, S.GameData.GetRoomNumber(world) - 1);
        return S.GameData.GetRoomData(world, room)?.PercentileReached ?? 0;
    }

    private bool IsNewBest()
    {
        var player = S.PlayerModel;
        if (player.IsStoryModePlayed || player.IsTowerModePlayed)
            return Score.TopRoomCleared > 0 && player.GetWorldCompletedLevels(player.PlayedWorld) < CoreGameModel.CurrentRoomNumber;
        if (S.LeagueService?.GetPlayedLeague() is not { } league || _played is { BestHeroesNumber: not 0 })
            return false;

        var isTimed = player.IsSpeedRunModePlayed && WorldCompleted;
        var score = league.GetPlayerScoreForCoreGameRun();
        var isBest = player.LeaguesModel.GetLeagueModel(league.Id, createIfNotFound: false) is { } record ? record.Score < score : isTimed;
        if (isBest && isTimed)
            player.LiveEventsModel.Events.Get(league.Id)?.Score = score;
        return isBest;
    }

    private bool CanContinueToNextTowerFloor() => Maybe.PlayerModel is { IsTowerModePlayed: true, EndlessTowerModel: var tower }
        && WorldCompleted && tower.TowerFloor < tower.MaxTowerFloor
        && S.LeagueService?.GetLeague(TowerLeague) is { CurrentCycleData: not null, FailedResolveCycle: false, TournamentTimeLeft: >= 0 };
}

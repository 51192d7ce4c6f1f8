using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.Records;
using Drovane.Social;

namespace Drovane.Model.Run;

/// <summary>Begins a run: takes its price and puts together hero, pet and rooms for the mode.</summary>
/// <param name="leagueData">The league cycle that the run belongs to.</param>
/// <param name="skipFirstRoom">Begins with the first fight.</param>
/// <param name="launchedFrom">The place in the menu, to which the player comes back.</param>
/// <param name="worldId">0 for the world chosen in the menu. An event brings its own.</param>
/// <param name="characterId">Null for the chosen hero.</param>
public sealed partial class StartCoreGameCommand(
    int worldId, LeagueCycleData? leagueData = null, bool skipFirstRoom = false, string? launchedFrom = null, string? characterId = null)
    : IModelCommand
{
    private const double MinSecondsBetweenStarts = 1;

    public LeagueCycleData? LeagueCycleData { get; } = leagueData;

    public bool SkipFirstRoom { get; } = skipFirstRoom;

    public string? CoreGameLaunchedFrom { get; } = launchedFrom;

    public int WorldId { get; private set; } = worldId == 0 ? S.PlayerModel.CurrentWorld : worldId;

    public string? CharacterId { get; } = characterId;

    public string? LiveEventId { get; set; }

    /// <summary>A guild member's hero to play with.</summary>
    public BorrowedCharacter? BorrowedCharacter { get; set; }

    public BorrowedCharacter? ArenaPvPCharacterOpponent { get; set; }

    /// <summary>Null for a test match.</summary>
    public string? ArenaPvpTournamentId { get; set; }

    /// <summary>The hero sent against a titan.</summary>
    public string? TitanLocalCharacterId { get; set; }

    /// <summary>Null outside trials.</summary>
    public TrialDifficulty? TrialDifficulty { get; set; }

    /// <summary>Perks are picked without asking.</summary>
    public bool AutoPerk { get; set; }

    /// <summary>Real seconds at the last start. A second press of the button comes sooner than anybody could want another run.</summary>
    internal static double LastSuccessfulStartRealtime { get; set; } = double.MinValue;

    public static int GetEnergyToStart(int worldId) => S.GameData.GetConfig(
        $"Core.Start.EnergyCost.World.{worldId}", S.GameData.GetConfig("Core.Start.EnergyCost", 5));

    public ModelCommandErrorType Execute()
    {
        var price = default(RunPrice);
        LiveEventModel? played = null;
        var result = CheckMoment();
        // Nobody pays for learning to walk.
        if (result == ModelCommandErrorType.Ok && Tutorials.IsCompleted(Tutorials.Controls))
            result = CheckEntry(out price, out played);
        if (result != ModelCommandErrorType.Ok)
            return result;

        var run = Attach(played);
        ChooseHero(run, played);
        run.InitPetCharacter(null);
        run.StartCoreGame(LeagueCycleData, S.PlayerModel.LiveEventsModel.PlayedEventData, SkipFirstRoom);
        ApplyRules(run, played);
        price.Pay(WorldId);
        if (S.PlayerModel.LastUnplayedWorld == WorldId)
            S.PlayerModel.LastUnplayedWorld = -1;
        LastSuccessfulStartRealtime = Time.Real;
        return ModelCommandErrorType.Ok;
    }

    private static ModelCommandErrorType CheckMoment()
    {
        if (Time.Real - LastSuccessfulStartRealtime is >= 0 and < MinSecondsBetweenStarts)
            return CommandHelpers.Refuse("StartCoreGame: rejected, a core game was already started moments ago.");
        if (Maybe.GameStateManager is { IsTransitioning: true, CurrentState.StartsRuns: true })
            return CommandHelpers.Refuse("StartCoreGame: rejected, the main menu is already transitioning to a core game.");
        return ModelCommandErrorType.Ok;
    }

    // Changes nothing but the world, which an event decides.
    private ModelCommandErrorType CheckEntry(out RunPrice price, out LiveEventModel? played)
    {
        price = default;
        played = null;
        var player = S.PlayerModel;
        if (ElementalTowersModel.IsTower(WorldId) && ElementalTowersModel.GetTowerData(WorldId) is null)
            return CommandHelpers.Refuse($"StartCoreGame: Elemental tower with Id '{WorldId}' not found.");

        var row = S.GameData.GetLiveEvent(LiveEventId);
        if (LiveEventId is not null && row is null)
            return CommandHelpers.Refuse($"StartCoreGame: Live event with Id '{LiveEventId}' not found.", ModelCommandErrorType.EventEnded);

        price = RunPrice.Of(WorldId, row);
        if (price.Check() is var result and not ModelCommandErrorType.Ok)
            return result;

        if (row is not null)
        {
            played = player.LiveEventsModel.Events.Get(LiveEventId);
            if (played is null)
                return CommandHelpers.Refuse($"StartCoreGame: Live event Model with Id '{LiveEventId}' not found.");
            if (played.AttemptsLeftNumber < 1)
                return CommandHelpers.Refuse(
                    $"StartCoreGame: Live event Model with Id '{LiveEventId}' has no attempts left: {played.AttemptsLeftNumber}");
            WorldId = row.WorldId;
        }

        return ElementalTowersModel.IsTower(WorldId) && player.TeamSelectiomModel.GetCurrentTeam() is not { Count: > 0 }
            ? CommandHelpers.Refuse($"StartCoreGame: no team selected for elemental tower '{WorldId}'.")
            : ModelCommandErrorType.Ok;
    }

    private CoreGameModel Attach(LiveEventModel? played)
    {
        var player = S.PlayerModel;
        player.CoreGameModel?.UnregisterGachaRewardGenerators();
        var run = player.CoreGameModel = new CoreGameModel
        {
            AutoPerk = AutoPerk, CoreGameLaunchedFrom = CoreGameLaunchedFrom, LiveEventId = LiveEventId,
        };
        player.ContinueUsed = 0;
        player.ContinueUsedCurrencyAmount = 0;
        player.EnergyRefundable = 0;
        player.PlayedWorld = WorldId;
        player.LiveEventsModel.PlayedEventId = LiveEventId;
        if (played is not null)
        {
            played.ShardsCollectedRun = 0;
            played.ResetRewardsCollectedInRun();
        }

        RunLogs.World($"SCG-{WorldId}");
        S.Analytics.Start().World().Send();
        return run;
    }
}

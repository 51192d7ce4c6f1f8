using Drovane.Data;
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

public sealed partial class CoreGameModel
{
    /// <summary>Draws everything of this run but its rooms and its fights.</summary>
    [JsonIgnore] public Random Random { get; set; } = CreateRandom();

    /// <summary>The game was closed during the run.</summary>
    [JsonIgnore] public bool IsRestored { get; private set; }

    /// <summary>Begins the run. Hero and pet are chosen already.</summary>
    public void StartCoreGame(LeagueCycleData? leagueData, LiveEventData? liveEventData, bool skipFirstRoom)
    {
        Random = CreateRandom();
        CoreGameRewards = new RewardListModel();
        RunBonuses.Record(CoreGameRewards, this);
        ResetRun();
        IsRestored = false;
        CurrentRoomNumber = skipFirstRoom ? 1 : 0;
        EnemiesKilledBeforeRoom = 0;
        KillGainsBeforeRoom = new();
        RegisterGachaRewardGenerators();
        Perks = [];
        UpdateGachaRules();
        SetupCharacter();
        GenerateRoomList(leagueData, liveEventData, resetRoomList: true);
        IsPerkRerollAllowed = true;
        SetupPetCharacter();
        PerksPickedInRunCount = PerksKnownToPet = 0;
    }

    /// <summary>Makes again what is not saved, so that the run goes on where the game was closed.</summary>
    public void RestoreCoreGame()
    {
        IsRestored = true;
        Random = CreateRandom();
        // What is saved of it leaves out the player's collection.
        if (GauntletHelpers.IsGauntletEvent(this))
            GauntletHelpers.WearSyntheticLoadout(this);
        InitStatsCalculator();
        // The game was closed before the event had lifted the hero up again.
        if (S.PlayerModel.IsAutoReviveLiveEvent && RoomToRoomState.Health < 1)
            RoomToRoomState.Health = StatsCalculator?.GetHitPoints() ?? 0;
        EnemyPlayerCharacter?.CreateModels();
        RegisterGachaRewardGenerators();
        if (PlayedEvent is { Endless: true } endless && CurrentRoomNumber >= RoomList.Count)
            GenerateRoomList(null, endless, resetRoomList: false);
        // The staff of this room or wave comes again, and would count twice. The phases of a titan that were beaten don't.
        if (!IsTitanMode)
        {
            EnemiesKilled = PlayedEvent is { EndlessWaves: true } ? EndlessWavesEnemiesKilled : EnemiesKilledBeforeRoom ?? EnemiesKilled;
            KillGainsBeforeRoom?.Restore(this);
        }
        UpdateGachaRules();
        JackpotModel?.DamageRequiredToTrigger = JackpotModel.DamageRequiredToTriggerAtRoomStart;
        if (!KeepsClockWhenRestored())
            TimeInRun = 0;
        if (PlayedEvent is { Category: PetHorde })
            InitPetStatsCalculator();
        else
            InitPetStatsCalculator(PetCharacterId);
    }

    /// <summary>Rooms are asked for rewards that only a run has.</summary>
    internal void RegisterGachaRewardGenerators()
    {
        UnregisterGachaRewardGenerators();
        S.PlayerModel.GachaModel.AddGachaRewardGenerator(this);
        S.PlayerModel.GachaModel.AddGachaRewardGenerator(MerchantModel ??= new MerchantModel());
    }

    internal void UnregisterGachaRewardGenerators()
    {
        S.PlayerModel.GachaModel.RemoveGachaRewardGenerator(this);
        if (MerchantModel is { } merchant)
            S.PlayerModel.GachaModel.RemoveGachaRewardGenerator(merchant);
    }

    private void ResetRun()
    {
        CanCollectRunRewards = false;
        CurrentRoomRewards?.Reset();
        LevelModel.Reset();
        ArenaLevelModel.Reset();
        EnemyPlayerArenaLevelModel.Reset();
        RoomToRoomState = new RoomToRoomState();
        XpGainedInRun = NumberTimesHit = NumberTimesHitInRoom = 0;
        MaxClearRoomsNoDamage = CurrentClearRoomsNoDamage = NumberEnemyHitNoDamage = 0;
        MerchantModel = new MerchantModel();
        TimeInRun = 0;
        PaidRerollsUsed = FreeRerollsUsed = 0;
        HasPaidReroll = false;
        if (!S.PlayerModel.IsTowerModePlayed)
            return;

        S.PlayerModel.EndlessTowerModel.TimeInRun = 0;
        S.Log.Info("Start Core Game is called and Tower Time in run set to 0");
    }

    // Where time is the enemy, closing the game buys none.
    private static bool KeepsClockWhenRestored() => S.PlayerModel.IsTowerModePlayed
        ? S.PlayerModel.EndlessTowerModel.CanEnableCataclysmModifier()
        : PlayedEvent is { MaxTimeInRun: not "" };

    private static Random CreateRandom() => new(Rng.Seed());
}

using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;

namespace Drovane.Model.Run;

// What the event being played, and the piggy bank, hide in the room.
internal sealed partial class RoomRewards
{
    private void AddEventRewards()
    {
        if (!IsFight || _played is null || _event is null)
            return;

        if (FeatureSwitch.IsUnlocked("Characters") && _event.ShardGacha != ""
            && _played.ShardsCollected < _event.MaxShardEvent && _played.ShardsCollectedRun < _event.MaxShardRun)
        {
            if (StartRoomCommand.GetDropBoost(2) is not 100 and var boost)
                run.AddGachaRules($"EventShard:{boost - 100}");
            _rewards.AddRewards(player.GachaModel.GetGachaRewards(_event.ShardGacha, gachaRules: run.GachaRules), combineSameRewards: false);
        }

        AddTargetReward();
    }

    // The wanted item comes twice: easily at first, then once more for those who are far.
    private void AddTargetReward()
    {
        var target = _played!.LiveEventTargetRewardModel;
        if (_event!.TargetRewardPercent < 1 || string.IsNullOrEmpty(target.TargetRewardId))
            return;

        var (rarity, percent) = target switch
        {
            { TargetRewardAmountReceived: 0 } => (1, _event.TargetRewardPercent),
            { TargetRewardAmountReceived2: 0 } when PlayerModel.HasReachedWorldX() => (2, _event.TargetRewardPercent2),
            _ => (0, 0),
        };
        if (rarity > 0 && (IsLastRaid || run.Random.Next(10000) < percent * (GetDropBoost(rarity) / 100)))
            _rewards.AddReward(new RewardItemModel(target.TargetRewardId, rarity, 1), combineSameRewards: false);
    }

    // Who raids with the last attempt doesn't leave without it.
    private bool IsLastRaid => IsRaid && _played is { AttemptsLeftNumber: <= 1, RechargesLeft: < 1 };

    private int GetDropBoost(int rarity) => IsRaid
        ? StartRoomCommand.GetDropBoostForSimulatedRewards(rarity, run.CurrentRoomNumber)
        : StartRoomCommand.GetDropBoost(rarity);

    private void AddPigCoin()
    {
        var piggyBank = player.LiveOpsModel.PiggyBankModel;
        if (!FeatureSwitch.IsUnlocked("PiggyBank") || IsMinigameEvent || !piggyBank.IsActive)
            return;

        if (run.IsWorldFirstRoom)
            new ResetPigCoinsGotInRunCommand().Execute();
        else if (IsFight && piggyBank.CanDropPigCoin() && piggyBank.GetPiggyReward() is { } coin)
        {
            new IncreasePigCoinsGotInRunCommand().Execute();
            _rewards.AddRewards(coin, combineSameRewards: false);
        }
    }

    /// <summary>Events that are hardly fights.</summary>
    private bool IsMinigameEvent => _event is { Category: "JetpackHeartHunt" or "Gambit" or "BunnyTrack" } or { EndlessWaves: true };
}

using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>Rewards for playing the mini-game often. Each is known by the number of plays it asks for.</summary>
public sealed class MiniGameEventMilestonesModel
{
    [JsonProperty("P")] public int Progress { get; set; }

    [JsonProperty("C")] public List<int> ClaimedRewardsTarget { get; set; } = [];

    [JsonIgnore] public MiniGameEventModelType MiniGameEventModelType { get; set; }

    public void AddProgress(int amount) => Progress += amount;

    public bool IsRewardClaimed(int target) => ClaimedRewardsTarget.Contains(target);

    public bool CanClaimReward(int target) => Progress >= target && !IsRewardClaimed(target);

    public bool ClaimReward(int target)
    {
        if (!CanClaimReward(target))
            return false;

        ClaimedRewardsTarget.Add(target);
        return true;
    }

    public int NumberClaimableRewards()
    {
        if (S.PlayerModel.LiveOpsModel.GetMiniGameEvent(MiniGameEventModelType)?.MiniGameEventData is not { } cycle)
            return 0;

        var count = 0;
        foreach (var row in S.GameData.MiniGameEventMilestoneRewards)
            if (row.Id == cycle.MilestonesId && CanClaimReward(row.Target))
                count++;
        return count;
    }

    public void Reset()
    {
        Progress = 0;
        ClaimedRewardsTarget.Clear();
    }
}

using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.MiniGames;

/// <summary>The wheel of a mini-game event.</summary>
public sealed class MiniGameEventWheelModel
{
    /// <summary>Pieces that can be won only once, and were.</summary>
    [JsonProperty("I")] public List<int>? LuckyWheelCollectedIndices { get; set; }

    /// <summary>Spins since a pity piece was last won.</summary>
    [JsonProperty("LWSC")] public int LuckyWheelSpinsCount { get; set; }

    /// <summary>A spin whose reward was not collected yet.</summary>
    [JsonProperty("LR")] public string? LastLuckyWheelReward { get; set; }

    [JsonProperty("LE")] public string? LastLuckyWheelEventId { get; set; }

    /// <summary>What that spin has won. Other rewards may be shown before the wheel stands still.</summary>
    [JsonProperty("LRL")] public RewardListModel? LastLuckyWheelResult { get; set; }

    /// <summary>What the pieces weigh at a spin.</summary>
    /// <param name="pieces">All of the wheel.</param>
    /// <param name="spinsCount">Spins since a pity piece was won, with that spin.</param>
    public List<int> GetWeights(List<LiveEventDetailData> pieces, int spinsCount) =>
        WheelPieces.GetWeights(pieces, LuckyWheelCollectedIndices, ResolveWeightMultiplier(spinsCount));

    public void ForgetSpin()
    {
        LastLuckyWheelReward = null;
        LastLuckyWheelEventId = null;
        LastLuckyWheelResult = null;
    }

    /// <summary>The last step that was reached counts: "30:2" doubles from the 30th spin on.</summary>
    private static int ResolveWeightMultiplier(int spinsCount)
    {
        var multiplier = 1;
        foreach (var step in S.GameData.GetConfig("LuckyWheelPityWeightMultiplier", "1:1;30:2;40:4").Split(';'))
            if (step.Split(':') is [var from, var value] && int.TryParse(from, out var spins) && spins <= spinsCount
                && int.TryParse(value, out var number))
                multiplier = number;
        return multiplier;
    }
}

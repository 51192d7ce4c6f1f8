using Drovane.Data;
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

// Some events pay for every second the hero has held out.
public sealed partial class PrepareEndCoreGameCommand
{
    private static void AddTimeRewards(CoreGameModel run, LiveEventData row, RewardListModel rewards, bool paysFullTime)
    {
        if ((GetRates(row) ?? GetRates(S.GameData.GetLiveEvent(row.Parent))) is not { } text)
            return;

        var most = S.GameData.GetConfig("RewardPerSec.MaxSeconds", 120);
        var seconds = paysFullTime ? most : (int)Math.Min(run.TimeInRun / 1000, most);
        if (ReadRate(text) is not var (playerXp, soft))
            return;

        rewards.AddReward(new RewardItemModel(nameof(CurrencyType.Soft), -1, seconds * soft), combineSameRewards: true);
        rewards.AddReward(new RewardItemModel(PlayerModel.PlayerXpId, -1, seconds * playerXp), combineSameRewards: true);
    }

    private static string? GetRates(LiveEventData? row) =>
        row?.GameRules.Contains(CoreGameRule.RewardPerSec) == true && row.GameRuleParameter != "" ? row.GameRuleParameter : null;

    // By the furthest story world: [[experience, coins], …].
    private static (int PlayerXp, int Soft)? ReadRate(string text)
    {
        try
        {
            var rates = JsonSerialization.DeserializeObject<List<List<int>>>(text) ?? [];
            if (rates.Count == 0)
                return null;

            var world = S.PlayerModel.GetLastStoryWorldUnlockedId();
            if (world > 0)
                return rates[Math.Min(world, rates.Count) - 1] is [var playerXp, var soft] ? (playerXp, soft) : null;
        }
        catch (JsonException)
        {
            // Reported below, with the same way out.
        }

        S.Log.Error("Live Event RewardPerSec has a big issue");
        return (1, 1);
    }
}

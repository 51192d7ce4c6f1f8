using Drovane.Data;
using Drovane.Model.Rewards;

namespace Drovane.Model.MiniGames;

/// <summary>What was drawn for a tile. Without a row it holds nothing.</summary>
/// <param name="RewardData">The row of the table.</param>
/// <param name="RewardList">What that row gave this time.</param>
/// <param name="WasCausedByBomb">The tile was blown open.</param>
public sealed record DiggingReward(DiggingMiniGameRewardData? RewardData, RewardListModel? RewardList, bool WasCausedByBomb)
{
    public const string Bomb = "Bomb";
    public const string Standard = "Standard";
    public const string Lucky = "Lucky";
    public const string Premium = "Premium";
    public const string None = "None";

    public bool IsBomb => RewardData?.Id == Bomb && !WasCausedByBomb;
}

/// <summary>All that one stroke of the spoon has done. The player already has it; the screen still has to show it.</summary>
/// <param name="Tile">Where the spoon went in.</param>
/// <param name="RewardId">The row that was drawn for it; null without one.</param>
/// <param name="Blast">The tiles that a bomb has dug, the bomb first; empty without one.</param>
/// <param name="Rewards">Everything that was granted.</param>
public sealed record DiggingResult(DiggingTileData Tile, string? RewardId, IReadOnlyList<DiggingTileData> Blast, RewardListModel Rewards)
{
    public bool IsBomb => Blast.Count > 0;
}

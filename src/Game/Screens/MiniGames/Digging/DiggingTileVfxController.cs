using static Drovane.Model.MiniGames.DiggingTileData;

namespace Drovane.Screens.MiniGames;

/// <summary>What flies when a tile breaks.</summary>
public sealed class DiggingTileVfxController : Component
{
    [Authored("What breaking each kind of tile looks like.")] public List<VfxMapping> TileVfxMappings { get; init; } = [];
    [Authored("What is shown instead where this was found.")] public List<RewardVfxMapping> RewardVfxMappings { get; init; } = [];

    /// <summary>The effects end by themselves.</summary>
    public void PlayVfx(TileType tileType, string? rewardId, Vector2 place, float scale)
    {
        var effect = RewardVfxMappings.Find(row => row.RewardId == rewardId)?.Effect
            ?? TileVfxMappings.Find(row => row.TileType == tileType)?.Effect;
        effect?.Copy(Object, place).LocalScale = new Vector2(scale);
    }
}

/// <summary>The effect of a kind of tile.</summary>
public sealed class VfxMapping : Definition
{
    [Authored("The kind of tile.")] public TileType TileType { get; init; }
    [Authored("Its effect.", Required = true)] public SceneObject? Effect { get; init; }
}

/// <summary>The effect of a find.</summary>
public sealed class RewardVfxMapping : Definition
{
    [Authored("The row of DiggingMiniGameRewards.")] public string RewardId { get; init; } = "";
    [Authored("Its effect.", Required = true)] public SceneObject? Effect { get; init; }
}

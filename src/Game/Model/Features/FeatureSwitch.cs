using Drovane.Data;

namespace Drovane.Model.Features;

/// <summary>
/// Says what is switched on, and what this player has reached. The player's own switches come first, then the game data.
/// A switch that nobody names is on.
/// </summary>
public static class FeatureSwitch
{
    public static bool IsEnabled(string id) => GetOverride(id) ?? Maybe.GameData?.GetFeature(id)?.Enabled ?? true;

    /// <summary>Switched on and, where the game data names a level for it, reached.</summary>
    public static bool IsUnlocked(string id) =>
        IsEnabled(id) && S.PlayerModel.PlayerLevelModel.Level >= GetLevelFeatureUnlocksAt(id);

    public static FeaturesData? GetFeatureUnlockAtLevel(int level) =>
        S.GameData.Features.Find(row => row.UnlockPlayerLevel == level);

    public static int GetLevelFeatureUnlocksAt(string featureId) => S.GameData.GetFeature(featureId)?.UnlockPlayerLevel ?? 0;

    private static bool? GetOverride(string id) =>
        Maybe.PlayerModel?.FeatureSwitchModel is { } own && own.HasFeature(id) ? own.IsFeatureEnabled(id) : null;
}

namespace Drovane.Run.Arena;

/// <summary>Both sides have the same shots and helpers, so the opponent's are red. Outside of a match all look as drawn.</summary>
public static class PvpEnemyRecolor
{
    private const float TargetHue = 0.95f;
    private const float PlayerHue = 0.6f;

    // Pale shots would stay nearly white.
    private const float Saturation = 1.6f;

    private static readonly Dye Enemy = new(TargetHue, Saturation);
    private static readonly Dye EnemyEffects = new(TargetHue, Saturation, reachesSprites: false);
    private static readonly Dye Player = new(PlayerHue, Saturation);

    private static bool IsMatchOn => DrovaneLevelManager.Instance is { IsPvpMatchActive: true };

    /// <summary>Pooled things serve either side: they ask each time they are sent out.</summary>
    public static void Apply(SceneObject? target, bool enemy, bool includeSprites = true) =>
        target?.Dye = !enemy || !IsMatchOn ? null : includeSprites ? Enemy : EnemyEffects;

    public static void ApplyPlayerSide(SceneObject target) => target.Dye = IsMatchOn ? Player : null;
}

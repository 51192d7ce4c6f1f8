using Drovane.Run.Effects;
using Drovane.Services;

namespace Drovane.Run.Combat;

// The texts that float over fighters.
public partial class DrovaneCharacter
{
    /// <summary>Numbers and generic texts stand as they are; the other types take the id of a text.</summary>
    public static void ShowCoreGameTextMsg(
        CoreGameFloatingTextType type, string text, Vector2 position, SceneObject? follow, float size = 1f) =>
        S.FlyToUiManager?.ShowFloatingTextInCoreGame(type, text, position, follow, size);

    public virtual void ShowCoreGameDamageText(CoreGameFloatingTextType type, int damage, Vector2 position, SceneObject? follow) =>
        ShowCoreGameTextMsg(type, NumberTexts.Get(damage), position, follow, GetSizeMultiplier(damage));

    /// <summary>Hits of the hero's own strength are drawn at size 1.</summary>
    public static float GetSizeMultiplier(int damage) =>
        CurrentRun is { BaseDamage: > 0 } run ? Math.Clamp(MathF.Abs(damage / (float)run.BaseDamage * 0.1f + 0.9f), 0.9f, 1.3f) : 1f;

    public static CoreGameFloatingTextType GetTextTypeForDamageOverTimeType(DamageOverTimeType type) => type switch
    {
        DamageOverTimeType.Poison or DamageOverTimeType.Venom => CoreGameFloatingTextType.DamagePoisonToEnemy,
        DamageOverTimeType.Fire => CoreGameFloatingTextType.DamageFireToEnemy,
        DamageOverTimeType.Electric => CoreGameFloatingTextType.DamageZapToEnemy,
        DamageOverTimeType.Entropy => CoreGameFloatingTextType.DamageEntropyToEnemy,
        DamageOverTimeType.Ice => CoreGameFloatingTextType.DamageIceToEnemy,
        _ => CoreGameFloatingTextType.DamageNormalToEnemy,
    };

    internal void ShowText(CoreGameFloatingTextType type, string textId) => ShowCoreGameTextMsg(type, textId, Position, Object);
}

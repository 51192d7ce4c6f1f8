using Drovane.Run.Combat;

namespace Drovane.Run.Breakables;

/// <summary>A part that is hit in the place of the whole thing.</summary>
public sealed class LevelObjectDamageable : Component, ILevelObjectDamageable
{
    [Authored("What is hurt.", Required = true)] public LevelObjectHealth DamageableHealth { get; init; } = null!;

    [Authored("Who can hurt it.")] public LayerMask DamageableMask { get; init; }

    public void Damage(int damage, SceneObject instigator, float flickerSeconds, float invincibilitySeconds)
    {
        if (DamageableMask.Has(instigator.Layer))
            DamageableHealth.Damage(damage, instigator, flickerSeconds, invincibilitySeconds);
    }
}

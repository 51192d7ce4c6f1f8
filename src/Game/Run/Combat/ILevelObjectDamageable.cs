namespace Drovane.Run.Combat;

/// <summary>A thing in the room that breaks without being a fighter.</summary>
public interface ILevelObjectDamageable
{
    void Damage(int damage, SceneObject instigator, float flickerSeconds, float invincibilitySeconds);
}

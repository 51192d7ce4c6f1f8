using Drovane.Run.Weapons;

namespace Drovane.Run.Effects;

/// <summary>Something between a fighter and the shots that hit it.</summary>
public interface ICharacterShield
{
    bool Enabled { get; }

    string BlockedSfx { get; }

    /// <summary>What is left of the damage: nothing when the shot is blocked.</summary>
    int ApplyShield(DrovaneProjectile projectile, int damage, Vector2 direction);
}

using Drovane.Run.Combat;
using Drovane.Run.Perks;

namespace Drovane.Run.Effects;

/// <summary>Entropy: each tick hurts those near its fighter too.</summary>
public sealed class EntropyDamageOverTime : DamageOverTime
{
    private StatusEffect? _effect;

    protected override void ApplyDamage()
    {
        base.ApplyDamage();
        var effect = _effect ??= PerkStatusEffects.Get(DamageOverTimeType.Entropy, Instigator);
        using var enemies = FighterList.OfEnemies();
        foreach (var enemy in enemies)
            if (enemy != Carrier && Foes.CanBeHurt(enemy) && Vector2.Distance(enemy.Position, Position) <= effect.NearbyRadius)
                Burn(enemy, effect.NearbyDamage);
    }
}

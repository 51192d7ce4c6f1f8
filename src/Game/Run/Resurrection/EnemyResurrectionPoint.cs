using Drovane.Run.Abilities;
using Drovane.Run.Combat;

namespace Drovane.Run.Resurrection;

/// <summary>Where an enemy fell. When the resurrector's shot breaks it, the enemy rises.</summary>
public sealed class EnemyResurrectionPoint : Component
{
    private CharacterResurrectAbility? _fallen;
    private EnemyResurrectionCharacter? _caster;

    public void Initialize(CharacterResurrectAbility fallen, EnemyResurrectionCharacter caster)
    {
        (_fallen, _caster) = (fallen, caster);
        Require<Health>().OnDeath += OnResurrectionHit;
        Despawn();
    }

    public void Spawn(Vector2 position)
    {
        Position = position;
        Object.Active = true;
        _caster?.OnResurrectionPointSpawned(this);
    }

    public void Despawn() => Object.Active = false;

    public void OnResurrectionPointDisabled() => _fallen.OrNull()?.DestroyCharacter();

    private void OnResurrectionHit()
    {
        _fallen.OrNull()?.ReviveCharacter();
        Despawn();
    }
}

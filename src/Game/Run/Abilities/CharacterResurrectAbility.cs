using Drovane.Kit;
using Drovane.Run.Combat;
using Drovane.Run.Resurrection;

namespace Drovane.Run.Abilities;

/// <summary>Falls instead of dying as long as somebody in the room can bring it back.</summary>
public sealed class CharacterResurrectAbility : CharacterAbility
{
    private EnemyResurrectionCharacter? _caster;
    private EnemyResurrectionPoint? _point;
    private Vector2 _deathPosition;

    [Authored("Marks the place where it fell.")] public SceneObject? DeathEffectPrefab { get; init; }

    /// <summary>Fallen, and neither risen nor dead for good.</summary>
    public bool IsDead { get; private set; }

    public void OnResurrectionDeath()
    {
        IsDead = true;
        _deathPosition = Position;
        _point?.Spawn(_deathPosition);
        if (Character is not DrovaneCharacter { IsEnemy: true } enemy)
            return;

        DrovaneLevelManager.Player?.Perks.InvokeOnDeathPerks(enemy);
        foreach (var burning in enemy.Perks.DamageOverTimes)
            burning.Disable();
    }

    /// <summary>The caster struck its place: it rises there.</summary>
    public void ReviveCharacter()
    {
        if (!AbilityPermitted)
            return;

        IsDead = false;
        Character.Object.Active = true;
        Character.Health?.Revive();
        Character.Position = _deathPosition;
    }

    /// <summary>Nobody will bring it back: it dies like others, drops included.</summary>
    public void DestroyCharacter()
    {
        AbilityPermitted = false;
        Character.Object.Active = true;
        Character.Health?.Kill();
        _point?.Despawn();
    }

    /// <summary>From now on that one may bring it back.</summary>
    public void TrustIn(EnemyResurrectionCharacter caster)
    {
        if (_caster == caster)
            return;

        (_caster, AbilityPermitted) = (caster, caster.IsStanding);
        caster.Watch(this);
        _point = DeathEffectPrefab?.Copy(Character.Object.Parent).Get<EnemyResurrectionPoint>();
        _point?.Initialize(this, caster);
    }

    protected override void Initialization()
    {
        if (_caster is null && Scenes.First<EnemyResurrectionCharacter>() is { } caster)
            TrustIn(caster);
        AbilityPermitted = _caster is { IsStanding: true };
    }
}

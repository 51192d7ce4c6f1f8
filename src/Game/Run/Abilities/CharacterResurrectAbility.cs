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

    [Authored("One of two who bring each other back. Each finds the nearest who is still alone.")] public bool IsTwin { get; init; }

    [Authored("The colours of the second of two.")] public string TwinPalette { get; init; } = "";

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
        enemy.Ruin.End();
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
        if (Character is DrovaneCharacter enemy)
            EnemySpawnHelpers.StepOutOfWalls(enemy);
    }

    /// <summary>Nobody will bring it back: it dies like others, drops included.</summary>
    public void DestroyCharacter()
    {
        AbilityPermitted = false;
        Character.Object.Active = true;
        Character.Health?.Kill();
        _point?.Despawn();
    }

    public bool TrustsIn(EnemyResurrectionCharacter caster) => _caster == caster;

    /// <summary>From now on that one may bring it back. Once fallen, it waits for whom it trusted before.</summary>
    public void TrustIn(EnemyResurrectionCharacter caster)
    {
        if (_caster == caster || IsDead)
            return;

        (_caster, AbilityPermitted) = (caster, caster.IsStanding);
        caster.Watch(this);
        _point = DeathEffectPrefab?.Copy(Character.Object.Parent).Get<EnemyResurrectionPoint>();
        _point?.Initialize(this, caster);
    }

    protected override void Initialization()
    {
        if (_caster is null && IsTwin)
            FindTwin();
        else if (_caster is null && Scenes.First<EnemyResurrectionCharacter>() is { } caster)
            TrustIn(caster);
        AbilityPermitted = _caster is { IsStanding: true };
    }

    private void FindTwin()
    {
        CharacterResurrectAbility? nearest = null;
        foreach (var enemy in DrovaneLevelManager.Instance?.Enemies ?? [])
            if (enemy != Character && enemy.Get<CharacterResurrectAbility>() is { IsTwin: true, Initialized: true, _caster: null } lonely
                && (nearest is null || Vector2.Distance(lonely.Position, Position) < Vector2.Distance(nearest.Position, Position)))
                nearest = lonely;
        if (nearest is null)
            return;

        nearest.TrustIn(Require<EnemyResurrectionCharacter>());
        TrustIn(nearest.Require<EnemyResurrectionCharacter>());
        if (TwinPalette.Length > 0)
            Character.Object.Palette = TwinPalette;
    }
}

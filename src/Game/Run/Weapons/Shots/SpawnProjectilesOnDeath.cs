using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>The end of this shot sends out a ring of others.</summary>
public sealed class SpawnProjectilesOnDeath : Component
{
    private DrovaneProjectile? _shot;
    private bool _isOn;
    private int _damageModifier;

    [Authored("What it sends out.", Required = true)] public SceneObject Template { get; init; } = null!;

    [Authored("How many.")] public int SpawnCount { get; init; } = 4;

    [Authored("Degrees by which each may stray.")] public FloatRange DirectionRandomRange { get; init; }

    [Authored("They are no regular shots.")] public bool IsSpecial { get; init; }

    [Authored("Sounds with them.")] public string Sfx { get; init; } = "";

    public void SetEnabled(bool state) => _isOn = state;

    /// <summary>Added to the damage of the others, in hundredths of a percent; 0 leaves them their own.</summary>
    public void SetDamageModifier(int modifier) => _damageModifier = modifier;

    protected override void OnCreated()
    {
        _shot = Get<DrovaneProjectile>();
        if (_shot is null)
            S.Log.Error($"No DrovaneProjectile on {Object.Name}");
        if (Get<Health>() is { } health)
            health.OnDeath += OnDeath;
        S.PoolManager?.CreatePoolIfNotExists(Template, SpawnCount * 2, allowGrow: true);
    }

    protected override void OnEnabled() => _isOn = true;

    private void OnDeath()
    {
        if (!_isOn || DrovaneLevelManager.Instance is { DrovaneLevel.IsLevelComplete: true })
            return;

        for (var i = 0; i < SpawnCount; i++)
            Send(i * 360f / SpawnCount + DirectionRandomRange.Pick());
        Audio.PlayAt(Sfx, Position);
    }

    private void Send(float degrees)
    {
        if (S.PoolManager?.GetPool(Template.Name)?.Take() is not { } o || o.Get<DrovaneProjectile>() is not { } part)
            return;

        o.Position = Position;
        part.SetWeapon(_shot?.Weapon);
        part.SetOwner(_shot?.Owner);
        part.IsSpecial = IsSpecial;
        if (_damageModifier != 0)
            part.ProjectileDamageModifier = _damageModifier;
        o.Active = true;
        part.SetDirection(UtilsMath.Rotate(Vector2.UnitX, degrees));
    }
}

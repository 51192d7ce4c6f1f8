using Drovane.Model.Run;
using Drovane.Run.Arena;
using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Saplings come up here and there. One that its hero touches grows into a gun.</summary>
public sealed class PlantTurretPerk : Component
{
    private const string Sapling = "PlantTurretSapling";
    private const string Plant = "PlantTurret";
    private const float LeastDistance = 2f;

    private readonly List<SceneObject> _plants = [];
    private DrovaneCharacter _owner = null!;
    private float _interval;
    private int _maxSaplings;
    private int _saplings;
    private float _attackSpeed;
    private float _lifeTime;
    private int _damagePercent;
    private float _nextIn;

    /// <summary>A second time it only takes the new numbers.</summary>
    public void Initialize(float interval, int maxSaplings, float attackSpeed, float lifeTime, int damagePercent)
    {
        _interval = interval;
        _maxSaplings = maxSaplings;
        _attackSpeed = attackSpeed;
        _lifeTime = lifeTime;
        _damagePercent = damagePercent;
        _nextIn = MathF.Min(_nextIn, interval);
    }

    /// <summary>The sapling was touched.</summary>
    internal void Grow(PlantTurretSapling sapling)
    {
        var place = sapling.Position;
        if (_saplings-- == _maxSaplings)
            _nextIn = _interval;
        _plants.Remove(sapling.Object);
        sapling.Object.Active = false;
        if (RunPools.Take<PlantTurret>(Plant) is not { } turret)
            return;

        _plants.Add(turret.Object);
        turret.Position = place;
        var pace = _owner.HandleWeapon?.CurrentWeapon?.TimeBetweenUses ?? 1f;
        turret.Initialize(_owner, _owner.ProjectileBaseDamage.ApplyPercentage(_damagePercent), pace / _attackSpeed, _lifeTime);
        AuraMaskRenderer.RegisterSpawn(turret.Object, _owner);
        turret.Object.Active = true;
    }

    protected override void OnCreated() => _owner = Require<DrovaneCharacter>();

    // Nobody else could make its saplings grow.
    protected override void OnDisabled()
    {
        foreach (var plant in _plants)
            if (plant.Exists() && plant.Get<PlantTurretSapling>()?.Perk == this)
                plant.Active = false;
        _plants.Clear();
        _saplings = 0;
    }

    protected override void OnUpdate(float seconds)
    {
        if (DrovaneLevelManager.Instance is not { IsAllEnemiesKilled: false } room || _owner.Health is not { CurrentHealth: > 0 }
            || _saplings >= _maxSaplings)
            return;

        _nextIn -= seconds;
        // No room here: the next frame tries somewhere else.
        if (_nextIn > 0f || room.GetPointOverPlatform(0f) is not { } place || !IsFree(place)
            || RunPools.Take<PlantTurretSapling>(Sapling) is not { } sapling)
            return;

        (_nextIn, _saplings) = (_interval, _saplings + 1);
        _plants.Add(sapling.Object);
        sapling.Position = place;
        sapling.Perk = this;
        AuraMaskRenderer.RegisterSpawn(sapling.Object, _owner);
        sapling.Object.Active = true;
    }

    private bool IsFree(Vector2 place)
    {
        for (var i = _plants.Count - 1; i >= 0; i--)
            if (!_plants[i].Exists() || !_plants[i].Active)
                _plants.RemoveAt(i);
            else if (Vector2.Distance(_plants[i].Position, place) < LeastDistance)
                return false;

        return true;
    }

    internal bool IsOwner(Collider other) => other.GetAbove<DrovaneCharacter>() == _owner;
}

/// <summary>Waits for its hero.</summary>
public sealed class PlantTurretSapling : Component
{
    internal PlantTurretPerk? Perk { get; set; }

    protected override void OnTouchBegin(Collider other)
    {
        if (Perk.Exists() && Perk.IsOwner(other))
            Perk.Grow(this);
    }
}

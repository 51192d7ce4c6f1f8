using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Opens rifts here and there, up to a number. They wait for their owner.</summary>
public sealed class AnomalyPerk : Component
{
    private const string Zone = "AnomalyZone";
    private const float LeastDistance = 2f;

    private readonly List<AnomalyZone> _zones = [];
    private Config _config;
    private float _nextIn;

    public readonly record struct Config(float Interval, int MostZones, int MinProjectiles, int MaxProjectiles, int Damage);

    public DrovaneCharacter Owner { get; private set; } = null!;

    public Config Numbers => _config;

    /// <summary>A second time it only takes the new numbers.</summary>
    public void Init(Config config)
    {
        (_config, _nextIn) = (config, config.Interval);
        RunPools.Prepare(Zone, config.MostZones);
    }

    internal void DespawnAnomaly(AnomalyZone zone) => _zones.Remove(zone);

    protected override void OnCreated() => Owner = Require<DrovaneCharacter>();

    // Nobody else sets them off.
    protected override void OnDisabled()
    {
        foreach (var zone in _zones.ToArray())
            zone.OrNull()?.Object.Active = false;
    }

    // While all of them stand, the wait for the next has not begun.
    protected override void OnUpdate(float seconds)
    {
        if (DrovaneLevelManager.Instance is not { IsAllEnemiesKilled: false } room || Owner.Health is not { CurrentHealth: > 0 }
            || _zones.Count >= _config.MostZones || (_nextIn -= seconds) > 0f)
            return;

        if (room.GetPointOverPlatform(1f) is not { } place || !IsFree(place) || RunPools.Take<AnomalyZone>(Zone) is not { } zone)
            return;

        _nextIn = _config.Interval;
        _zones.Add(zone);
        zone.Spawn(this, place);
    }

    private bool IsFree(Vector2 place)
    {
        foreach (var zone in _zones)
            if (Vector2.Distance(zone.Position, place) < LeastDistance)
                return false;
        return true;
    }
}

using Drovane.Run.Effects;

namespace Drovane.Run.Ai;

public enum ZoneSpawnPositionType
{
    Self = 0,
    Random = 1,
    Target = 2,
}

/// <summary>Makes a piece of floor dangerous, once each time its state begins.</summary>
public sealed class AIActionSpawnZoneEffect : AIAction
{
    private const int MostTries = 4;

    private readonly List<SceneObject> _zones = [];
    private float _zoneHeight;
    private bool _hasSpawned;

    [Authored("The zone.", Required = true)] public SceneObject? ZoneEffectPrefab { get; init; }

    [Authored("How many at once.")] public int SpawnCount { get; init; } = 1;

    [Authored("How many are made in advance.")] public int PoolCount { get; init; } = 4;

    [Authored("Heard with each.")] public string SoundEffectOnSpawn { get; init; } = "";

    [Authored("Where it is.")] public ZoneSpawnPositionType ZoneSpawnPositionType { get; init; } = ZoneSpawnPositionType.Random;

    protected override void Initialization()
    {
        _zoneHeight = ZoneEffectPrefab!.Get<BoxCollider>() is { } box ? box.Size.Y / 2f : 0f;
        for (var i = 0; i < PoolCount; i++)
            Make();
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _hasSpawned = false;
    }

    protected internal override void PerformAction()
    {
        if (_hasSpawned)
            return;

        _hasSpawned = true;
        for (var i = 0; i < SpawnCount; i++)
        {
            Audio.PlayAt(SoundEffectOnSpawn, Position);
            (_zones.Find(z => !z.Active) ?? Make()).Get<ZoneEffect>()?.Spawn(PickPlace());
        }
    }

    private SceneObject Make()
    {
        var zone = ZoneEffectPrefab!.CopyInactive();
        zone.Get<ZoneEffect>()?.SetOwner(Character.Object);
        _zones.Add(zone);
        return zone;
    }

    private Vector2 PickPlace()
    {
        if (ZoneSpawnPositionType == ZoneSpawnPositionType.Target)
            return Target?.Position ?? Position;

        if (ZoneSpawnPositionType == ZoneSpawnPositionType.Random && DrovaneLevelManager.Instance is { } room)
            for (var i = 0; i < MostTries; i++)
                if (room.GetPointOverPlatform(_zoneHeight) is { } place)
                    return place;

        return Position;
    }
}

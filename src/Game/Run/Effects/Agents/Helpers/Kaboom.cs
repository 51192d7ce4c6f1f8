using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Lobs bombs in a fan: now and then, for each enemy beaten, and when its owner is hurt.</summary>
public sealed class Kaboom : Component
{
    private const string Bomb = "KaboomBomb";

    private DrovaneCharacter _owner = null!;
    private Config _config;
    private float _nextIn;

    /// <summary>The fan is as many degrees wide as its variance says.</summary>
    public readonly record struct Config(int BombsOnInterval, float Interval, int BombsOnKill, int BombsOnDamage, int AngleVariance,
        int Damage);

    /// <summary>A second time it only takes the new numbers.</summary>
    public void Initialize(Config config)
    {
        (_config, _nextIn) = (config, config.Interval);
        RunPools.Prepare(Bomb, 20);
    }

    public void SpawnKillBombs() => Throw(_config.BombsOnKill);

    public void SpawnDamageBombs() => Throw(_config.BombsOnDamage);

    protected override void OnCreated() => _owner = Require<DrovaneCharacter>();

    protected override void OnUpdate(float seconds)
    {
        _nextIn -= seconds;
        if (_nextIn > 0f)
            return;

        _nextIn = _config.Interval;
        if (_owner.Health is { CurrentHealth: > 0 })
            Throw(_config.BombsOnInterval);
    }

    private void Throw(int count)
    {
        if (count < 1 || QuietRooms.IsHere || DrovaneLevelManager.Instance is not { IsAllEnemiesKilled: false })
            return;

        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(Rng.Range(-0.5f, 0.5f) * _config.AngleVariance * (MathF.PI / 180f));
            if (HelperShots.Fire(Bomb, _owner, Position, new(sin, cos), 0) is not { } bomb)
                continue;

            bomb.AreaDamage = _config.Damage;
            Sides.ColourEither(bomb.Object, _owner);
        }
        Audio.PlayAt("KaboomThrow", Position);
    }
}

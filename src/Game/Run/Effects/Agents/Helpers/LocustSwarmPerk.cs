using Drovane.Model.Run;
using Drovane.Run.Combat;
using Drovane.Run.Weapons;

namespace Drovane.Run.Effects;

/// <summary>Lets locusts go, up to a number at once. Each bite feeds their owner.</summary>
public sealed class LocustSwarmPerk : Component
{
    private const string Locust = "LocustBullet";

    private readonly List<DrovaneProjectile> _locusts = [];
    private DrovaneCharacter _owner = null!;
    private float _period;
    private float _lifetime;
    private int _most;
    private int _damagePercent;
    private float _nextIn;

    /// <summary>Of the owner's maximum, for each bite.</summary>
    public int PlayerHealPercent { get; private set; }

    public void Init(float period, float lifetime, int most, int damagePercent, int healPercent)
    {
        _period = period;
        _nextIn = period;
        _lifetime = lifetime;
        _most = most;
        _damagePercent = damagePercent;
        PlayerHealPercent = healPercent;
        RunPools.Prepare(Locust, most);
    }

    protected override void OnCreated() => _owner = Require<DrovaneCharacter>();

    protected override void OnUpdate(float seconds)
    {
        if (DrovaneLevelManager.Instance is not { IsAllEnemiesKilled: false } || _owner.Health is not { CurrentHealth: > 0 }
            || (_nextIn -= seconds) > 0f)
            return;

        _nextIn = _period;
        _locusts.RemoveAll(static locust => !locust.Exists() || !locust.Object.Active);
        if (_locusts.Count >= _most
            || HelperShots.Fire(Locust, _owner, Position, Rng.Direction(),
                _owner.ProjectileBaseDamage.ApplyPercentage(_damagePercent)) is not { } locust)
            return;

        locust.LifeTime = _lifetime;
        locust.RestartLifeTime();
        _locusts.Add(locust);
    }
}

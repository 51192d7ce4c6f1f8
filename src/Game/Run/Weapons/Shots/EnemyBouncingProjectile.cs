namespace Drovane.Run.Weapons;

/// <summary>Flies exactly the way that its weapon's sight showed before; without a sight it bounces off walls.</summary>
public sealed class EnemyBouncingProjectile : DrovaneProjectile
{
    private readonly List<(Vector2 Direction, float Length)> _way = [];
    private int _part;
    private float _partStart;

    [Authored("Bounces without a sight.")] public int MaxBounces { get; init; }

    [Authored("Added to its damage after the first bounce, in hundredths of a percent.")]
    public int DamageReductionPercentage { get; init; }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _way.Clear();
        (_part, _partStart) = (-1, 0f);
        if (Weapon?.Get<DrovaneLaserSight>() is { } sight)
            _way.AddRange(sight.Bounces);
        if (_way.Count == 0)
            EnableRicochet(new(MaxBounces, DamageReductionPercentage, IsBoomerang: false), []);
        else if (DamageOnTouch is { } touch)
            touch.DamageTakenNonDamageable = touch.DamageTakenEveryTime = 0;
    }

    protected override void Movement(float seconds)
    {
        if (_way.Count > 0 && (_part < 0 || DistanceTravelled - _partStart >= _way[_part].Length))
            TakeNextPart();
        if (Object.ActiveInScene)
            base.Movement(seconds);
    }

    private void TakeNextPart()
    {
        var over = _part < 0 ? 0f : DistanceTravelled - _partStart - _way[_part].Length;
        if (++_part == 1)
        {
            HasBounced = true;
            ProjectileDamageModifier += DamageReductionPercentage;
        }
        if (_part >= _way.Count || ProjectileDamageModifier <= -10000)
        {
            Health?.Kill();
            return;
        }

        // What it flew past the corner belongs to the next part.
        _partStart = DistanceTravelled - over;
        Position -= Direction * over;
        SetDirection(_way[_part].Direction);
        Position += Direction * over;
    }
}

using Drovane.Data;
using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

// What perks add to each use: repeats, companions, a bomb. Percentages are hundredths of a percent.
public partial class PlayerWeapon
{
    private const float MostCatchingUp = 0.5f;

    private static readonly ConfigValue<int> MaxDevastatorTrails = new("MaxDevastatorTrails", 1000);

    private readonly Queue<SceneObject> _trails = [];
    private float _frontSpeed;
    private Vector2 _frontDirection;
    private Curve? _frontSpeedCurve;
    private float _burstIn;
    private int _burstLeft;
    private float _sidewinderEvery;
    private float _sidewinderIn;
    private int _sidewindersLeft;
    private bool _isRecoilOff;
    private int? _bombDamageModifier;
    private float _bombScale = 1f;

    [Authored("Uses that follow each use by themselves.")] public int MultiShots { get; set; }

    [Authored("Seconds between those.")] public float TimeBetweenMultiShots { get; set; } = 1f;

    /// <summary>Pairs of splinters that fly along with each use.</summary>
    public int SidewinderShots { get; set; }

    public int SidewinderShotDamagePercentage { get; set; }

    [Authored("From the muzzle forwards to the first pair of splinters.")]
    public float SideWinderLongitudinalSpacing { get; init; } = -0.5f;

    /// <summary>A small shot beside every other.</summary>
    public bool IsScattershot { get; set; }

    public int ScattershotMinAngle { get; set; }

    public int ScattershotMaxAngle { get; set; }

    public bool IsSuperShrapnelShot { get; set; }

    public int SuperShrapnelDamageIncrease { get; set; }

    public int SuperShrapnelSizeIncrease { get; set; }

    /// <summary>No recoil any more.</summary>
    public void SuppressKnockback() => _isRecoilOff = true;

    /// <summary>Drops a bomb with each use in the air.</summary>
    public void EnableMrBomber(int damageIncrease, int scaleIncrease) =>
        (_bombDamageModifier, _bombScale) = (damageIncrease, 1f + scaleIncrease / 10000f);

    /// <summary>A trail that hurts, from a place to a shot. The oldest one goes when there are too many.</summary>
    public ProjectileLinkBeam? SpawnDevastatorLinkBeam(DrovaneCharacter character, SceneObject projectile, Vector2 from,
        Func<int, int> damageModifier, float seconds)
    {
        if (ProjectileLinkBeamPrefab is null || S.PoolManager?.GetPool(ProjectileLinkBeamPrefab.Name) is not { } pool
            || pool.Take() is not { } o)
            return null;

        var beam = o.Get<ProjectileLinkBeam>();
        beam?.InitializeAnchored(character, from, projectile, damageModifier, seconds);
        o.Active = true;

        // Those that ended may be out again as new ones.
        while (_trails.TryPeek(out var oldest) && (!oldest.Active || oldest == o))
            _trails.Dequeue();
        _trails.Enqueue(o);
        if (_trails.Count > MaxDevastatorTrails.Value)
            pool.Return(_trails.Dequeue());
        return beam;
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        UpdateBurst(seconds);
        UpdateSidewinders(seconds);
    }

    protected override void ApplyKnockback()
    {
        // Repeats don't push.
        if (!_isRecoilOff && _burstLeft == 0)
            base.ApplyKnockback();
    }

    private void StartBurst()
    {
        if (_burstLeft == 0 && MultiShots > 0)
            (_burstLeft, _burstIn) = (MultiShots, TimeBetweenMultiShots);
    }

    private void UpdateBurst(float seconds)
    {
        if (_burstLeft == 0 || (_burstIn -= seconds) > 0f)
            return;

        WeaponUse();
        _burstLeft--;
        _burstIn += TimeBetweenMultiShots;
    }

    private void StartSidewinders()
    {
        if (SidewinderShots < 1 || _frontSpeed <= 0f)
            return;

        _sidewinderEvery = MathF.Abs(SideWinderLongitudinalSpacing * 0.5f) / (_frontSpeed / 10f);
        _sidewinderIn = _sidewinderEvery;
        _sidewindersLeft = SidewinderShots - 1;
        SpawnSidewinders(0f);
    }

    private void UpdateSidewinders(float seconds)
    {
        if (_sidewindersLeft == 0 || (_sidewinderIn -= seconds) > 0f)
            return;

        _sidewindersLeft--;
        // As far ahead as the front shot has flown since it was due.
        SpawnSidewinders(MathF.Min(-_sidewinderIn * _frontSpeed / 10f, MostCatchingUp));
        _sidewinderIn += _sidewinderEvery;
    }

    /// <summary>One splinter to each side of the front shot's way.</summary>
    private void SpawnSidewinders(float ahead)
    {
        var place = SpawnPosition + _frontDirection * (SideWinderLongitudinalSpacing + ahead);
        var aside = UtilsMath.Rotate(_frontDirection, 90f) * (TripleShotSpacing * 0.5f);
        SpawnShrapnel(place + aside, _frontDirection);
        SpawnShrapnel(place - aside, _frontDirection);
    }

    private void SpawnShrapnel(Vector2 position, Vector2 direction)
    {
        if (S.PoolManager?.GetPool(DrovaneProjectile.ShrapnelPool)?.Take() is not { } o || o.Get<DrovaneProjectile>() is not { } splinter)
            return;

        o.Position = position;
        splinter.SetOwner(Owner?.Object);
        splinter.IsSpecial = splinter.IsProjectileBasedDamage = true;
        splinter.ProjectileDamageModifier = SidewinderShotDamagePercentage + (IsSuperShrapnelShot ? SuperShrapnelDamageIncrease : 0);
        if (IsSuperShrapnelShot)
            splinter.IncreaseInitialScale(1f + SuperShrapnelSizeIncrease / 10000f);
        (splinter.Speed, splinter.SpeedMultiplierCurve) = (_frontSpeed, _frontSpeedCurve ?? splinter.SpeedMultiplierCurve);
        o.Active = true;
        splinter.SetDirection(direction);
    }

    private void Scatter(bool isFront)
    {
        foreach (var shot in _main)
        {
            float degrees = Rng.Range(ScattershotMinAngle, ScattershotMaxAngle);
            var direction = UtilsMath.Rotate(shot.Direction, Rng.Chance(0.5) ? -degrees : degrees);
            if (Fire(shot.Position, direction) is not { } o)
            {
                S.Log.Error("Unable to pool additional Scattershot projectile!");
                return;
            }

            if (isFront && o.Get<DrovaneProjectile>() is { } scattered)
                (scattered.IsFrontShot, scattered.Speed) = (true, _frontSpeed);
        }
    }

    private void DropBomb(Vector2 position, SceneObject? projectile)
    {
        if (_bombDamageModifier is not { } damageModifier || Owner?.Movement.Current is not (MovementState.Jumping or MovementState.Falling)
            || Fire(position, -Vector2.UnitY, projectile)?.Get<DrovaneProjectile>() is not { } bomb)
            return;

        bomb.ProjectileDamageModifier = damageModifier;
        bomb.IncreaseInitialScale(_bombScale);
    }
}

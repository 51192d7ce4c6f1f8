using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

public enum LaserWeaponType
{
    Single = 0,
    FourWay = 1,
    EightWay = 2,
    Custom = 3,
}

/// <summary>Fires no shots: each use switches beams on for a while.</summary>
public sealed class LaserWeapon : Weapon
{
    private readonly List<SceneObject> _beams = [];
    private DrovaneLaserSight? _sight;
    private WeaponSound? _sound;
    private float _beamTimeLeft;

    [Authored("A beam, from its place to the right.", Required = true)] public SceneObject LaserBeamObject { get; init; } = null!;
    [Authored("How many beams, and where to.")] public LaserWeaponType LaserType { get; init; }
    [Authored("Seconds for which they stay.")] public float BeamTime { get; init; } = 0.5f;
    [Authored("Its sight goes out when it fires or is stopped.")] public bool ManageLaserSight { get; init; }
    [Authored("From its place to where they begin.")] public Vector2 BeamStartOffset { get; init; }
    [Authored("Degrees of each custom beam.")] public List<float> CustomAngles { get; init; } = [];
    [Authored("Added to each of those.")] public float CustomOffsetAngle { get; init; }

    public int BeamCount => LaserType switch
    {
        LaserWeaponType.FourWay => 4,
        LaserWeaponType.EightWay => 8,
        LaserWeaponType.Custom => CustomAngles.Count,
        _ => 1,
    };

    /// <summary>Its beams are on, or its sight shows where they will be.</summary>
    public bool IsThreatening => _beamTimeLeft > 0f || _sight is { IsShown: true };

    /// <summary>How long its beams are, as far as it shows that.</summary>
    public float Reach => _sight?.SightMaxDistance ?? 32f;

    public Vector2 BeamStart => Position + BeamStartOffset * new Vector2(Flipped ? -1f : 1f, 1f);

    public Vector2 GetBeamDirection(int index) => UtilsMath.Rotate(AimDirection, LaserType == LaserWeaponType.Custom
        ? (CustomAngles[index] + CustomOffsetAngle) * (Flipped ? -1f : 1f)
        : 360f / BeamCount * index);

    public override void SetOwner(Character? owner, CharacterHandleWeapon? handler)
    {
        base.SetOwner(owner, handler);
        if (owner is not DrovaneCharacter)
            S.Log.Warning("LaserWeapon owner is not a DrovaneCharacter.");
    }

    public override void Initialization()
    {
        base.Initialization();
        (_sight, _sound) = (Get<DrovaneLaserSight>(), Get<WeaponSound>());
        _sound?.IsEnemy = Owner is DrovaneCharacter { IsHostileToPlayer: true };
        _sight?.LaserActive(false);

        // Beside their owner, whose size and mirroring they must not take.
        while (_beams.Count < BeamCount)
            _beams.Add(LaserBeamObject.CopyInactive(Owner?.Object.Parent));
    }

    public override void WeaponUse()
    {
        base.WeaponUse();
        _beamTimeLeft = BeamTime;
        PlaceBeams();
        foreach (var beam in _beams)
        {
            Arm(beam);
            beam.Active = true;
        }
        HideSight();
        _sound?.PlayProjectileSpawned();
    }

    public override void Interrupt()
    {
        base.Interrupt();
        HideSight();
    }

    public override void TurnWeaponOff()
    {
        base.TurnWeaponOff();
        if (_beamTimeLeft > 0f)
            HideSight();
        EndBeams();
    }

    protected override void OnLateUpdate(float seconds)
    {
        base.OnLateUpdate(seconds);
        if (_beamTimeLeft <= 0f)
            return;

        PlaceBeams();
        if ((_beamTimeLeft -= seconds) <= 0f)
            EndBeams();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        EndBeams();
        _sight?.LaserActive(false);
    }

    protected override void OnDestroyed() => _beams.ForEach(static beam => beam.Destroy());

    // At each use: an enemy learns its strength after it took its weapon.
    private void Arm(SceneObject beam)
    {
        if (beam.GetBelow<DamageOnTouch>(inactive: true) is not { } touch)
            S.Log.Warning("LaserWeapon's beam does not have DamageOnTouch.");
        else if (Owner is DrovaneCharacter owner)
        {
            touch.DamageCaused = owner.ProjectileBaseDamage;
            touch.Get<DrovaneInstigator>()?.Character = owner;
        }
    }

    private void PlaceBeams()
    {
        for (var i = 0; i < _beams.Count; i++)
            (_beams[i].Position, _beams[i].Rotation) = (BeamStart, UtilsMath.DegreesOf(GetBeamDirection(i)));
    }

    private void EndBeams()
    {
        _beamTimeLeft = 0f;
        foreach (var beam in _beams)
            beam.OrNull()?.Active = false;
    }

    private void HideSight()
    {
        if (ManageLaserSight)
            _sight?.LaserActive(false);
    }
}

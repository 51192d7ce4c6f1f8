using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>Sends a shot on from one enemy to the next.</summary>
internal sealed class BouncingShot(DrovaneProjectile shot)
{
    private static readonly List<SceneObject> Exclude = Scratch.List<SceneObject>();

    private BouncingShotProperties _properties;
    private SceneObject? _before;
    private int _bounces;

    public bool IsOn { get; private set; }

    public void Begin(BouncingShotProperties properties)
    {
        _properties = properties;
        _before = null;
        _bounces = 0;
        IsOn = true;
        if (shot.DamageOnTouch is { } touch)
            touch.DamageTakenDamageable = touch.DamageTakenEveryTime = 0;
    }

    public void End() => (IsOn, _before) = (false, null);

    /// <summary>With nobody left to fly to, it dies.</summary>
    public void BounceToNext(SceneObject bouncedFrom)
    {
        if (!IsOn)
            return;

        if (_bounces < _properties.MaxBounces && FindNextTarget(bouncedFrom) is { } next)
        {
            shot.SetDirection(next.Position - shot.Position);
            if (shot.Weaken(_properties.DamageReductionPercentage))
            {
                _bounces++;
                _before = bouncedFrom;
                shot.HasBounced = true;
                return;
            }
        }

        End();
        shot.Health?.Kill();
    }

    private DrovaneCharacter? FindNextTarget(SceneObject bouncedFrom)
    {
        if (DrovaneLevelManager.Instance is not { } room)
            return null;

        Exclude.Clear();
        Exclude.Add(bouncedFrom);
        if (_properties.PreventBounceBack && _before is not null)
            Exclude.Add(_before);
        return room.FindNearestEnemyWithLineOfSightOrNearest(shot.Position, shot.Width, room.ObstaclesLayerMask, _properties.Radius,
            Exclude, isLineOfSightRequired: false, shot.OwnerCharacter);
    }
}

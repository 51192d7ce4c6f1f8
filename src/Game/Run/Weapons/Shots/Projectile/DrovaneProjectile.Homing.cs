using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

// Shots that turn to their target.
public partial class DrovaneProjectile
{
    private const float StraightAway = -0.99f;

    private float _homingSpeed;
    private float _bounceHoming;
    private bool _isGuidedByPerk;

    [Authored("Radians a second by which it turns to its target; 0 flies straight on.")] public float TrackingSpeed { get; init; }

    protected Character? HomingTarget { get; set; }

    /// <summary>A perk chooses its target.</summary>
    protected bool IsGuided => _isGuidedByPerk || _bounceHoming != 0f;

    public void EnableHoming(Character? target, float speed)
    {
        (HomingTarget, _homingSpeed) = (target, speed);
        _isGuidedByPerk = true;
    }

    /// <summary>Shots that seek a target take this one.</summary>
    public void LockOn(Character? target)
    {
        if (TrackingSpeed != 0f)
            HomingTarget = target;
    }

    /// <summary>Tells it whom it hit: from now on it is after somebody else.</summary>
    public void OnHitTarget(DrovaneCharacter target)
    {
        if (_homingSpeed != 0f && (HomingTarget is null || HomingTarget == target))
            HomingTarget = FindEnemyToAim(target);
    }

    /// <summary>For the way after a bounce, on top of what it has.</summary>
    internal void EnableHomingOnBounce(Character? target, float speed)
    {
        (HomingTarget, _bounceHoming) = (target, speed);
        _homingSpeed += speed;
    }

    internal void DisableHomingOnBounce()
    {
        _homingSpeed = MathF.Max(0f, _homingSpeed - _bounceHoming);
        _bounceHoming = 0f;
    }

    protected virtual void DetectTarget()
    {
        if (HomingTarget is { Condition.Current: CharacterCondition.Dead } or { Object.ActiveInScene: false })
            HomingTarget = FindEnemyToAim(null);
    }

    protected virtual void UpdateFollowTarget(Vector2 way, float mostRadians) => TurnTo(way, mostRadians);

    /// <summary>From a target straight behind, it turns back to either side by chance.</summary>
    protected Vector2 Unsettle(Vector2 way) => Vector2.Dot(UtilsMath.Unit(way), Direction) < StraightAway ? way + Rng.InCircle() : way;

    private void Home(float seconds)
    {
        DetectTarget();
        if (HomingTarget.Exists())
            UpdateFollowTarget(HomingTarget.Position - Position, _homingSpeed * seconds);
    }

    /// <summary>The one most nearly ahead, if possible in sight.</summary>
    private DrovaneCharacter? FindEnemyToAim(DrovaneCharacter? exclude)
    {
        // Only the hero's side has more than one to choose from.
        if (!IsPlayerProjectile || Room is not { } room)
            return null;

        DrovaneCharacter? hidden = null, seen = null;
        float hiddenScore = float.NegativeInfinity, seenScore = float.NegativeInfinity;
        foreach (var enemy in room.Enemies)
        {
            if (enemy == exclude || !enemy.Object.ActiveInScene || enemy.Object.Layer != DrovaneLayerManager.EnemiesLayer
                || enemy.CharacterModel is { ActiveInScene: false })
                continue;

            var way = enemy.Position - Position;
            var score = Vector2.Dot(Direction, UtilsMath.Unit(way));
            if (score > hiddenScore)
                (hidden, hiddenScore) = (enemy, score);
            if (score > seenScore && !Physics.Ray(Position, way, way.Length(), room.ObstaclesLayerMask, out _))
                (seen, seenScore) = (enemy, score);
        }
        return seen ?? hidden;
    }
}

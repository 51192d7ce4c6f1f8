using Drovane.Kit;

namespace Drovane.Run.Abilities;

/// <summary>A dash that can bounce off what it meets, and that no blow turns aside.</summary>
public sealed class CharacterDash : DashAbility
{
    private const float SightWidth = 0.1f;

    private static readonly List<SceneObject> Exclude = Scratch.List<SceneObject>();

    [Authored("Turns back from walls instead of ending there.")] public bool BounceOnCollision { get; init; }

    [Authored("From a wall it goes for the nearest enemy in sight.")] public bool BounceOnCollisionToEnemy { get; init; }

    [Authored("No blow pushes it meanwhile.")] public bool ImmuneToKnockbackWhileDash { get; init; }

    [Authored("Sounds with each dash.")] public string DashSfx { get; init; } = "";

    public override void StartDash()
    {
        var wasDashing = IsDashing;
        base.StartDash();
        if (wasDashing || !IsDashing)
            return;

        Audio.PlayAt(DashSfx, Position);
        SetImmune(true);
    }

    public override void StopDash()
    {
        if (!IsDashing)
            return;

        SetImmune(false);
        base.StopDash();
    }

    /// <summary>Turns to the nearest enemy in sight, if there is one.</summary>
    public bool BounceToEnemy(SceneObject exclude)
    {
        Exclude.Clear();
        Exclude.Add(exclude);
        if (DrovaneLevelManager.Instance is not { } room || room.FindNearestEnemyWithLineOfSightOrNearest(
                Position, SightWidth, room.ObstaclesLayerMask, DashDistance, Exclude, isLineOfSightRequired: true) is not { } enemy)
            return false;

        Direction = UtilsMath.Unit(enemy.Position - Position);
        return true;
    }

    protected override void Steer()
    {
        if (!BounceOnCollision)
            return;

        var state = Controller.State;
        var x = (state.IsCollidingLeft && Direction.X < 0f) || (state.IsCollidingRight && Direction.X > 0f);
        var y = (state.IsCollidingAbove && Direction.Y > 0f) || (state.IsCollidingBelow && Direction.Y < 0f);
        if ((x || y) && !(BounceOnCollisionToEnemy && BounceToEnemy(Character.Object)))
            Direction *= new Vector2(x ? -1f : 1f, y ? -1f : 1f);
    }

    private void SetImmune(bool isImmune)
    {
        if (ImmuneToKnockbackWhileDash && Character.Health is { } health)
            health.ImmuneToKnockback = isImmune;
    }
}

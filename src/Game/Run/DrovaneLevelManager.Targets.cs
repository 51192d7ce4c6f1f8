using Drovane.Run.Combat;

namespace Drovane.Run;

// Finds enemies that are near or in sight.
public partial class DrovaneLevelManager
{
    /// <summary>
    /// The nearest enemy in sight within the radius, or failing that the nearest at all unless sight is required.
    /// A caller in an arena match has its opponent alone.
    /// </summary>
    public DrovaneCharacter? FindNearestEnemyWithLineOfSightOrNearest(Vector2 from, float width, LayerMask obstacles, float radius,
        IReadOnlyList<SceneObject>? exclude, bool isLineOfSightRequired, DrovaneCharacter? caller = null)
    {
        if (caller?.Opponent is { } opponent)
            return IsCandidate(opponent, from, radius, exclude, out var distance)
                && (!isLineOfSightRequired || IsLineOfSight(from, opponent.Position, width, obstacles, distance)) ? opponent : null;

        DrovaneCharacter? nearest = null, seen = null;
        float nearestDistance = float.PositiveInfinity, seenDistance = float.PositiveInfinity;
        foreach (var enemy in Enemies)
        {
            if (!IsCandidate(enemy, from, radius, exclude, out var distance))
                continue;

            if (distance < nearestDistance)
                (nearest, nearestDistance) = (enemy, distance);
            if (distance < seenDistance && IsLineOfSight(from, enemy.Position, width, obstacles, distance))
                (seen, seenDistance) = (enemy, distance);
        }
        return seen ?? (isLineOfSightRequired ? null : nearest);
    }

    public static bool IsLineOfSight(Vector2 from, Vector2 to, float width, LayerMask obstacles) =>
        IsLineOfSight(from, to, width, obstacles, Vector2.Distance(from, to));

    private static bool IsLineOfSight(Vector2 from, Vector2 to, float width, LayerMask obstacles, float distance) =>
        obstacles == LayerMask.None || !Physics.Cast(from, to - from, distance, width, obstacles, out var hit) || hit.Distance >= distance;

    private static bool IsCandidate(DrovaneCharacter enemy, Vector2 from, float radius, IReadOnlyList<SceneObject>? exclude,
        out float distance)
    {
        distance = 0f;
        if (!enemy.Exists() || !enemy.Object.ActiveInScene || enemy.CharacterModel is { ActiveInScene: false }
            || (exclude is not null && exclude.Contains(enemy.Object)))
            return false;

        distance = Vector2.Distance(from, enemy.Position);
        return distance <= radius;
    }
}

using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Whom the helpers of a fighter go for: the enemies of the room, or in an arena match the opponent alone.</summary>
internal static class Foes
{
    /// <summary>All who can be hurt and reach within that distance of a place.</summary>
    public static FighterList Near(DrovaneCharacter owner, Vector2 centre, float radius)
    {
        var near = FighterList.Take();
        if (owner.Opponent.OrNull() is { } opponent)
        {
            if (IsNear(opponent))
                near.AddOnce(opponent);
        }
        else
            foreach (var enemy in DrovaneLevelManager.Instance?.Enemies ?? [])
                if (IsNear(enemy))
                    near.AddOnce(enemy);
        return near;

        bool IsNear(DrovaneCharacter fighter) => CanBeHurt(fighter) && Reaches(fighter, centre, radius);
    }

    /// <summary>The nearest in sight, or else the nearest. An opponent may hide, or stand a decoy in its place.</summary>
    public static DrovaneCharacter? FindTarget(DrovaneCharacter owner, Vector2 from)
    {
        if (owner.Opponent.OrNull() is { } opponent && (opponent.DecoyOrSelf != opponent || opponent.IsCloaked()))
            return opponent.DecoyOrSelf == opponent ? null : opponent.DecoyOrSelf;

        return DrovaneLevelManager.Instance is { } room
            ? room.FindNearestEnemyWithLineOfSightOrNearest(from, 0f, room.ObstaclesLayerMask, float.PositiveInfinity, null, false, owner)
            : null;
    }

    public static bool Reaches(DrovaneCharacter fighter, Vector2 centre, float radius) =>
        Vector2.DistanceSquared(fighter.Controller.Bounds.Nearest(centre), centre) <= radius * radius;

    /// <summary>In plain sight, and no boss.</summary>
    public static bool IsCommon(DrovaneCharacter enemy) => enemy.Exists() && enemy is { IsBoss: false, Object.ActiveInScene: true }
        && enemy.Object.Layer == DrovaneLayerManager.EnemiesLayer && enemy.CharacterModel is not { ActiveInScene: false };

    public static bool CanBeHurt(DrovaneCharacter fighter) => fighter.Exists() && fighter.Object.ActiveInScene
        && fighter.Object.Layer != DrovaneLayerManager.InvulnerableLayer && fighter.Health is { Invulnerable: false, CurrentHealth: > 0 };
}

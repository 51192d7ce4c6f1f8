using Drovane.Kit;

namespace Drovane.Run.Abilities;

/// <summary>The edges of the room for a hero: a ceiling a little above it, and the room decides what comes of a fall.</summary>
public sealed class DrovaneCharacterLevelBounds : LevelBoundsAbility
{
    private const float BodiesAboveRoom = 1.5f;

    [Authored("A deadly edge sends it back to the start instead.")] public bool RespawnInsteadOfKillOverride { get; init; }
    [Authored("An open top ends a little above the room.")] public bool RestrictTopBoundsWithOffsetOverride { get; init; }

    protected override void OnLateUpdate(float seconds)
    {
        base.OnLateUpdate(seconds);
        if (!AbilityPermitted || !RestrictTopBoundsWithOffsetOverride || Top != BoundsBehavior.Nothing
            || DrovaneLevelManager.Instance is not { LevelBounds.IsEmpty: false } room)
            return;

        var body = Controller.Bounds;
        var over = body.Top - (room.LevelBounds.Top + BodiesAboveRoom * body.Height);
        if (over > 0f)
            ApplyBoundsBehavior(BoundsBehavior.Constrain, Position - new Vector2(0f, over));
    }

    protected override void ApplyBoundsBehavior(BoundsBehavior behavior, Vector2 constrained)
    {
        if (behavior != BoundsBehavior.Kill || DrovaneLevelManager.Instance is not { } room)
        {
            base.ApplyBoundsBehavior(behavior, constrained);
            return;
        }

        if (!RespawnInsteadOfKillOverride)
        {
            if (Character.CharacterType == CharacterType.Player)
                room.KillPlayer(Character);
            else
                Character.Health?.Kill();
        }

        // The room also spares a hero who has won already.
        if (Condition.Current == CharacterCondition.Dead)
            return;

        room.CharacterOutOfLevelBounds(Character);
        Controller.SetForce(default);
    }
}

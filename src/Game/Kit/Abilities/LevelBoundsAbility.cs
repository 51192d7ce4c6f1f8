namespace Drovane.Kit;

public enum BoundsBehavior
{
    Nothing = 0,
    Constrain = 1,
    Kill = 2,
}

/// <summary>What happens to a fighter at the edges of the room.</summary>
public class LevelBoundsAbility : CharacterAbility
{
    [Authored("At the upper edge.")] public BoundsBehavior Top { get; set; }

    [Authored("At the lower edge.")] public BoundsBehavior Bottom { get; set; } = BoundsBehavior.Kill;

    [Authored("At the left edge.")] public BoundsBehavior Left { get; set; } = BoundsBehavior.Constrain;

    [Authored("At the right edge.")] public BoundsBehavior Right { get; set; } = BoundsBehavior.Constrain;

    /// <summary>After everything has moved, so that nobody is ever seen outside.</summary>
    protected override void OnLateUpdate(float seconds)
    {
        if (!AbilityPermitted || Condition.Current == CharacterCondition.Dead
            || LevelManager.Instance is not { LevelBounds.IsEmpty: false } level)
            return;

        var room = level.LevelBounds;
        var body = Controller.Bounds;
        if (body.Left < room.Left)
            ApplyBoundsBehavior(Left, Position + new Vector2(room.Left - body.Left, 0f));
        else if (body.Right > room.Right)
            ApplyBoundsBehavior(Right, Position + new Vector2(room.Right - body.Right, 0f));
        if (body.Top > room.Top)
            ApplyBoundsBehavior(Top, Position + new Vector2(0f, room.Top - body.Top));
        // Dead only once it is out of sight.
        else if (Bottom == BoundsBehavior.Kill ? body.Top < room.Bottom : body.Bottom < room.Bottom)
            ApplyBoundsBehavior(Bottom, Position + new Vector2(0f, room.Bottom - body.Bottom));
    }

    protected virtual void ApplyBoundsBehavior(BoundsBehavior behavior, Vector2 constrained)
    {
        switch (behavior)
        {
            case BoundsBehavior.Constrain:
                var by = constrained - Position;
                Position = constrained;
                if (by.X * Controller.Speed.X < 0f)
                    Controller.SetForceHorizontal(0f);
                if (by.Y * Controller.Speed.Y < 0f)
                    Controller.SetForceVertical(0f);
                break;
            case BoundsBehavior.Kill:
                Character.Health?.Kill();
                break;
        }
    }
}

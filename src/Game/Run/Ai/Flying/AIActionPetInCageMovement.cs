/*
 * Builds one row of moves along the path on the first call that finds it usable, and lets the
 * tweens do the rest. The flag is not cleared here, so later calls do nothing.
 */
namespace Drovane.Run.Ai;

/// <summary>A freed pet flies along its path, once.</summary>
public sealed class AIActionPetInCageMovement : AIAction
{
    private bool _isMovingOnPath;

    [Authored("Units a second.")] public float MovementSpeed { get; set; } = 5f;

    [Authored("The places on its way.")] public List<Vector2> MovementPath { get; set; } = [];

    /// <summary>Told the number of each place it comes to.</summary>
    public Action<int>? OnPathPointReached { get; set; }

    public Action? OnMovementEnd { get; set; }

    protected internal override void PerformAction()
    {
        if (_isMovingOnPath || MovementPath.Count < 2 || MovementSpeed <= 0f)
            return;

        _isMovingOnPath = true;
        var way = Tween.Row();
        var from = Position;
        for (var i = 0; i < MovementPath.Count; i++)
        {
            // A copy for the callback, which runs later: the loop variable is shared and would by
            // then have reached the count.
            var (point, to) = (i, MovementPath[i]);
            // Distance over speed gives the seconds: 10 units at 5 take 2.
            way.Add(Tween.Move(Character.Object, to, Vector2.Distance(from, to) / MovementSpeed).Ease(PaceOf(i)))
                .Call(() => OnPathPointReached?.Invoke(point));
            from = to;
        }
        way.Call(() => OnMovementEnd?.Invoke()).Play();
    }

    private Ease PaceOf(int point) =>
        point == 0 ? Ease.InQuad : point == MovementPath.Count - 1 ? Ease.OutQuad : Ease.Linear;
}

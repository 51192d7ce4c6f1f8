namespace Drovane.Kit;

/// <summary>Follows a goal without ever swinging past it, at any frame rate.</summary>
public struct Spring
{
    private Vector2 _velocity;

    public Vector2 Position { get; private set; }

    public void Jump(Vector2 to) => (Position, _velocity) = (to, default);

    /// <param name="smooth">Seconds it lags behind a goal that moves evenly.</param>
    public void Follow(Vector2 goal, float smooth, float seconds)
    {
        if (smooth <= 0f)
        {
            Jump(goal);
            return;
        }

        var rate = 2f / smooth;
        var fade = MathF.Exp(-rate * seconds);
        var away = Position - goal;
        var push = (_velocity + rate * away) * seconds;
        _velocity = (_velocity - rate * push) * fade;
        Position = goal + (away + push) * fade;
    }
}

using Drovane.Kit;

namespace Drovane.Run.Ai;

/// <summary>Keeps an enemy in the enemies' part of the room, and tells those of its thoughts that want to turn there.</summary>
[Order(150)]
public sealed class CharacterEnemyBounds : Component
{
    // It does not turn twice at one edge.
    private const int CalmFrames = 3;

    private Character _character = null!;
    private int _xCalm;
    private int _yCalm;

    protected override void OnCreated() => _character = Require<Character>();

    protected override void OnUpdate(float seconds)
    {
        _xCalm = Math.Max(_xCalm - 1, 0);
        _yCalm = Math.Max(_yCalm - 1, 0);
        if (_character.Condition.Current == CharacterCondition.Dead
            || DrovaneLevelManager.Instance is not { EnemyBounds: { IsEmpty: false, Size: { X: > 0f, Y: > 0f } } bounds })
            return;

        var controller = _character.Controller;
        var (body, rim) = (controller.Bounds, controller.RayOffset);
        var x = body.Right > bounds.Right ? bounds.Right - body.Right - rim : body.Left < bounds.Left ? bounds.Left - body.Left + rim : 0f;
        var y = body.Top > bounds.Top ? bounds.Top - body.Top - rim : body.Bottom < bounds.Bottom ? bounds.Bottom - body.Bottom + rim : 0f;
        if (x == 0f && y == 0f)
            return;

        Position += new Vector2(x, y);
        if (x * controller.Speed.X < 0f)
            controller.SetForceHorizontal(0f);
        if (y * controller.Speed.Y < 0f)
            controller.SetForceVertical(0f);
        Bounce(x != 0f && _xCalm == 0, y != 0f && _yCalm == 0);
    }

    private void Bounce(bool x, bool y)
    {
        if ((!x && !y) || _character.Brain?.CurrentState is not { } state)
            return;

        foreach (var action in state.Actions)
        {
            if (action is not IBoundsBouncer bouncer)
                continue;

            bouncer.Bounce(x, y);
            if (x)
                _xCalm = CalmFrames;
            if (y)
                _yCalm = CalmFrames;
        }
    }
}

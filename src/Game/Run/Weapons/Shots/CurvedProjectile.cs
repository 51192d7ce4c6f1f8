namespace Drovane.Run.Weapons;

/// <summary>Flies an arc.</summary>
public sealed class CurvedProjectile : DrovaneProjectile
{
    private float _turn;

    [Authored("Degrees a second, counter-clockwise.")] public float Curvature { get; init; } = 1f;

    [Authored("Thrown to the left it turns the other way round, so that both sides see the same arc.")]
    public bool IsMirrored { get; init; }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _turn = 0f;
    }

    protected override void Movement(float seconds)
    {
        if (_turn == 0f)
            _turn = IsMirrored && Direction.X < 0f ? -Curvature : Curvature;
        SetDirection(UtilsMath.Rotate(Direction, _turn * seconds));
        base.Movement(seconds);
    }
}

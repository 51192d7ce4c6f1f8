using Drovane.Kit;

namespace Drovane.Run.Ai;

/// <summary>Keeps a companion beside its fighter, on the side to which that one looks, and out of walls and ceilings.</summary>
public sealed class CharacterFollowTarget : FollowTarget
{
    private const float Squeeze = 0.25f;

    private Controller _controller = null!;
    private Character? _character;
    private SceneObject? _known;
    private Character? _followed;
    private Vector2 _rightOffset;
    private bool _isOutOfTheWay;

    [Authored("Changes sides when the one it follows turns round.")] public bool UpdateOffsetOnTargetFacingChange { get; init; } = true;

    [Authored("Looks where the one it follows looks.")] public bool FaceTargetWhenFollowing { get; init; }

    [Authored("Its place while something above or below is in the way.")]
    public Vector2 CollisionTargetCenterOffset { get; init; } = new(0f, -0.25f);

    [Authored("Its place above the one it follows, when there is room.")]
    public Vector2 CollisionTargetTopOffset { get; init; } = new(0f, 1f);

    public void SetTarget(SceneObject? target)
    {
        if (target is not null)
            Target = target;
    }

    public void SetOffset(Vector2 offset) => Offset = _rightOffset = offset;

    public void StopFollowingTarget()
    {
        Target = null;
        SetOffset(default);
    }

    protected override void OnCreated()
    {
        (_controller, _character) = (Require<Controller>(), Get<Character>());
        _rightOffset = Offset;
    }

    protected override void Follow(SceneObject target, float seconds)
    {
        if (_known != target)
            (_known, _followed) = (target, target.Get<Character>());
        if (!_followed.Exists())
            return;

        var state = _controller.State;
        if (state.IsCollidingAbove || state.IsCollidingBelow)
        {
            Offset = CollisionTargetCenterOffset;
            _isOutOfTheWay = true;
            TryTopOffset(target);
        }
        if (state.IsCollidingLeft || state.IsCollidingRight)
            TryTopOffset(target);

        base.Follow(target, seconds);
        if (UpdateOffsetOnTargetFacingChange)
            ChangeSides(target);
    }

    private void ChangeSides(SceneObject target)
    {
        var side = _rightOffset * new Vector2(_followed!.IsFacingRight ? 1f : -1f, 1f);
        if (_isOutOfTheWay)
        {
            _isOutOfTheWay = IsBlocked(target, side, out _);
            if (_isOutOfTheWay)
                TryTopOffset(target);
        }
        if (!_isOutOfTheWay)
            Offset = side;
        if (FaceTargetWhenFollowing)
            _character?.Face(_followed.IsFacingRight ? Facing.Right : Facing.Left);
    }

    /// <summary>Above the one it follows, as high as the ceiling allows.</summary>
    private void TryTopOffset(SceneObject target)
    {
        if (!IsBlocked(target, CollisionTargetTopOffset, out var way))
            Offset = CollisionTargetTopOffset;
        else
        {
            var room = way - (_controller.Size.Y - Squeeze) - Squeeze;
            if (CollisionTargetCenterOffset.Y >= room)
                return;

            Offset = CollisionTargetTopOffset with { Y = room };
        }
        _isOutOfTheWay = true;
    }

    private bool IsBlocked(SceneObject target, Vector2 offset, out float way)
    {
        var isBlocked = Physics.CastBox(target.Position, _controller.Size, 0f, UtilsMath.Unit(offset),
            offset.Length() + _controller.Size.Y - Squeeze, _controller.PlatformMask, out var hit, solids: true);
        way = hit.Distance;
        return isBlocked;
    }
}

using Drovane.Kit;

namespace Drovane.Run.Weapons;

/// <summary>Draws a nozzle back into its gun where it would poke into a wall.</summary>
public sealed class NozzleRetraction : Component
{
    private Vector2 _rest;

    [Authored("From its middle to its tip.")] public float HalfLength { get; init; } = 0.25f;

    protected override void OnCreated() => _rest = Object.LocalPosition;

    protected override void OnLateUpdate(float seconds)
    {
        if (GetAbove<Character>() is not { } owner)
            return;

        var way = Object.Parent!.ToWorld(_rest + new Vector2(HalfLength, 0f)) - owner.Position;
        var isInWall = Physics.Ray(owner.Position, way, way.Length(), DrovaneLayerManager.ObstaclesNotOneWayLayerMask, out var hit);
        Object.LocalPosition = _rest - new Vector2(isInWall ? way.Length() - hit.Distance : 0f, 0f);
    }
}

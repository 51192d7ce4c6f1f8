using Drovane.Kit;

namespace Drovane.Run.Abilities;

/// <summary>The arrow that shows where a dash will go.</summary>
internal sealed class AimArrow(SceneObject? template, Character character)
{
    private readonly SceneObject? _arrow = template?.CopyInactive();

    public void Show(bool isShown, Vector2 way)
    {
        if (_arrow is null)
            return;

        _arrow.Position = character.Position;
        if (way != Vector2.Zero)
            _arrow.Rotation = MathF.Atan2(way.Y, way.X) * (180f / MathF.PI) - 90f;
        _arrow.Active = isShown;
    }
}

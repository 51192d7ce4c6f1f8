namespace Drovane.Engine;

/// <summary>Lets an object below a figure ride on one of its parts, as if fastened to it.</summary>
public sealed class Rider : Component
{
    private Figure? _figure;
    private Vector2 _restPosition;
    private float _restRotation;

    [Authored("The part it rides on.", Required = true)] public string Part { get; init; } = "";

    protected override void OnCreated()
    {
        _figure = GetAbove<Figure>();
        (_restPosition, _restRotation) = (Object.LocalPosition, Object.LocalRotation);
    }

    // Clips and animators have posed the figure by now.
    protected override void OnLateUpdate(float seconds)
    {
        if (_figure?.Part(Part) is not { } part || !Matrix3x2.Invert(_figure.DrawingToObject, out var toDrawing))
            return;

        var move = toDrawing * part.Pose * _figure.DrawingToObject;
        Object.LocalPosition = Vector2.Transform(_restPosition, move);
        Object.LocalRotation = _restRotation + MathF.Atan2(move.M12, move.M11) * (180f / MathF.PI);
    }
}

namespace Drovane.Engine;

/// <summary>Adds to an object's place instead of setting it, so that layouts and other movements go on.</summary>
internal abstract class AddingTween(SceneObject target, float seconds) : Tween(target, seconds)
{
    private Vector2 _added;

    private protected void Add(Vector2 shift)
    {
        if (shift == _added)
            return;

        Target!.LocalPosition += shift - _added;
        _added = shift;
    }
}

internal sealed class ShiftTween(SceneObject target, Vector2 by, float seconds) : AddingTween(target, seconds)
{
    private Vector2 _from;
    private Vector2 _to = by;

    private protected override void Begin() { }

    private protected override void BeginFrom() => (_from, _to) = (_to, _from);

    private protected override void Show(float part) => Add(part == 1f ? _to : Vector2.Lerp(_from, _to, part));
}

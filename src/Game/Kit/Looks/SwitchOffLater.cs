namespace Drovane.Kit;

/// <summary>Switches its object off after a while, which returns it to its pool.</summary>
public sealed class SwitchOffLater : Component
{
    private float _left = float.PositiveInfinity;

    public void Start(float seconds) => _left = seconds;

    protected override void OnUpdate(float seconds)
    {
        _left -= seconds;
        if (_left <= 0f)
            Object.Active = false;
    }

    protected override void OnDisabled() => _left = float.PositiveInfinity;
}

namespace Drovane.Screens.Run;

/// <summary>The room is out of focus while this screen is before it.</summary>
public sealed class BlursRoom : Component
{
    protected override void OnEnabled() => Camera.Main?.IsOutOfFocus = true;

    protected override void OnDisabled() => Camera.Main?.IsOutOfFocus = false;
}

namespace Drovane.Screens.Run;

/// <summary>Marks the pointer's choice. Keys bring a ring of their own, and two rings would be two choices.</summary>
public sealed class PointerRing : Component
{
    protected override void OnLateUpdate(float seconds) => Require<Widget>().Alpha = Ui.ShowsFocus ? 0f : 1f;
}

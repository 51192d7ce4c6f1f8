namespace Drovane.Screens.Run;

/// <summary>Calls as soon as the pointer or the key focus comes to its widget.</summary>
public sealed class Attention : Component
{
    [Authored("What it calls.", Required = true)] public Action? Call { get; set; }

    protected override void OnPointerEnter(PointerEvent e) => Call?.Invoke();

    protected override void OnSelected() => Call?.Invoke();
}

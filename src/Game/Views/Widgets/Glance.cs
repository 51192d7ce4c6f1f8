namespace Drovane.Views;

/// <summary>Tells that the pointer or the key focus has come to its widget, for screens that show more of it elsewhere.</summary>
public sealed class Glance : Component
{
    [Authored("What a glance calls.")] public Action? Noticed { get; set; }

    protected override void OnPointerEnter(PointerEvent e) => Noticed?.Invoke();

    protected override void OnSelected() => Noticed?.Invoke();
}

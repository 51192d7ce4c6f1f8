namespace Drovane.Views;

/// <summary>On a main button: moves verb and price down while a line above them says to what they apply.</summary>
public sealed class AimLine : Component
{
    private float? _usualTop;
    private bool _hasAim;

    [Authored("Says to what the verb applies. Empty where there is only one thing.", Required = true)] public Label? Aim { get; init; }
    [Authored("Verb and price.", Required = true)] public Widget? Line { get; init; }
    [Authored("Where they begin below it.")] public float Below { get; init; }

    protected override void OnStart() => _usualTop = Line!.Top;

    protected override void OnLateUpdate(float seconds)
    {
        var hasAim = Aim!.Visible && Aim.Shown.Length > 0;
        if (hasAim == _hasAim)
            return;

        _hasAim = hasAim;
        Line!.Top = _hasAim ? Below : _usualTop;
    }
}

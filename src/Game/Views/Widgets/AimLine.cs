namespace Drovane.Views;

/// <summary>On a main button: moves verb and price down while a line above them says to what they apply.</summary>
public sealed class AimLine : Component
{
    private float? _usualTop;
    private bool _hasAim;
    private DisabledButton? _disabled;

    [Authored("Says to what the verb applies. Empty where there is only one thing.", Required = true)] public Label? Aim { get; init; }
    [Authored("Says in its place why the button is grey.")] public Label? WhyNot { get; init; }
    [Authored("Verb and price.", Required = true)] public Widget? Line { get; init; }
    [Authored("The verb. It may be the reason itself, which then isn't said twice.")] public Label? Verb { get; init; }
    [Authored("Where they begin below it.")] public float Below { get; init; }

    protected override void OnStart()
    {
        _usualTop = Line!.Top;
        _disabled = Get<DisabledButton>();
    }

    protected override void OnLateUpdate(float seconds)
    {
        var reason = _disabled?.Reason;
        var isExplained = WhyNot is not null && !string.IsNullOrEmpty(reason) && reason != Verb?.Text;
        WhyNot?.Text = isExplained ? reason : null;
        Aim!.Alpha = isExplained ? 0f : 1f;

        var hasAim = isExplained || (Aim.Visible && Aim.Shown.Length > 0);
        if (hasAim == _hasAim)
            return;

        _hasAim = hasAim;
        Line!.Top = _hasAim ? Below : _usualTop;
    }
}

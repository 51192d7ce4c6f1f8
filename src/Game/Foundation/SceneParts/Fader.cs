namespace Drovane.Foundation;

/// <summary>Fades a widget whenever it is switched on.</summary>
public sealed class Fader : Component
{
    [Authored("What fades.", Required = true)] public Widget Target { get; init; } = null!;
    [Authored("Seconds before it begins.")] public float InitialDelay { get; init; } = 1f;
    [Authored("Seconds it takes.")] public float FadeDuration { get; init; } = 1f;
    [Authored("Alpha at first.")] public float FadeStart { get; init; } = 1f;
    [Authored("Alpha in the end.")] public float FadeTarget { get; init; }

    private Tween? _fade;

    protected override void OnEnabled()
    {
        Target.Alpha = FadeStart;
        _fade = Tween.Fade(Target.Object, FadeTarget, FadeDuration).Delay(InitialDelay);
    }

    protected override void OnDisabled() => _fade?.Kill();
}

namespace Drovane.Views;

/// <summary>Turns without end, also during a pause.</summary>
public sealed class LoadingIndicatorAnimate : Component
{
    [Authored("Seconds for one turn.")] public float FullRotationTime { get; init; } = 1f;
    [Authored("Degrees of one turn.")] public float Degrees { get; init; } = -360f;

    protected override void OnUpdate(float seconds) => Object.LocalRotation = (float)(Time.Real / FullRotationTime % 1d) * Degrees;
}

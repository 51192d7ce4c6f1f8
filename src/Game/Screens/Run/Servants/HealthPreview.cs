namespace Drovane.Screens.Run;

/// <summary>Shows again and again how a bar of health would grow or shrink.</summary>
public sealed class HealthPreview : Component
{
    // The rest of each round it holds still, so that the end can be read.
    private const float MovingShare = 0.5f;

    private double _start;

    [Authored("The health that is certain.", Required = true)] public Bar? CurrentHealthBar { get; init; }

    [Authored("Behind it: what is at stake.", Required = true)] public Bar? AnimatedHealthBar { get; init; }

    [Authored("The share of health now.")] public float From { get; set; }

    [Authored("The share afterwards.")] public float To { get; set; }

    [Authored("Seconds of one round.")] public float Seconds { get; init; } = 1.6f;

    protected override void OnEnabled() => _start = Time.Real;

    protected override void OnUpdate(float seconds)
    {
        var round = (float)((Time.Real - _start) / Seconds % 1d);
        var shown = float.Lerp(From, To, MathF.Min(round / MovingShare, 1f));
        (CurrentHealthBar!.Value, AnimatedHealthBar!.Value) = (MathF.Min(From, shown), MathF.Max(From, shown));
    }
}

using Drovane.Kit;

namespace Drovane.Run.Effects;

/// <summary>The room runs in slow motion for a moment when this appears.</summary>
public sealed class TimeSlower : Component
{
    [Authored("How fast time runs meanwhile.")] public float Scale { get; init; } = 0.25f;
    [Authored("For how long.")] public float Seconds { get; init; } = 1.2f;

    protected override void OnEnabled() => Bus.Raise(new TimeScaleEvent(Scale, Seconds));
}

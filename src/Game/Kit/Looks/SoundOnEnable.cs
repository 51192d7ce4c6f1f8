namespace Drovane.Kit;

/// <summary>Heard each time its object is switched on.</summary>
public sealed class SoundOnEnable : Component
{
    [Authored("What is heard.", Required = true)] public string Sound { get; init; } = "";

    protected override void OnEnabled() => Audio.PlayAt(Sound, Position);
}

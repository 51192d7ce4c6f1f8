using Drovane.Run.Combat;

namespace Drovane.Run.Rooms;

/// <summary>Sounds when its object breaks or goes away.</summary>
public sealed class SoundOnDeath : Component
{
    public enum Moment
    {
        OnHealthDeath = 0,
        OnDisable = 1,
    }

    [Authored("When.")] public Moment BehaviourType { get; init; }

    [Authored("The sound.", Required = true)] public string SoundId { get; init; } = "";

    protected override void OnStart()
    {
        if (BehaviourType == Moment.OnHealthDeath && Get<Health>() is { } health)
            health.OnDeath += Play;
    }

    // What goes with the whole room goes silently.
    protected override void OnDisabled()
    {
        if (BehaviourType == Moment.OnDisable && Object.Parent is null or { ActiveInScene: true })
            Play();
    }

    private void Play() => Audio.PlayAt(SoundId, Position);
}

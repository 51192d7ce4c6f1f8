namespace Drovane.Run.Effects;

/// <summary>A place that blows bubbles, for a hero who knows how.</summary>
public sealed class MagicBubbleSpawner : Component
{
    private float _waited;

    [Authored("Between two bubbles.")] public float IntervalSeconds { get; init; } = 1f;

    protected override void OnUpdate(float seconds)
    {
        _waited += seconds;
        if (_waited <= IntervalSeconds)
            return;

        _waited = 0f;
        DrovaneLevelManager.Player?.ForceSpawnMagicBubble(Position);
    }
}

using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

/// <summary>Gets smaller and faster with every hit.</summary>
public sealed class Melting : Component
{
    private Health _health = null!;
    private DrovaneCharacter _fighter = null!;
    private float _shown = 1f;

    [Authored("Its size with next to no health left, as a share.")] public float SmallestSize { get; init; } = 0.5f;

    [Authored("How much faster it is by then.")] public float FastestPace { get; init; } = 1.6f;

    [Authored("Grows and shrinks with it.", Required = true)] public SceneObject? Body { get; init; }

    protected override void OnCreated()
    {
        _health = Require<Health>();
        _fighter = Require<DrovaneCharacter>();
    }

    protected override void OnUpdate(float seconds)
    {
        var left = _health.MaximumHealth > 0 ? Math.Clamp((float)_health.CurrentHealth / _health.MaximumHealth, 0f, 1f) : 1f;
        if (left == _shown || Body is null)
            return;

        var before = SizeAt(_shown);
        _shown += Math.Clamp(left - _shown, -seconds, seconds);
        Body.LocalScale *= SizeAt(_shown) / before;
        _fighter.SetPace(PaceReason.Mood, 1f + (FastestPace - 1f) * (1f - _shown));
    }

    private float SizeAt(float health) => SmallestSize + (1f - SmallestSize) * health;
}

using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Parts of a fighter's look that go, one after the other, as its health falls.</summary>
public sealed class DivineWings : Component
{
    private Health? _health;
    private int _shownHealth = -1;

    [Authored("What goes when.")] public List<HealthThreshold> HealthThresholds { get; init; } = [];

    protected override void OnCreated() => _health = GetAbove<Health>();

    protected override void OnUpdate(float seconds)
    {
        if (_health is not { MaximumHealth: > 0 } health || health.CurrentHealth == _shownHealth)
            return;

        _shownHealth = health.CurrentHealth;
        var percent = (long)health.CurrentHealth * 100 / health.MaximumHealth;
        foreach (var threshold in HealthThresholds)
            foreach (var part in threshold.ObjectsToHide)
                part.Active = threshold.HealthAmount < percent;
    }
}

public sealed class HealthThreshold : Definition
{
    [Authored("Percent of the maximum.")] public int HealthAmount { get; init; }

    [Authored("Hidden from there down.")] public List<SceneObject> ObjectsToHide { get; init; } = [];
}

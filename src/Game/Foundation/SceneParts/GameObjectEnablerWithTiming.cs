namespace Drovane.Foundation;

/// <summary>An object that is there for a while.</summary>
public sealed class TimingItem : Definition
{
    [Authored("What comes and goes.", Required = true)] public SceneObject Object { get; init; } = null!;
    [Authored("Seconds until it comes.")] public float DelayBeforeActivation { get; init; }
    [Authored("Seconds until it goes.")] public float DelayBeforeDeactivation { get; init; }

    internal bool IsThereAt(float seconds) => DelayBeforeActivation <= seconds && seconds < DelayBeforeDeactivation;
}

/// <summary>Switches objects on and off at set times, counted anew whenever it is switched on.</summary>
public sealed class GameObjectEnablerWithTiming : Component
{
    [Authored("The objects and their times.")] public List<TimingItem> TimingItems { get; init; } = [];

    private float _currentTime;

    protected override void OnEnabled() => _currentTime = 0f;

    protected override void OnUpdate(float seconds)
    {
        var before = _currentTime;
        _currentTime += seconds;
        foreach (var item in TimingItems)
        {
            // Only when its time comes: whatever else switches the object keeps its say.
            var isThere = item.IsThereAt(_currentTime);
            if (isThere != item.IsThereAt(before) || before == 0f)
                item.Object.Active = isThere;
        }
    }

    protected override void OnDisabled()
    {
        foreach (var item in TimingItems)
            item.Object.Active = false;
    }
}

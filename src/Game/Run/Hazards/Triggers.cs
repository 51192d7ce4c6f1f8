using Drovane.Run.Breakables;
using Drovane.Run.Rooms;

namespace Drovane.Run.Hazards;

/// <summary>Wakes enemies that wait for somebody to come by. Once.</summary>
public sealed class EnemySpawnTrigger : Component
{
    private readonly List<EnemySpawner> _spawners = [];
    private bool _spawned;

    [Authored("The places from which they come.", Required = true)] public SceneObject SpawnerToTrigger { get; init; } = null!;

    [Authored("Who wakes them.")] public LayerMask TriggeringLayerMask { get; init; }

    public bool IsWaiting => !_spawned;

    protected override void OnTouchBegin(Collider other)
    {
        if (_spawned || !TriggeringLayerMask.Has(other.Object.Layer) || other.Object.Tag == "Decoy")
            return;

        _spawned = true;
        SpawnerToTrigger.GetAllBelow(_spawners);
        foreach (var spawner in _spawners)
            spawner.Spawn();
    }
}

/// <summary>Lets a thing fall when somebody enters the area beside it.</summary>
public sealed class SimulateOnTrigger : Component
{
    [Authored("The area.", Required = true)] public TriggerCollider Trigger { get; init; } = null!;

    [Authored("What falls.")] public Body? Body { get; init; }

    [Authored("Or what falls by its own gravity.")] public LevelObjectCustomGravity? CustomGravity { get; init; }

    protected override void OnEnabled() => Trigger.Entered += LetGo;

    protected override void OnDisabled() => Trigger.Entered -= LetGo;

    private void LetGo(Collider by)
    {
        if (CustomGravity is not null)
            CustomGravity.Enabled = true;
        else if (Body is not null)
            Body.Kinematic = false;
    }
}

/// <summary>Hands touches on to another object, as if that one had been touched.</summary>
public sealed class PropagateTriggerToParent : Component
{
    [Authored("The other.", Required = true)] public SceneObject Parent { get; init; } = null!;

    protected override void OnTouchBegin(Collider other) => Physics.Tell(Parent, other, begins: true);
}

/// <summary>A switch that is walked over: things come and go by turns.</summary>
public sealed class TogglingCollider : Component
{
    private bool _currentState;

    [Authored("Come with on and go with off.")] public List<SceneObject> ToggledObjects { get; init; } = [];

    [Authored("The switch when it is on.")] public SceneObject? EnabledVisualization { get; init; }

    [Authored("The switch when it is off.")] public SceneObject? DisabledVisualization { get; init; }

    [Authored("Heard when it goes on.")] public string EnableSfx { get; init; } = "";

    [Authored("Heard when it goes off.")] public string DisableSfx { get; init; } = "";

    [Authored("Begins switched on.")] public bool DefaultState { get; init; }

    [Authored("Who switches it.")] public LayerMask ActivatingObjectLayers { get; init; }

    protected override void OnStart() => Show(DefaultState);

    protected override void OnTouchBegin(Collider other)
    {
        if (!ActivatingObjectLayers.Has(other.Object.Layer) || other.Object.Tag == "Decoy")
            return;

        Show(!_currentState);
        Audio.PlayAt(_currentState ? EnableSfx : DisableSfx, Position);
    }

    private void Show(bool isOn)
    {
        _currentState = isOn;
        foreach (var o in ToggledObjects)
            o.Active = isOn;
        if (EnabledVisualization is not null)
            EnabledVisualization.Active = isOn;
        if (DisabledVisualization is not null)
            DisabledVisualization.Active = !isOn;
    }
}

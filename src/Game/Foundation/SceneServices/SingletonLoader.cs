namespace Drovane.Foundation;

/// <summary>Makes the objects of which a scene, or the whole game, needs one.</summary>
[Order(-900)]
public sealed class SingletonLoader : Component
{
    private const string TransientParentName = "TransientSingletons";
    private const string PersistentParentName = "PersistentSingletons";

    [Authored("Copied once for this scene.")] public List<SceneObject> TransientSingletonTemplates { get; init; } = [];
    [Authored("Copied once and kept when the scene changes.")] public List<SceneObject> PersistentSingletonTemplates { get; init; } = [];

    protected override void OnCreated()
    {
        var transient = FindOrCreate(TransientParentName);
        var persistent = FindOrCreate(PersistentParentName);
        persistent.Keep();
        TransientSingletonTemplates.ForEach(template => template.Copy(transient));
        PersistentSingletonTemplates.ForEach(template => template.Copy(persistent));
    }

    private static SceneObject FindOrCreate(string name) => Scenes.Named(name) ?? new SceneObject(name);
}

namespace Drovane.Run.Perks;

// Helpers with a place of their own in the room.
public sealed partial class DrovaneCharacterPerks
{
    private readonly List<SceneObject> _helpers = [];

    /// <summary>Brings one into the room, switched off. Null when there is no such template.</summary>
    public T? Bring<T>(string templateId) where T : Component
    {
        if (Assets.Template(templateId)?.CopyInactive(at: Character.Position) is not { } o || o.Get<T>() is not { } helper)
        {
            S.Log.Error($"DrovaneCharacterPerks: there is no {templateId} with a {typeof(T).Name}");
            return null;
        }

        _helpers.Add(o);
        return helper;
    }

    /// <summary>Another hero takes its place: all that its perks brought goes.</summary>
    public void CleanupSpawnedObjects()
    {
        foreach (var o in _helpers)
            o.Destroy();
        _helpers.Clear();
        foreach (var drone in Drones)
            drone.Object.Destroy();
        Drones.Clear();
    }
}

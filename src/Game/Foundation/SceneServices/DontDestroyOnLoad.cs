namespace Drovane.Foundation;

/// <summary>Lets its object survive changes of scenes.</summary>
public sealed class DontDestroyOnLoad : Component
{
    private static readonly HashSet<SceneObject> DestroyOnReloadObjects = [];

    [Authored("A game reload destroys the object.")] public bool DestroyOnReload { get; set; }

    public static void DestroyMarkedObjects()
    {
        foreach (var o in DestroyOnReloadObjects.ToArray())
            o.Destroy();
        DestroyOnReloadObjects.Clear();
    }

    public void SetDestroyOnReload()
    {
        DestroyOnReload = true;
        DestroyOnReloadObjects.Add(Object);
    }

    protected override void OnCreated()
    {
        Object.Keep();
        if (DestroyOnReload)
            SetDestroyOnReload();
    }

    protected override void OnDestroyed() => DestroyOnReloadObjects.Remove(Object);
}

namespace Drovane.Engine;

/// <summary>The loaded scenes, and searches through all that is active in them.</summary>
public static class Scenes
{
    private static readonly List<Scene> Loaded = [new("Start")];

    /// <summary>In order of loading.</summary>
    public static IReadOnlyList<Scene> All => Loaded;

    /// <summary>Takes whatever is made without a parent.</summary>
    public static Scene Active { get; set; } = Loaded[0];

    internal static Scene Kept { get; private set; } = new("Kept");

    /// <summary>An empty scene.</summary>
    public static Scene Create(string name)
    {
        var scene = new Scene(name);
        Loaded.Add(scene);
        return scene;
    }

    /// <summary>Loads a scene with a copy of the template of that name: beside the others, or in their place.</summary>
    public static SceneLoad Load(string name, bool add = false) => new(name, add);

    /// <summary>Destroys all objects of a scene. Done when they are taken apart.</summary>
    public static async Task Unload(Scene scene)
    {
        Clear(scene);
        await Wait.EndOfFrame;
    }

    public static T? First<T>() where T : class
    {
        for (var i = 0; i <= Loaded.Count; i++)
            foreach (var root in SceneAt(i).RootList)
                if (root.GetBelow<T>() is { } found)
                    return found;

        return null;
    }

    public static void FindAll<T>(List<T> found, bool inactive = false) where T : class
    {
        for (var i = 0; i <= Loaded.Count; i++)
            foreach (var root in SceneAt(i).RootList)
                root.GetAllBelow(found, inactive);
    }

    public static SceneObject? Named(string name) => Find(o => o.Name == name);

    public static SceneObject? Tagged(string tag) => Find(o => o.Tag == tag);

    /// <summary>Destroys everything that survived changes of scenes.</summary>
    public static void DropKept() => DestroyAll(Kept);

    internal static void Replace(Scene scene)
    {
        foreach (var old in Loaded.ToArray())
            if (old != scene)
                Clear(old);
        Stage.Prune();
        Active = scene;
        Ui.InputOn = true;
    }

    internal static void Clear(Scene scene)
    {
        DestroyAll(scene);
        Loaded.Remove(scene);
        if (Active == scene)
            Active = Loaded.Count > 0 ? Loaded[^1] : Create("Empty");
    }

    /// <summary>Back to one empty scene, for the next headless world.</summary>
    internal static void Reset()
    {
        DropKept();
        foreach (var scene in Loaded.ToArray())
            DestroyAll(scene);
        Life.EndFrame();
        Ui.Reset();
        Loaded.Clear();
        Kept = new("Kept");
        Active = Create("Start");
    }

    private static void DestroyAll(Scene scene)
    {
        // Those that stay hear that touches end; among those that go nobody cares.
        Touches.Leaving = scene;
        foreach (var root in scene.RootList.ToArray())
            root.Destroy();
        Touches.Leaving = null;
    }

    // Kept objects are searched last.
    private static Scene SceneAt(int index) => index < Loaded.Count ? Loaded[index] : Kept;

    private static SceneObject? Find(Predicate<SceneObject> test)
    {
        for (var i = 0; i <= Loaded.Count; i++)
            foreach (var root in SceneAt(i).RootList)
                if (FindBelow(root, test) is { } found)
                    return found;

        return null;
    }

    private static SceneObject? FindBelow(SceneObject o, Predicate<SceneObject> test)
    {
        if (!o.ActiveInScene)
            return null;

        if (test(o))
            return o;

        foreach (var child in o.ChildList)
            if (FindBelow(child, test) is { } found)
                return found;

        return null;
    }
}

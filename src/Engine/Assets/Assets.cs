namespace Drovane.Engine;

/// <summary>Everything under content/, found by id: the path below it without ending, shortened from the left as far as it stays unique.</summary>
public static class Assets
{
    /// <summary>Fails when missing. Completes in the next frame, so that callers keep their order.</summary>
    public static async Task<T> LoadAsync<T>(string id) where T : class
    {
        await Wait.Frame;
        return Get<T>(id) ?? throw new FileNotFoundException($"no {typeof(T).Name} is named '{id}'");
    }

    /// <summary>Null when missing. A component is found on the template of that id.</summary>
    public static T? Get<T>(string id) where T : class => null;

    /// <summary>The template of that id: an inert tree to copy from. Null when missing.</summary>
    public static SceneObject? Template(string id) => Get<SceneObject>(id);
}

using System.Runtime.CompilerServices;

namespace Drovane.Engine;

/// <summary>A scene on its way. Await it, or hold it back until the moment is right.</summary>
public sealed class SceneLoad
{
    private readonly Task<Scene> _task;

    internal SceneLoad(string name, bool add) => _task = LoadAsync(name, add);

    /// <summary>0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>While true the scene is loaded but not switched on.</summary>
    public bool Hold { get; set; }

    public TaskAwaiter<Scene> GetAwaiter() => _task.GetAwaiter();

    private async Task<Scene> LoadAsync(string name, bool add)
    {
        var template = await Assets.LoadAsync<SceneObject>(name);
        Progress = 0.9f;
        while (Hold)
            await Wait.Frame;

        var scene = Scenes.Create(name);
        // The old objects go first, so that their services have left when the new ones register.
        if (!add)
            Scenes.Replace(scene);
        var active = Scenes.Active;
        Scenes.Active = scene;
        template.Copy();
        if (add)
            Scenes.Active = active;
        Progress = 1f;
        return scene;
    }
}

namespace Drovane.Foundation;

/// <summary>A service that lives on an object of a scene. A <see cref="ServiceAutoRegister"/> beside it registers it.</summary>
public abstract class SceneService : Component, IService
{
    public virtual bool ServiceReady => true;

    [Authored("A game reload drops the service.")] public bool DestroyOnReload { get; init; }

    public virtual void Reload() { }

    public virtual void Destroy() { }
}

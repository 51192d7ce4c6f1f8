namespace Drovane.Run.Flow;

/// <summary>Hands out the templates of those who come into the rooms, by address, and makes them ready ahead of time.</summary>
public sealed class CoreGameAddressables : SceneService
{
    /// <summary>Null when nothing lies there.</summary>
    public SceneObject? GetPrefab(string? address) => string.IsNullOrEmpty(address) ? null : Assets.Template(address);

    /// <summary>Loads it, with all whom it refers to, while nobody waits for it.</summary>
    public async Task PreloadPrefabAsync(string address)
    {
        await Wait.Frame;
        GetPrefab(address);
    }
}

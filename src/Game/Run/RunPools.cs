namespace Drovane.Run;

/// <summary>Whatever comes and goes often in a room, by the id of its template. A pool is made when it is first asked for.</summary>
public static class RunPools
{
    /// <summary>Has copies ready before the fight needs them.</summary>
    public static void Prepare(string templateId, int size)
    {
        if (Assets.Template(templateId) is { } template)
            S.PoolManager?.CreatePoolIfNotExists(template, size, allowGrow: true);
        else
            S.Log.Error($"RunPools: there is no template {templateId}");
    }

    /// <summary>An active copy at that place. Null when there is no such template.</summary>
    public static SceneObject? Spawn(string templateId, Vector2 position, float scale = 1f) =>
        Find(templateId)?.Spawn((position, scale), static (o, at) =>
    {
        o.Position = at.position;
        o.LocalScale = new(at.scale);
    });

    /// <summary>An inactive copy to place and arm. What lacks the component that matters goes back.</summary>
    public static T? Take<T>(string templateId) where T : class
    {
        if (Find(templateId) is not { } copies || copies.Take() is not { } o)
            return null;

        if (o.Get<T>() is { } found)
            return found;

        copies.Return(o);
        return null;
    }

    public static ObjectPool? Find(string templateId)
    {
        if (S.PoolManager is not { } pools || templateId == "")
            return null;

        if (pools.GetPool(templateId) is { } known)
            return known;

        Prepare(templateId, 0);
        return pools.GetPool(templateId);
    }
}

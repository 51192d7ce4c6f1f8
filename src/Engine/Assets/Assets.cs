namespace Drovane.Engine;

/// <summary>Everything under content/, found by id.</summary>
public static class Assets
{
    /// <summary>Fails when missing. Completes in the next frame, so that callers keep their order.</summary>
    public static async Task<T> LoadAsync<T>(string id) where T : class
    {
        await Wait.Frame;
        return Get<T>(id) ?? throw new FileNotFoundException($"no {typeof(T).Name} is named '{id}'");
    }

    /// <summary>Null when missing.</summary>
    public static T? Get<T>(string id) where T : class => null;

    /// <summary>A plain text file; null when missing.</summary>
    public static string? Text(string id) => null;
}

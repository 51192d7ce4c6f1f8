namespace Drovane.Foundation;

/// <summary>Reads the file that says which versions of the game may still run.</summary>
public static class VersionChecker
{
    /// <summary>Fails with a <see cref="NoVersioningException"/>, whatever went wrong.</summary>
    public static async Task<string> GetOnlineVersionAsync(string url)
    {
        try
        {
            return await WebRequests.GetTextAsync(url);
        }
        catch (Exception error)
        {
            throw new NoVersioningException(error);
        }
    }
}

public sealed class NoVersioningException(Exception cause) : Exception(cause.Message, cause);

namespace Drovane.Social;

/// <summary>
/// The steps that a guild operation has passed, reported together at its end when the diagnostic is switched on. The README of this
/// folder's parent says how to read their codes.
/// </summary>
internal sealed class GuildTrail : IDisposable
{
    private const string Topic = "ExtraLogGuilds";

    public GuildTrail(string first) => Mark(first);

    public void Mark(string step) => S.ExtraLogger?.Log(Topic, step);

    public T Mark<T>(string step, T result)
    {
        Mark(step);
        return result;
    }

    public T Fail<T>(string step, string error, T result)
    {
        S.Log.Error(error);
        return Mark(step, result);
    }

    public void Dispose() => S.ExtraLogger?.Send(Topic);
}

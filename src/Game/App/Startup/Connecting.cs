namespace Drovane.App;

/// <summary>Tells analytics how long each service takes to come up, and which one never does.</summary>
internal static class Connecting
{
    public static async Task To(string service, Func<Task> connect)
    {
        S.Analytics.Start().Connect(service).Send(includePlayerState: false);
        await connect();
        S.Analytics.End().Connect(service).Send(includePlayerState: false);
    }
}

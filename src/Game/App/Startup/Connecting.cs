namespace Drovane.App;

/// <summary>Tells analytics how long each service takes to come up, and which one never does.</summary>
internal static class Connecting
{
    public static async Task To(string service, Func<Task> connect)
    {
        Report("start", service);
        await connect();
        Report("end", service);
    }

    private static void Report(string moment, string service) =>
        S.Analytics.AppendEventPart(moment).AppendEventPart("connect").AddParameter("service", service).Send(includePlayerState: false);
}

using Drovane.Embedded;
using Nakama;

namespace Drovane.Services;

/// <summary>The server inside the game, for an environment that names no other. It outlives reloads.</summary>
public sealed class EmbeddedServer : IService
{
    private const string FileName = "server.db";

    public EmbeddedServer(bool allowsDebugFunctions)
    {
        var clock = Time.Clock;
        Server = new LocalServer(new ServerSettings(() => clock.UtcNow, ModuleSettings(allowsDebugFunctions))
        {
            File = Settings.Get("Server.File") is { Length: > 0 } shared ? shared : Path.Combine(Machine.DataFolder, FileName),
            IsInline = PoolWork.IsInline,
            ReportError = Log.Error,
        });
    }

    public LocalServer Server { get; }

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    /// <summary>A throw-away twin plays through a start, so that all of it is compiled by the time the window is open.</summary>
    public static void Rehearse() => Task.Run(async () =>
    {
        using var twin = new LocalServer(new ServerSettings(() => DateTime.UnixEpoch, ModuleSettings(false)) { IsInline = true });
        var client = twin.NewClient();
        var session = await client.AuthenticateDeviceAsync(nameof(EmbeddedServer));
        await client.GetAccountAsync(session);
        await client.ReadStorageObjectsAsync(session, [new StorageObjectId { Collection = "PlayerData", Key = "PlayerModel0" }]);
        await client.ListNotificationsAsync(session, 1);
        await client.RpcAsync(session, "start_session", NakamaService.Seal("""{"deviceHash":0}"""));
    }).WrapErrors();

    public void Destroy() => Server.Dispose();

    private static Dictionary<string, string> ModuleSettings(bool allowsDebugFunctions) => new()
    {
        ["integrity"] = NakamaService.Integrity,
        ["debug"] = allowsDebugFunctions ? "true" : "false",
        ["residents"] = "true",
    };
}

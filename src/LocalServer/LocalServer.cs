using Microsoft.Data.Sqlite;
using Nakama;

namespace Drovane.Embedded;

/// <summary>Answers the client library inside the process: one request at a time in the order they came, each one transaction.</summary>
public sealed class LocalServer : IHttpAdapter, IDisposable
{
    private readonly ServerSettings _settings;
    private readonly Lock _serving = new();
    private readonly Lock _queueing = new();
    private Task _lastInQueue = Task.CompletedTask;
    private Store? _store;
    private Runtime? _runtime;
    private bool _isDisposed;

    public LocalServer(ServerSettings settings)
    {
        _settings = settings;
        // Opens while the game does other things. If that fails, the first request tries again and tells its caller.
        if (!settings.IsInline)
            Serve(() => true);
    }

    public ILogger? Logger { get; set; }

    /// <summary>Nothing here gets better by asking again.</summary>
    public TransientExceptionDelegate TransientExceptionDelegate => _ => false;

    public bool IsInline => _settings.IsInline;

    internal Presences Presences { get; } = new();

    internal Store Store => _store!;

    internal Runtime Runtime => _runtime!;

    public IClient NewClient() => new Client("http", "localhost", 7350, "local", this);

    public ISocketAdapter NewSocketAdapter() => new LocalSocket(this);

    /// <summary>Calls a function of <c>nk</c> as the server's operator would. Arguments and result are JSON.</summary>
    public Task<string> OperateAsync(string function, string arguments) =>
        Serve(() => new Nk(Store, JsonNode.Parse(arguments)!.AsArray()).Call(function)?.ToJsonString() ?? "null");

    public Task<string> SendAsync(string method, Uri uri, IDictionary<string, string> headers, byte[]? body, int timeoutSec,
        CancellationToken? userCancelToken)
    {
        var token = headers.TryGetValue("Authorization", out var authorization) ? authorization.Split(' ')[^1] : null;
        return Serve(() => new Routes(Store, Runtime).Answer(method, uri, token, body ?? []));
    }

    public void Dispose()
    {
        lock (_serving)
        {
            _isDisposed = true;
            Close();
        }
    }

    internal Task<T> Serve<T>(Func<T> work)
    {
        if (IsInline)
        {
            var answer = new Task<T>(() => ServeNow(work));
            answer.RunSynchronously(TaskScheduler.Default);
            return answer;
        }

        lock (_queueing)
        {
            var answer = _lastInQueue.ContinueWith(_ => ServeNow(work), CancellationToken.None,
                TaskContinuationOptions.RunContinuationsAsynchronously, TaskScheduler.Default);
            _lastInQueue = answer;
            return answer;
        }
    }

    private T ServeNow<T>(Func<T> work)
    {
        List<(LocalSocket Socket, string Text)> outbox = [];
        try
        {
            lock (_serving)
            {
                try
                {
                    ObjectDisposedException.ThrowIf(_isDisposed, this);
                    Open();
                    return Transact(work);
                }
                finally
                {
                    outbox = Presences.TakeOutbox();
                }
            }
        }
        catch (Refusal refusal)
        {
            throw new ApiResponseException(refusal.HttpStatus, refusal.Message, (int)refusal.Code);
        }
        finally
        {
            foreach (var (socket, text) in outbox)
                socket.Deliver(text);
        }
    }

    private void Open()
    {
        _store ??= StoreOn(Database.Open(_settings));
        if (_runtime is not null)
            return;

        var runtime = new Runtime(_settings, () => Store);
        _runtime = Transact(() =>
        {
            runtime.Initialize();
            return runtime;
        });
    }

    private Store StoreOn(Database database) => new(database, Presences, derivesUserIds: !IsInline);

    private T Transact<T>(Func<T> work)
    {
        var database = Store.Database;
        try
        {
            database.Run("BEGIN IMMEDIATE");
            return CommitAfter(work, database);
        }
        catch (Exception error) when (error is not Refusal)
        {
            Presences.TakeOutbox();
            if (error is SqliteException fault && Database.IsDamage(fault))
            {
                Close();
                _store = StoreOn(Database.StartAnew(_settings));
            }
            else
            {
                database.RollBack();
            }

            throw;
        }
    }

    private static T CommitAfter<T>(Func<T> work, Database database)
    {
        try
        {
            var result = work();
            database.Run("COMMIT");
            return result;
        }
        catch (Refusal)
        {
            // The real server, too, keeps what a function wrote before it refused.
            database.Run("COMMIT");
            throw;
        }
    }

    private void Close()
    {
        _store?.Database.Dispose();
        _store = null;
        _runtime = null;
    }
}

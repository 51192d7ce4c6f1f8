using System.Text.Json;
using Nakama;

namespace Drovane.Services;

/// <summary>The library reads any nonsense as an empty answer, which would pass for "nothing stored". This makes it an error.</summary>
internal sealed class CheckedAdapter(IHttpAdapter inner) : IHttpAdapter
{
    public TransientExceptionDelegate TransientExceptionDelegate => inner.TransientExceptionDelegate;

    public ILogger Logger
    {
        get => inner.Logger;
        set => inner.Logger = value;
    }

    public async Task<string> SendAsync(string method, Uri uri, IDictionary<string, string> headers, byte[] body, int timeoutSec,
        CancellationToken? userCancelToken)
    {
        var text = await inner.SendAsync(method, uri, headers, body, timeoutSec, userCancelToken);
        using var reply = JsonDocument.Parse(text);
        var isStorageRead = method == "POST" && uri.AbsolutePath.EndsWith("/storage", StringComparison.Ordinal);
        return reply.RootElement.ValueKind == JsonValueKind.Object && (!isStorageRead || ListsObjects(reply.RootElement))
            ? text
            : throw new InvalidDataException("CheckedAdapter: the server's reply has the wrong form");
    }

    // The server leaves an empty list out.
    private static bool ListsObjects(JsonElement reply) =>
        reply.TryGetProperty("objects", out var objects) ? objects.ValueKind == JsonValueKind.Array : reply.GetPropertyCount() == 0;
}

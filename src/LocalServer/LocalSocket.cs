using System.Text;
using System.Web;
using Nakama;

namespace Drovane.Embedded;

/// <summary>One player's realtime connection: his status and the chat.</summary>
internal sealed class LocalSocket(LocalServer server) : ISocketAdapter
{
    private const int LargestMessage = 8192;
    private const int UnknownMessage = 1;
    private const int BadInput = 3;

    private volatile Caller? _caller;
    private string _sessionId = "";

    public event Action? Connected;

    public event Action<string>? Closed;

    public event Action<ArraySegment<byte>>? Received;

    /// <summary>There is no line that could break.</summary>
    public event Action<Exception>? ReceivedError { add { } remove { } }

    public bool IsConnected => _caller is not null;

    public bool IsConnecting => false;

    public string? UserId => _caller?.UserId;

    public bool HasStatus { get; private set; }

    public async Task ConnectAsync(Uri uri, int timeout)
    {
        var query = HttpUtility.ParseQueryString(uri.Query);
        await server.Serve(() =>
        {
            server.Presences.Disconnect(this);
            _caller = Caller.OfToken(query["token"], server.Store.Accounts);
            _sessionId = server.Store.Database.NewId();
            HasStatus = bool.TryParse(query["status"], out var appearsOnline) && appearsOnline;
            server.Presences.Connect(this);
            return true;
        });
        Connected?.Invoke();
    }

    public async Task CloseAsync()
    {
        var wasConnected = await server.Serve(() =>
        {
            var caller = _caller;
            server.Presences.Disconnect(this);
            _caller = null;
            return caller is not null;
        });
        if (wasConnected)
            Closed?.Invoke("");
    }

    public Task SendAsync(ArraySegment<byte> buffer, bool reliable, CancellationToken canceller) =>
        buffer.Count > LargestMessage ? CloseAsync() : server.Serve(() =>
        {
            var envelope = Wire.Read(buffer);
            var reply = AnswerOrRefuse(envelope, _caller ?? throw new IOException("The socket is closed"));
            reply["cid"] = (string?)envelope["cid"];
            if (envelope["cid"] is not null)
                server.Presences.Answer(this, reply);
            return true;
        });

    public JsonObject Presence() => new() { ["userId"] = UserId, ["username"] = _caller?.Username, ["sessionId"] = _sessionId };

    public void Deliver(string text) => Received?.Invoke(Encoding.UTF8.GetBytes(text));

    private static JsonObject Error(int code, string message) =>
        new() { ["error"] = new JsonObject { ["code"] = code, ["message"] = message } };

    private static JsonObject Acknowledge(JsonObject message) => new() { ["channelMessageAck"] = message };

    private JsonObject AnswerOrRefuse(JsonObject envelope, Caller caller)
    {
        var kind = envelope.Select(member => member.Key).FirstOrDefault(name => name != "cid") ?? "";
        try
        {
            return Answer(kind, server.Runtime.Before("RtBefore:" + kind, caller, envelope)[kind] ?? new JsonObject(), caller);
        }
        catch (Refusal refusal)
        {
            return Error(BadInput, refusal.Message);
        }
    }

    private JsonObject Answer(string kind, JsonNode request, Caller caller)
    {
        var messages = server.Store.Messages;
        switch (kind)
        {
            case "statusUpdate":
                HasStatus = request["status"] is not null;
                return [];
            case "channelJoin":
                return Join(request, caller);
            case "channelLeave":
                server.Presences.Leave(request["channelId"].Name(), this);
                return [];
            case "channelMessageSend":
                return Acknowledge(messages.Send(JoinedChannel(request), request["content"].Document(), caller.UserId, caller.Username,
                    persist: true));
            case "channelMessageUpdate":
                return Acknowledge(messages.Update(JoinedChannel(request), request["messageId"].Id(), request["content"].Document(),
                    caller.UserId));
            case "channelMessageRemove":
                return Acknowledge(messages.Remove(JoinedChannel(request), request["messageId"].Id(), caller.UserId));
            default:
                return Error(UnknownMessage, "Not served");
        }
    }

    private JsonObject Join(JsonNode request, Caller caller)
    {
        var id = Channel.Build(caller.UserId, request["target"], request["type"].Number());
        Channel.RequireAccess(id, caller.UserId, server.Store.Groups);
        var others = server.Presences.Join(id, this, request["hidden"].Flag() ?? false);
        var channel = new JsonObject { ["id"] = id, ["groupId"] = Channel.GroupOf(id), ["self"] = Presence(), ["presences"] = others };
        return new() { ["channel"] = channel };
    }

    private string JoinedChannel(JsonNode request) => request["channelId"].Name() is var id && server.Presences.IsIn(id, this)
        ? id
        : throw new Refusal(Code.Invalid, "Join the channel first");
}

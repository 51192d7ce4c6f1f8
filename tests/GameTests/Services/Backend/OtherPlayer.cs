using Drovane.Services;
using Nakama;
using Newtonsoft.Json;

namespace Drovane.GameTests.Services;

/// <summary>Somebody else on a test game's server, who has no screens.</summary>
internal sealed class OtherPlayer
{
    private readonly TestGame _game;
    private readonly IClient _client = ServerHand.Server.NewClient();
    private readonly ISession _session;

    public OtherPlayer(TestGame game, string name)
    {
        _game = game;
        _session = game.World.Await(_client.AuthenticateDeviceAsync($"the-device-of-{name}"));
        game.Operate("accountUpdateId", Id, null, name);
    }

    public string Id => _session.UserId;

    public string FoundClosedGuild(string name) =>
        _game.World.Await(_client.CreateGroupAsync(_session, name, langTag: "INT", open: false)).Id;

    public ISocket JoinChat(string guildId)
    {
        var socket = Socket.From(_client, ServerHand.Server.NewSocketAdapter());
        _game.World.Await(socket.ConnectAsync(_session));
        _game.World.Await(socket.JoinChatAsync(guildId, ChannelType.Group));
        return socket;
    }

    public string Call(string function, object request) =>
        _game.World.Await(_client.RpcAsync(_session, function, NakamaService.Seal(JsonConvert.SerializeObject(request)))).Payload;
}

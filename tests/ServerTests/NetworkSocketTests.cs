using System.Net;
using System.Net.Sockets;
using Drovane.Services;

namespace Drovane.ServerTests;

public sealed class NetworkSocketTests
{
    [Fact]
    public async Task The_end_of_a_connection_is_told_before_the_next_one_is_asked()
    {
        using var server = Listen(out var address);
        var arriving = AcceptAsync(server);
        var socket = new NetworkSocket();
        var isClosed = false;
        socket.Closed += _ => isClosed = true;
        await socket.ConnectAsync(address, timeout: 30);
        await arriving;

        await socket.CloseAsync();

        Assert.True(isClosed);
    }

    [Fact]
    public async Task A_session_that_is_over_is_told_from_a_line_that_is_broken()
    {
        using var server = Listen(out var address);
        var refusing = RefuseAsync(server);

        var error = await Assert.ThrowsAsync<ApiResponseException>(() => new NetworkSocket().ConnectAsync(address, timeout: 30));
        await refusing;

        Assert.Equal((401, 16), (error.StatusCode, error.GrpcStatusCode));
    }

    private static HttpListener Listen(out Uri address)
    {
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        var port = ((IPEndPoint)free.LocalEndpoint).Port;
        free.Stop();
        var server = new HttpListener { Prefixes = { $"http://localhost:{port}/" } };
        server.Start();
        address = new Uri($"ws://localhost:{port}/");
        return server;
    }

    private static async Task AcceptAsync(HttpListener server) => await (await server.GetContextAsync()).AcceptWebSocketAsync(null);

    private static async Task RefuseAsync(HttpListener server)
    {
        using var response = (await server.GetContextAsync()).Response;
        response.StatusCode = (int)HttpStatusCode.Unauthorized;
    }
}

using System.Net;
using Drovane.Services;

namespace Drovane.GameTests;

/// <summary>The internet as the tests want it: a few files, and a switch to cut it off.</summary>
internal sealed class FakeWebServer : HttpMessageHandler, IInternetReachability
{
    private readonly HttpClient _clientBefore = WebRequests.Client;

    public FakeWebServer() => WebRequests.Client = new HttpClient(this);

    /// <summary>By address.</summary>
    public Dictionary<string, string> Files { get; } = [];

    public List<string> Asked { get; } = [];

    public bool IsInternetConfirmed { get; set; } = true;

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var url = request.RequestUri!.AbsoluteUri;
        Asked.Add(url);
        return Task.FromResult(Files.TryGetValue(url, out var text)
            ? new HttpResponseMessage { Content = new StringContent(text) }
            : new HttpResponseMessage(HttpStatusCode.NotFound));
    }

    protected override void Dispose(bool disposing)
    {
        WebRequests.Client = _clientBefore;
        base.Dispose(disposing);
    }
}

/*
 * Tests how web pictures are fetched, kept on disk and shown, without a network. The constructor
 * puts an HttpClient over the nested Server into the static WebRequests.Client and builds an Image
 * on a canvas. The service then works while the tests step the headless world, and they look at
 * the sprite, the files and the number of requests.
 */
using System.Net;

namespace Drovane.GameTests.Foundation;

public sealed class WebPictureTests : IDisposable
{
    /// <summary>
    /// The two dots check that the name of the stored file does not lead out of the Pictures
    /// folder.
    /// </summary>
    private const string Url = "https://files.example/../back.png";
    private static readonly byte[] OnePixel = Convert.FromBase64String(
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==");

    private readonly Headless _world = new();
    private readonly QuietWorld _services = new();
    /// <summary>
    /// The client is static and outlives the test, so Dispose puts this one back.
    /// </summary>
    private readonly HttpClient _clientBefore = WebRequests.Client;
    private readonly Server _server = new();
    private readonly Image _image;

    public WebPictureTests()
    {
        Time.Clock = _world.Clock;
        WebRequests.Client = new HttpClient(_server);
        _services.Add<IPlayerPrefs>(new ConcurrentPlayerPrefs());
        var canvas = new SceneObject("Canvas");
        canvas.Add(new Canvas());
        _image = new SceneObject("Image", canvas).Add(new Image());
    }

    public void Dispose()
    {
        WebRequests.Client = _clientBefore;
        _services.Dispose();
        _world.Dispose();
    }

    [Fact]
    public void Picture_is_downloaded_once()
    {
        new DownloadableAssetsService().PreloadImage(Url);
        // The key shows that the download has been recorded. Only then can a second service, which
        // shares nothing in memory with the first through this test, find the picture without
        // another request.
        StepUntil(() => S.PlayerPrefs.HasKey("Downloadables"));
        new DownloadableAssetsService().LoadImage(Url, _image);
        StepUntil(() => _image.Sprite is not null);

        Assert.Equal(1, _server.Requests);
        Assert.Equal(Vector2.One, _image.Sprite!.Size);
        Assert.Single(Directory.GetFiles(_services.PathOf("Pictures")));
    }

    /// <summary>
    /// The first two are no web addresses. The third is answered with 404 although its body is a
    /// real picture, and the fourth with 200 and a body that is only text.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("Icon_Soft")]
    [InlineData("https://files.example/missing.png")]
    [InlineData("https://files.example/text.txt")]
    public void Image_stays_as_it_is_without_a_picture(string url)
    {
        new DownloadableAssetsService().LoadImage(url, _image);
        _world.Run(1);
        Assert.Null(_image.Sprite);
        Assert.Empty(_world.Errors);
    }

    // Files are written in real time, however fast the world runs.
    private void StepUntil(Func<bool> test) => Assert.True(SpinWait.SpinUntil(() =>
    {
        // The world must be stepped between the checks, or work that waits for a step would not go
        // on.
        _world.Step();
        return test();
    }, TimeSpan.FromSeconds(10)));

    private sealed class Server : HttpMessageHandler
    {
        public int Requests { get; private set; }

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Requests++;
            var isThere = !request.RequestUri!.AbsolutePath.Contains("missing");
            var body = request.RequestUri.AbsolutePath.EndsWith(".png") ? OnePixel : "Hello"u8.ToArray();
            return Task.FromResult(new HttpResponseMessage(isThere ? HttpStatusCode.OK : HttpStatusCode.NotFound) { Content = new ByteArrayContent(body) });
        }
    }
}

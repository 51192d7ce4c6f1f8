using System.Net;

namespace Drovane.EngineTests;

public sealed class WebPictureTests : IDisposable
{
    private const string Png = "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==";

    private readonly Headless _world = new();
    private readonly HttpListener _server = new();
    private readonly string _address;
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();

    public WebPictureTests()
    {
        var free = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        free.Start();
        _address = $"http://localhost:{((IPEndPoint)free.LocalEndpoint).Port}/";
        free.Stop();
        _server.Prefixes.Add(_address);
        _server.Start();
        Task.Run(Serve);
    }

    public void Dispose()
    {
        _server.Stop();
        _world.Dispose();
        WebPictures.Folder = null;
        _folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData("picture", true)]
    [InlineData("text", false)]
    [InlineData("huge", false)]
    [InlineData("missing", false)]
    [InlineData("file:///etc/hostname", false)]
    [InlineData("picture.png", false)]
    public void Only_real_pictures_of_a_sane_size_come_from_the_web(string name, bool comes)
    {
        var address = name.Contains(':') || name.Contains('.') ? name : _address + name;
        Assert.Equal(comes ? Vector2.One : null, Load(address)?.Size);
    }

    [Fact]
    public void Picture_outlives_the_program_and_its_server()
    {
        WebPictures.Folder = _folder.FullName;
        Assert.NotNull(Load(_address + "picture"));
        Assert.Null(Load(_address + "text"));
        Assert.Single(_folder.GetFiles());

        _server.Stop();
        WebPictures.Clear();
        Assert.NotNull(Load(_address + "picture"));
    }

    [Fact]
    public void Picture_whose_file_a_power_cut_has_emptied_comes_again()
    {
        WebPictures.Folder = _folder.FullName;
        Assert.NotNull(Load(_address + "picture"));
        var file = Assert.Single(_folder.GetFiles()).FullName;
        File.WriteAllBytes(file, []);

        WebPictures.Clear();
        Assert.NotNull(Load(_address + "picture"));
        Assert.Equal(Convert.FromBase64String(Png), File.ReadAllBytes(file));
    }

    private WebPicture? Load(string address)
    {
        var loading = WebPictures.Get(address);
        SpinWait.SpinUntil(() => { _world.Step(); return loading.IsCompleted; }, TimeSpan.FromSeconds(20));
        return _world.Await(loading);
    }

    private async Task Serve()
    {
        while (_server.IsListening)
        {
            var context = await _server.GetContextAsync();
            var bytes = context.Request.Url!.AbsolutePath switch
            {
                "/picture" => Convert.FromBase64String(Png),
                "/text" => "<html>"u8.ToArray(),
                "/huge" => new byte[5 << 20],
                _ => null,
            };
            context.Response.StatusCode = bytes is null ? 404 : 200;
            try
            {
                context.Response.OutputStream.Write(bytes ?? []);
                context.Response.Close();
            }
            catch (HttpListenerException)
            {
                // The other side has heard enough.
            }
        }
    }
}

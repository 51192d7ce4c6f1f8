using System.IO.Compression;
using System.Net;
using Nakama;

namespace Drovane.Services;

/// <summary>The ways in which the client library can speak HTTP.</summary>
public static class HttpRequestAdapterFactory
{
    // A server that sends more talks nonsense, and must not fill the memory with it.
    private const int LargestAnswer = 8 << 20;

    public static IHttpAdapter Choose(int kind) => kind switch
    {
        0 => new HttpRequestAdapter(ClientWithGzip(decompression: false, compression: false)),
        1 => new HttpRequestAdapter(new HttpClient(new WebRequestsHandler()) { MaxResponseContentBufferSize = LargestAnswer }),
        2 => WithoutKeepAlive(),
        _ => throw new InvalidDataException($"HttpRequestAdapterFactory: there is no adapter {kind}"),
    };

    public static HttpClient ClientWithGzip(bool decompression, bool compression)
    {
        var handler = new HttpClientHandler();
        if (decompression && handler.SupportsAutomaticDecompression)
            handler.AutomaticDecompression = DecompressionMethods.GZip | DecompressionMethods.Deflate;
        return new HttpClient(compression ? new GZipHttpClientHandler(handler) : handler) { MaxResponseContentBufferSize = LargestAnswer };
    }

    public static IHttpAdapter WithoutKeepAlive()
    {
        var client = ClientWithGzip(decompression: false, compression: false);
        client.DefaultRequestHeaders.ConnectionClose = true;
        return new HttpRequestAdapter(client);
    }

    // The library sets the time-out of the client it is given, which throws once that client has sent anything.
    private sealed class WebRequestsHandler : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var copy = new HttpRequestMessage(request.Method, request.RequestUri) { Content = request.Content };
            foreach (var (name, values) in request.Headers)
                copy.Headers.TryAddWithoutValidation(name, values);
            return WebRequests.Client.SendAsync(copy, HttpCompletionOption.ResponseHeadersRead, cancellationToken);
        }
    }

    private sealed class GZipHttpClientHandler(HttpMessageHandler inner) : DelegatingHandler(inner)
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            if (request.Content is { } content && (request.Method == HttpMethod.Post || request.Method == HttpMethod.Put))
                request.Content = new GZipContent(content);
            return base.SendAsync(request, cancellationToken);
        }
    }

    private sealed class GZipContent : HttpContent
    {
        private readonly HttpContent _plain;

        public GZipContent(HttpContent plain)
        {
            _plain = plain;
            foreach (var (name, values) in plain.Headers.Where(header => header.Key != "Content-Length"))
                Headers.TryAddWithoutValidation(name, values);
            Headers.ContentEncoding.Add("gzip");
        }

        protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context)
        {
            await using var packed = new GZipStream(stream, CompressionMode.Compress, leaveOpen: true);
            await _plain.CopyToAsync(packed);
        }

        protected override bool TryComputeLength(out long length)
        {
            length = -1;
            return false;
        }
    }
}

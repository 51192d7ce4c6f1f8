using System.Text;

namespace Drovane.Foundation;

/// <summary>Fetches plain files from the web. Every answer but a successful one with content is an error.</summary>
public static class WebRequests
{
    private const long LargestAnswer = 64 << 20;

    /// <summary>Sends all requests; replaceable, so that tests need no network.</summary>
    public static HttpClient Client { get; set; } = new()
    {
        Timeout = TimeSpan.FromSeconds(30),
        MaxResponseContentBufferSize = LargestAnswer,
    };

    /// <summary>Fails with an <see cref="HttpRequestException"/>.</summary>
    public static async Task<byte[]> GetBytesAsync(string url)
    {
        try
        {
            using var answer = await Client.GetAsync(url);
            answer.EnsureSuccessStatusCode();
            var body = await answer.Content.ReadAsByteArrayAsync();
            return body.Length > 0 ? body : throw new HttpRequestException("Empty response");
        }
        catch (Exception error) when (error is TaskCanceledException or InvalidOperationException or UriFormatException)
        {
            throw new HttpRequestException(error.Message, error);
        }
    }

    /// <summary>Fails with an <see cref="HttpRequestException"/>.</summary>
    public static async Task<string> GetTextAsync(string url) => Encoding.UTF8.GetString(await GetBytesAsync(url));
}

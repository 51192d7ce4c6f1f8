using System.Text;

namespace Drovane.Model.Persistence;

/// <summary>
/// The encrypted file that holds the player. Texts are written one after the other on a pool thread; one that was
/// overtaken by a newer is left out.
/// </summary>
internal sealed class SaveFile(string path)
{
    private readonly Lock _writing = new();
    private string? _waiting;

    public DateTime LastWriteTime => File.GetLastWriteTimeUtc(path);

    public bool Exists => SafeFile.Exists(path);

    public void Write(string text)
    {
        if (Interlocked.Exchange(ref _waiting, text) is null)
            Task.Run(WriteWaiting).WrapErrors();
    }

    /// <summary>Writes the latest text, after the one that is being written.</summary>
    public void WriteWaiting()
    {
        lock (_writing)
            if (Interlocked.Exchange(ref _waiting, null) is { } text)
                S.DiskService.WriteAllBytes(path, S.Encryption.Encrypt(Encoding.UTF8.GetBytes(text)));
    }

    public T? Read<T>(Func<byte[], T?> parse) where T : class => SafeFile.Read(path, parse);

    public void Delete()
    {
        lock (_writing)
        {
            _waiting = null;
            SafeFile.Delete(path);
        }
    }
}

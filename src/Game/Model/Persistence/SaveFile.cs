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
    private volatile string? _unwritten;

    /// <summary>The last write failed, so the file is older than the game.</summary>
    public bool IsBehind => _unwritten is not null;

    public DateTime LastWriteTime => File.GetLastWriteTimeUtc(path);

    public bool Exists => SafeFile.Exists(path);

    public void Write(string text)
    {
        if (Interlocked.Exchange(ref _waiting, text) is null)
            Task.Run(WriteWaiting).WrapErrors();
    }

    /// <summary>Writes the latest text, after the one that is being written. A text that can't be written stays for the next try.</summary>
    public void WriteWaiting()
    {
        lock (_writing)
        {
            if ((Interlocked.Exchange(ref _waiting, null) ?? _unwritten) is not { } text)
                return;

            var data = Checksum.Append(S.Encryption.Encrypt(Encoding.UTF8.GetBytes(text)));
            _unwritten = S.DiskService.WriteAllBytes(path, data) ? null : text;
        }
    }

    public static string Decode(byte[] data) => Encoding.UTF8.GetString(S.Encryption.Decrypt(Checksum.Verify(data)));

    public T? Read<T>(Func<byte[], T?> parse) where T : class => SafeFile.Read(path, parse);

    public void SetAside()
    {
        lock (_writing)
        {
            _waiting = _unwritten = null;
            if (Exists)
                SafeFile.SetAside(path);
        }
    }

    public void Delete()
    {
        lock (_writing)
        {
            _waiting = _unwritten = null;
            SafeFile.Delete(path);
        }
    }
}

using System.Security.Cryptography;
using System.Text;

namespace Drovane.Services;

/// <summary>A random secret in a file of the data folder that only its owner can read.</summary>
public sealed class SecretFile(string fileName)
{
    private const int Digits = 64;

    public string FullPath { get; } = Path.Combine(Machine.DataFolder, fileName);

    public bool Exists => SafeFile.Exists(FullPath);

    public static string Digest(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Each host is given another password, so that no operator can use it at another's server.</summary>
    public string PasswordFor(string host) => Digest($"{ReadOrMake()}@{host}");

    /// <summary>Names the secret without giving it away.</summary>
    public string PublicId() => Digest("id:" + ReadOrMake())[..20];

    private static string? Parse(byte[] data) => Encoding.UTF8.GetString(data).Trim() is { Length: Digits } secret ? secret : null;

    private string ReadOrMake()
    {
        if (SafeFile.Read(FullPath, Parse) is { } known)
            return known;
        // One that is only locked for the moment must not be replaced.
        if (File.Exists(FullPath))
            throw new IOException($"SecretFile: '{fileName}' can't be read");

        var made = RandomNumberGenerator.GetHexString(Digits, lowercase: true);
        SafeFile.Write(FullPath, Encoding.UTF8.GetBytes(made + "\n"));
        return made;
    }
}

using System.Security.Cryptography;
using System.Text;

namespace Drovane.Data;

/// <summary>Copies of downloaded texts, which nobody but the game reads.</summary>
internal static class EncryptedFile
{
    public static string Read(string file) => Encoding.UTF8.GetString(S.Encryption.Decrypt(File.ReadAllBytes(file)));

    /// <summary>Null when there is no such file, or none that can be read; that one is thrown away.</summary>
    public static string? ReadOrDelete(string file)
    {
        if (!File.Exists(file))
            return null;

        try
        {
            return Read(file);
        }
        catch (Exception error) when (error is CryptographicException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"{Path.GetFileName(file)} is corrupt", error);
            SafeFile.TryDelete(file);
            return null;
        }
    }

    /// <summary>False when it can't be written; the file is then unchanged.</summary>
    public static bool Write(string file, string text) =>
        S.DiskService.WriteAllBytes(file, S.Encryption.Encrypt(Encoding.UTF8.GetBytes(text)));
}

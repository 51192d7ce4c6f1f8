using System.Buffers;
using System.Security.Cryptography;

namespace Drovane.Foundation;

/// <summary>
/// The cipher of everything the game stores for itself: AES-256 in CBC mode, the bare ciphertext without a header.
/// Key and vector are the same for all installations, because a save restored on another machine was encrypted here.
/// </summary>
public sealed class Encryption(byte[] key, byte[] vector) : IService
{
    public Encryption() : this(ReadSetting("Encryption.Key", 32), ReadSetting("Encryption.Vector", 16)) { }

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    public byte[] Encrypt(ReadOnlySpan<byte> data)
    {
        using var cipher = CreateCipher();
        return cipher.EncryptCbc(data, vector);
    }

    /// <summary>The same, after what the buffer holds already.</summary>
    public void Encrypt(ReadOnlySpan<byte> data, IBufferWriter<byte> to)
    {
        using var cipher = CreateCipher();
        to.Advance(cipher.EncryptCbc(data, vector, to.GetSpan(cipher.GetCiphertextLengthCbc(data.Length))));
    }

    /// <summary>Fails with a <see cref="CryptographicException"/> on damaged or foreign data.</summary>
    public byte[] Decrypt(ReadOnlySpan<byte> data)
    {
        using var cipher = CreateCipher();
        return cipher.DecryptCbc(data, vector);
    }

    // One for each call, so that any number of threads may work at once.
    private Aes CreateCipher()
    {
        var cipher = Aes.Create();
        cipher.Key = key;
        return cipher;
    }

    private static byte[] ReadSetting(string name, int length)
    {
        var bytes = new byte[length];
        if (Convert.TryFromBase64String(Settings.Get(name), bytes, out var read) && read == length)
            return bytes;

        throw new InvalidOperationException($"Encryption: the setting '{name}' must hold {length} bytes as Base64.");
    }
}

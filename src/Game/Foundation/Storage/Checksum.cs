using System.Buffers;
using System.Security.Cryptography;

namespace Drovane.Foundation;

/// <summary>
/// Tells whether encrypted data is still what was written. The cipher can't: a flipped bit only garbles some letters.
/// The sum is half a block long, so the length alone says whether there is one, and no damage to a byte can hide it.
/// </summary>
public static class Checksum
{
    private const int BlockLength = 16;
    private const int SumLength = 8;

    public static void Append(ArrayBufferWriter<byte> encrypted) => encrypted.Write(Sum(encrypted.WrittenSpan));

    /// <summary>The data without its sum. Data from before there were sums comes back as it is.</summary>
    public static ReadOnlySpan<byte> Verify(ReadOnlySpan<byte> stored)
    {
        if (stored.Length % BlockLength == 0)
            return stored;
        if (stored.Length > SumLength && Sum(stored[..^SumLength]).SequenceEqual(stored[^SumLength..]))
            return stored[..^SumLength];

        throw new InvalidDataException("the checksum is wrong");
    }

    private static ReadOnlySpan<byte> Sum(ReadOnlySpan<byte> data) => SHA256.HashData(data).AsSpan(0, SumLength);
}

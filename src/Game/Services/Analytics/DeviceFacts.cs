using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Drovane.Services;

/// <summary>What events say about the machine. Nothing in it names its owner.</summary>
public static class DeviceFacts
{
    /// <summary>The device's own id signs in, so only a digest of it is told.</summary>
    public static string PublicId => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Machine.DeviceId)))[..32];

    public static string Model => RuntimeInformation.RuntimeIdentifier;

    public static string OperatingSystem => RuntimeInformation.OSDescription;
}

using System.Runtime.InteropServices;

namespace Drovane.Services;

/// <summary>What events say about the machine. Nothing in it names its owner.</summary>
public static class DeviceFacts
{
    public static string Model => RuntimeInformation.RuntimeIdentifier;

    public static string OperatingSystem => RuntimeInformation.OSDescription;
}

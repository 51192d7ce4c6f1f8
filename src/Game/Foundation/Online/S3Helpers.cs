namespace Drovane.Foundation;

/// <summary>Names and addresses of the files that the game downloads: manifests, texts, the version file.</summary>
public static class S3Helpers
{
    // There is one set of files for all computers; the stored names begin like this.
    private const string PlatformKey = "android";

    public static string GetObjectKey(string prefix, string environment) => $"{prefix}-{environment}";

    public static string GetObjectKey(string prefix, string environment, string version) =>
        $"{prefix}-{environment}-{PlatformKey}-{version}";

    public static string GetSimpleObjectKey(string environment, string suffix) => $"{environment}-{PlatformKey}-{suffix}";

    /// <summary>The download address: on the content network where the bucket has a place there, else on the store itself.</summary>
    public static string? GetObjectUrl(string bucket, string? objectKey)
    {
        if (string.IsNullOrEmpty(objectKey))
            return null;

        var key = objectKey[0] == '/' ? objectKey[1..] : objectKey;
        return IsCloudFrontObject(bucket, key) && IsCloudFrontAllowed()
            ? Address("ContentNetwork.Address", NetworkHost(bucket), key)
            : Address("ObjectStore.Address", bucket, key);
    }

    /// <summary>Files under development change too often for the network's copies.</summary>
    public static bool IsCloudFrontObject(string bucket, string objectKey) =>
        !objectKey.Contains("develop", StringComparison.OrdinalIgnoreCase) && NetworkHost(bucket) != "";

    private static bool IsCloudFrontAllowed() =>
        Maybe.GameData?.GetConfig("Aws.AllowCloudFront", 1) != 0
        && Maybe.PlayerPrefs?.GetBool("AllowCloudFront", true) != false;

    private static string NetworkHost(string bucket) => Settings.Get("ContentNetwork.Host." + bucket);

    private static string Address(string setting, string host, string key) =>
        Settings.Get(setting).Replace("{host}", host).Replace("{key}", key);
}

namespace Drovane.App;

/// <summary>The addresses of the files that the start-up downloads.</summary>
internal static class StaticFiles
{
    public static string GameDataManifest => Address(S3Helpers.GetObjectKey("gd-split", Environment.Name, Machine.Version));

    public static string TextManifest => Address(S3Helpers.GetObjectKey("l10n", Environment.Name, Machine.Version));

    public static string LiveOps => Address(Environment.Name + "-liveops.json");

    public static string Version => Address(S3Helpers.GetSimpleObjectKey(Environment.Name, "version"));

    private static EnvironmentConfiguration Environment => S.EnvironmentConfigurationManager.ActiveConfiguration;

    /// <summary>Without a store of files there are no addresses, and the shipped content serves.</summary>
    public static bool ArePublished => Environment.S3Bucket != "";

    private static string Address(string key) => !ArePublished ? "" : S3Helpers.GetObjectUrl(Environment.S3Bucket, key) ?? "";
}

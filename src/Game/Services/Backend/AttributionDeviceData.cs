namespace Drovane.Services;

/// <summary>What goes to the server with an attribution id. A desktop tells no make, model, build or tracking status.</summary>
internal static class AttributionDeviceData
{
    public const string Platform = "PC";

    public static string AppIdentifier => S.EnvironmentConfigurationManager.ActiveConfiguration.BundleIdentifier;

    public static string OsVersion => Environment.OSVersion.Version.ToString();

    public static string Locale => Machine.Language.Replace('-', '_');

    public static Dictionary<string, object?> Describe(string attributionId)
    {
        var facts = new Dictionary<string, object?>
        {
            ["attribution_id"] = attributionId,
            ["p"] = Platform,
            ["i"] = AppIdentifier,
            ["app_v"] = Machine.Version,
            ["ve"] = OsVersion,
        };
        if (Locale != "")
            facts["lc"] = Locale;
        return facts;
    }
}

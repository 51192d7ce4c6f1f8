using Newtonsoft.Json;

namespace Drovane.Foundation;

/// <summary>The environments that this build can run against, and the one it does.</summary>
public sealed class EnvironmentConfigurations
{
    public List<EnvironmentConfiguration> Configurations { get; } = [];

    public string ActiveConfigurationName { get; set; } = "";

    /// <summary>Shown on the loading screen.</summary>
    public int BuildCode { get; set; }
}

/// <summary>A set of servers with its switches.</summary>
public sealed class EnvironmentConfiguration
{
    /// <summary>Begins the names of all files that belong to this environment.</summary>
    public string Name { get; set; } = "";

    /// <summary>Opens the debug menu and writes every log message.</summary>
    public bool DebugMenu { get; set; }

    public bool ShowFps { get; set; }

    public string BundleIdentifier { get; set; } = "";

    public string DisplayName { get; set; } = "";

    /// <summary>Purchases are reported when made.</summary>
    public bool TrackIaps { get; set; }

    public string FacebookId { get; set; } = "";

    public string AdjustId { get; set; } = "";

    public EnvironmentConfigurationAnalyticsAttribution AnalyticsAttribution { get; set; } = new();

    /// <summary>The game server is reached with TLS.</summary>
    public bool SecureConnection { get; set; }

    /// <summary>The host of the game server. Empty: the server that runs inside the game.</summary>
    public string BackendUrl { get; set; } = "";

    /// <summary>A secret, so it stands in the settings and never in this document.</summary>
    [JsonIgnore] public string ServerKey => Settings.Get($"Environment.{Name}.ServerKey");

    public bool UseRemoteBundles { get; set; }

    /// <summary>The store of the downloadable files. Empty: the game plays with the data and texts it ships with.</summary>
    public string S3Bucket { get; set; } = "";

    public string DeepLinkScheme { get; set; } = "";

    [JsonIgnore] public bool IsDevelopmentBuild => BundleIdentifier.EndsWith("dev", StringComparison.Ordinal);
}

public sealed class EnvironmentConfigurationAnalyticsAttribution
{
    public bool SendFirebaseAnalytics { get; set; }

    public bool SendAttribution { get; set; }

    public bool SendFacebookEvents { get; set; }
}

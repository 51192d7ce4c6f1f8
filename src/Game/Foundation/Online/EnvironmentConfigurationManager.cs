namespace Drovane.Foundation;

/// <summary>Knows which environment the game runs against.</summary>
public sealed class EnvironmentConfigurationManager : IService
{
    private const string ResourceName = "EnvironmentConfigurations";
    private const string DefaultConfigurationName = "develop";

    private readonly Lazy<EnvironmentConfigurations> _configurations;
    private readonly Lazy<EnvironmentConfiguration> _active;

    public EnvironmentConfigurationManager() : this(Load) { }

    public EnvironmentConfigurationManager(Func<EnvironmentConfigurations> load)
    {
        _configurations = new Lazy<EnvironmentConfigurations>(load);
        _active = new Lazy<EnvironmentConfiguration>(() =>
        {
            Log.Info("Active configuration name " + Configurations.ActiveConfigurationName);
            return ResolveConfigurationForBranch(Configurations.ActiveConfigurationName);
        });
    }

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    public EnvironmentConfigurations Configurations => _configurations.Value;

    public EnvironmentConfiguration ActiveConfiguration => _active.Value;

    /// <summary>The environment of that name, else the one for development.</summary>
    public EnvironmentConfiguration ResolveConfigurationForBranch(string branchName) =>
        Configurations.Configurations.Find(configuration => configuration.Name == branchName)
        ?? Configurations.Configurations.Find(configuration => configuration.Name == DefaultConfigurationName)
        ?? throw new InvalidDataException($"There is neither an environment '{branchName}' nor '{DefaultConfigurationName}'.");

    private static EnvironmentConfigurations Load() =>
        JsonSerialization.DeserializeObjectFromResources<EnvironmentConfigurations>(ResourceName)
        ?? throw new FileNotFoundException("No environment configurations");
}

namespace Drovane.Model.Features;

/// <summary>Switches set for this player alone, whatever the game data says.</summary>
public sealed class FeatureSwitchModel
{
    public Dictionary<string, bool> Features { get; set; } = [];

    public bool HasFeature(string feature) => Features.ContainsKey(feature);

    public bool IsFeatureEnabled(string feature) => Features[feature];

    public void AddFeature(string feature, bool enabled) => Features[feature] = enabled;
}

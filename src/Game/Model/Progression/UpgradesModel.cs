using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The stat upgrades the player bought, and the boost that lifts them all for a while.</summary>
public sealed partial class UpgradesModel
{
    public List<UpgradeItemModel> UpgradeModels { get; set; } = [];

    /// <summary>Drawn and paid for, but not shown to the player and applied yet.</summary>
    public string? UpgradeToBeLeveledUp { get; set; }

    [JsonProperty("BST")] public long BoostStartTime { get; set; }

    [JsonProperty("BD")] public long BoostDuration { get; set; }

    [JsonProperty("BN")] public bool ShowBoostNotification { get; set; }

    [JsonProperty("CSBN")] public bool CanShowBoostNotification { get; set; }
}

using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The stat upgrades the player bought, and the boost that lifts them all for a while.</summary>
public sealed partial class UpgradesModel : ISessionPart
{
    public List<UpgradeItemModel> UpgradeModels { get; set; } = [];

    /// <summary>Drawn and paid for, but not shown to the player and applied yet.</summary>
    public string? UpgradeToBeLeveledUp { get; set; }

    [JsonProperty("BST")] public long BoostStartTime { get; set; }

    [JsonProperty("BD")] public long BoostDuration { get; set; }

    [JsonProperty("BN")] public bool ShowBoostNotification { get; set; }

    [JsonProperty("CSBN")] public bool CanShowBoostNotification { get; set; }

    /// <summary>Level-ups bought, which decides the price of the next.</summary>
    public int GetNumberLevelUps() => UpgradeModels.Sum(upgrade => upgrade.Level);

    /// <summary>Adds upgrades that are new in the game data.</summary>
    public void StartSession()
    {
        foreach (var id in S.GameDataLoader.GameData.GetUpgradeUniqueIds())
            if (!UpgradeModels.Exists(upgrade => upgrade.Id == id))
                UpgradeModels.Add(new UpgradeItemModel(id, 0));
    }

    /// <summary>Raises the upgrade that was drawn and paid for. False when none was.</summary>
    public bool ApplyDrawnUpgrade()
    {
        if (UpgradeToBeLeveledUp is not { } id)
            return false;

        if (UpgradeModels.Find(upgrade => upgrade.Id == id) is { } known)
            known.Level++;
        else
            UpgradeModels.Add(new UpgradeItemModel(id, 1));
        UpgradeToBeLeveledUp = null;
        return true;
    }
}

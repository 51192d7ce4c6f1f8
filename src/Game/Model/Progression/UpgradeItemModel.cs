namespace Drovane.Model.Progression;

/// <summary>How far one of the stat upgrades has come.</summary>
public sealed partial class UpgradeItemModel(string id, int level)
{
    public string Id { get; set; } = id;

    public int Level { get; set; } = level;

    public int MasteryLevel { get; set; }

    /// <summary>Levels that mastery adds to the bought ones.</summary>
    public int MasteryBoostLevel { get; set; }

    public void ResetMastery()
    {
        MasteryLevel = 0;
        MasteryBoostLevel = 0;
    }
}

using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>How far one of the stat upgrades has come.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class UpgradeItemModel(string id, int level)
{
    private UpgradesData? _row;
    private int _levelOfRow = -1;

    [JsonProperty] public string Id { get; set; } = id;

    [JsonProperty] public int Level { get; set; } = level;

    [JsonProperty] public int MasteryLevel { get; set; }

    /// <summary>Levels that mastery adds to the bought ones.</summary>
    [JsonProperty] public int MasteryBoostLevel { get; set; }

    public CurrencyType MasteryCurrencyType => CurrencyType.MasteryPoint;

    /// <summary>Nothing lies above, not even for a boost.</summary>
    public bool IsMaxLevel => S.GameData.GetUpgradeData(Id, Level + 1) is null;

    /// <summary>What lies above can't be bought.</summary>
    public bool IsMaxLevelWithoutBoost => S.GameData.GetUpgradeData(Id, Level + 1) is { IsBoost: 1 };

    public int MaxLevel => S.GameData.Upgrades.Count(row => row.Id == Id);

    public bool IsMaxMasteryLevel => GetUpgradeMasteryEconomyData() is null;

    /// <summary>
    /// What the upgrade does now: with its mastery and, if asked for, with the boost. Null for one that does nothing yet.
    /// </summary>
    public UpgradesData? GetUpgradeData(bool allowBoostUse)
    {
        var level = (allowBoostUse && Level > 0 ? GetLevelWithBoost() : Level) + MasteryBoostLevel;
        if (level != _levelOfRow)
        {
            // Mastery and boost together may lead above the last step. That one still counts.
            _row = S.GameData.Upgrades.Where(row => row.Id == Id && row.Level <= level).MaxBy(row => row.Level);
            _levelOfRow = level;
        }

        return _row;
    }

    public int GetLevelWithBoost() => IsMaxLevel ? Level : Level + 1;

    /// <summary>The next step of mastery. Null when there is none.</summary>
    public UpgradeMasteryEconomyData? GetUpgradeMasteryEconomyData() => S.GameData.GetUpgradeMasteryEconomyData(MasteryLevel);

    public void UpgradeMastery()
    {
        if (GetUpgradeMasteryEconomyData() is not { } next)
            return;

        MasteryLevel++;
        MasteryBoostLevel = next.LevelBoost;
    }

    public void ResetMastery()
    {
        MasteryLevel = 0;
        MasteryBoostLevel = 0;
    }
}

using System.Globalization;
using System.Text.RegularExpressions;
using Drovane.Model.LiveOps;

namespace Drovane.Model.Rewards;

/// <summary>
/// The bonus on the last world the player has reached. Once the story is done, it moves on to the tower.
/// </summary>
public static partial class BonusRewardHelpers
{
    private const string Equipment = "equipment";
    private const string PlayerXp = "playerxp";
    private const string Soft = "soft";

    /// <summary>What a bonus is and how to show it. The icon is the name of a sprite.</summary>
    public readonly record struct Info(string? RewardId, int Percent, string? Icon, string? Reason);

    public static int GetLastWorldBonusId(int worldToCheck)
    {
        var last = S.PlayerModel.GetLastStoryWorldUnlockedId();
        return !S.PlayerModel.HasCompletedStory() || worldToCheck == last ? last : PlayerModel.TowerModeWorldId;
    }

    public static (string? RewardId, int Percent) GetBonusReward(int currentWorld, int rewardWorldId)
    {
        var bonus = S.GameData.GetConfig("BonusReward.LastWorld", "");
        if (currentWorld != rewardWorldId || bonus == "")
            return (null, 0);

        if (bonus.Replace("%", "").Split(':') is not [var kind, var amount]
            || !int.TryParse(amount, CultureInfo.InvariantCulture, out var percent))
        {
            S.Log.Error($"StartRoom: bonusReward not valid {bonus}");
            return (null, 0);
        }

        return (kind.ToLowerInvariant() switch
        {
            Soft => Soft,
            Equipment => Equipment,
            "xp" or PlayerXp => PlayerXp,
            _ => null,
        }, percent);
    }

    /// <summary>The bonus on the world being played.</summary>
    public static (string? RewardId, int Percent) GetBonusRewardLastWorld()
    {
        var world = S.PlayerModel.PlayedWorld;
        return GetBonusReward(world, GetLastWorldBonusId(world));
    }

    public static Info GetBonusRewardLastWorldInfo(int worldId)
    {
        var (rewardId, percent) = GetBonusReward(worldId, GetLastWorldBonusId(worldId));
        return GetReasonItemName(rewardId) is { } itemName
            ? new Info(rewardId, percent, GetIcon(rewardId), GetReason("LastWorld", percent, itemName))
            : default;
    }

    /// <summary>The bonus that the player could have now, and where.</summary>
    public static (Info Bonus, string Location, int WorldId) GetBonusRewardLastWorldInfo()
    {
        var worldId = GetLastWorldBonusId(S.PlayerModel.PlayedWorld);
        var location = S.Localization.GetText("BonusReward{Location}", GetWorldNameNoDigits(worldId));
        return (GetBonusRewardLastWorldInfo(worldId), location, worldId);
    }

    public static string GetReason(string reasonId, int rewardPercent, string itemName) =>
        S.Localization.GetText($"BonusReward.{reasonId}{{Bonus}}", GetGain(rewardPercent, itemName));

    public static string? GetReasonItemName(string? item) => item?.ToLowerInvariant() switch
    {
        Soft => S.Localization.GetText("Generic.Currency.Soft"),
        PlayerXp => S.Localization.GetText("Generic.Currency.PlayerXp"),
        Equipment => S.Localization.GetText("Feature.Equipment"),
        _ => null,
    };

    public static string GetReasonNoTranslation(string reasonText, int rewardPercent, string itemName) =>
        $"{reasonText}: {GetGain(rewardPercent, itemName)}";

    /// <summary>A bonus on equipment makes it drop more often. Null for other bonuses: they raise amounts.</summary>
    public static GachaRule? GetGachaRule(string? rewardId, int rewardPercent) =>
        rewardId == Equipment ? new GachaRule(rewardId, rewardPercent, 0) : null;

    // Not every bonus names what it raises.
    private static string GetGain(int percent, string itemName) => itemName == "" ? $"+{percent}%!" : $"+{percent}% {itemName}!";

    private static string GetIcon(string? rewardId) => rewardId switch
    {
        Soft => "Icon_Soft",
        PlayerXp => "PlayerXp",
        _ => "Icon_Equipment",
    };

    /// <summary>World names begin with their number.</summary>
    public static string GetWorldNameNoDigits(int worldId) =>
        WorldNumber().Replace(S.Localization.GetText($"Worlds.{worldId}.Name"), "");

    [GeneratedRegex("[0-9]+. ")]
    private static partial Regex WorldNumber();
}

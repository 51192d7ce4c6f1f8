using Drovane.Model.Features;
using Drovane.Model.Inventories;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;

namespace Drovane.Model.Run;

/// <summary>Says how much more a run will pay, and why. The bonuses are added to its rewards at the very end.</summary>
internal static class RunBonuses
{
    public static void Record(RewardListModel rewards, CoreGameModel run)
    {
        var player = S.PlayerModel;
        var lastWorld = BonusRewardHelpers.GetBonusRewardLastWorldInfo(player.PlayedWorld);
        rewards.AddBonus(lastWorld.RewardId, lastWorld.Percent, lastWorld.Reason);

        foreach (var skill in run.CharacterModel?.SkillTreeModel?.GetLearnedSkills() ?? [])
            if (skill.Effect == "PlayerXP")
                rewards.AddBonus(PlayerModel.PlayerXpId, skill.Value1, S.Localization.GetText("Core.Bonus.SkillTree"));

        RecordLiveOps(rewards, player.PlayedWorld);
        foreach (var boost in player.BoostsModel.Items)
            for (var i = 0; i < (boost.Type == BoostModel.TypeCoreGameReward ? boost.Amount : 0); i++)
                rewards.AddBonus(boost.Modifier, boost.Percent, boost.GetDescription());

        if (player.SkinsModel.GetWardrobeBonus(SkinBoostType.PlayerXp) is > 0 and var wardrobe)
            rewards.AddBonus(PlayerModel.PlayerXpId, wardrobe, BonusRewardHelpers.GetReasonNoTranslation(
                S.Localization.GetText("Popup.Skins.WardrobeBonus.Title"), wardrobe, NameOf(PlayerModel.PlayerXpId)));
    }

    private static void RecordLiveOps(RewardListModel rewards, int world)
    {
        foreach (var row in S.GameData.LiveOps)
        {
            if (row.Effect is not ("Soft" or "Hard" or "UpgradeMaterials" or "Crystals" or PlayerModel.PlayerXpId)
                || (row.Id is "EventBonus" or "PlayerAppreciation" && !FeatureSwitch.IsUnlocked("LiveEvents"))
                || !LiveOpsHelpers.CanApplyLiveOpsDataWhere(row, $"{world}"))
                continue;

            rewards.AddBonus(row.Effect, row.Value, row.Id == "EventBonus"
                ? BonusRewardHelpers.GetReasonNoTranslation(GetEventName(row.Info), row.Value, NameOf(row.Effect))
                : BonusRewardHelpers.GetReason(row.Id, row.Value, NameOf(row.Effect)));
        }
    }

    private static string NameOf(string item) => BonusRewardHelpers.GetReasonItemName(item) ?? "";

    private static string GetEventName(string eventId) => S.GameData.GetLiveEvent(eventId) is { } row
        ? S.Localization.GetText("Event.Name." + (row.TextId == "" ? row.Id : row.TextId))
        : "";
}

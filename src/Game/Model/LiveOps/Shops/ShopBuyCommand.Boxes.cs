using Drovane.Data;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

// Which box a pull opens: after so many without luck, a better one.
public sealed partial class ShopBuyCommand
{
    private const string Pity = "Pity";
    private const string Bonus = "Bonus";

    private static bool CanOpen(string box) => box.Contains(':') || S.GameData.GetGachaBox(box).Count > 0;

    private void OpenBox(ShopItemModel item, ShopItemData row, int pullIndex)
    {
        var gacha = S.PlayerModel.GachaModel;
        var box = ChooseBox(item, row);
        var rewards = gacha.GetGachaRewards(box, gachaRules: GetRules(box)) ?? new RewardListModel(box);
        if (row.Type == "GetAllToGetBonus")
            NoteCollected(item, box, rewards);

        if (pullIndex == 0)
            gacha.LastGachaResult = rewards;
        else
            gacha.LastGachaResult!.AddRewards(rewards, combineSameRewards: false);
        if (!item.FirstPurchased && item.CanShowFirstPurchaseReward())
        {
            item.FirstPurchased = true;
            gacha.LastGachaResult!.AddRewards(gacha.GetGachaRewards(box), combineSameRewards: false);
        }

        gacha.LastGachaResult!.ShopItemId = ShopItemId;
    }

    private static string ChooseBox(ShopItemModel item, ShopItemData row)
    {
        var box = row.Box;
        if (item.NumberToPity == 0)
        {
            box += Pity;
            item.ResetPityCounter();
        }
        else if (item.NumberToPity > 0)
            item.NumberToPity--;

        if (LiveOpsHelpers.FindLiveOpsThatCanBeApplied("Gacha", where: box) is { Info: "Replace" } replacement)
            box = replacement.Id;
        if (item.NumberTimesBoughtLifeTime == 0 && row.BoxFirstTime != "")
            box = row.BoxFirstTime;
        if (box == row.Box || CanOpen(box))
            return box;

        S.Log.Error($"GachaBox '{box}' not found. Giving the normal one.");
        return row.Box;
    }

    // The main prize of a banner comes more easily to those who have one already.
    private static List<GachaRule>? GetRules(string box)
    {
        var increase = S.GameData.GetConfig("BannerEquipment.MainReward.WeightIncreasePercent", 0);
        return increase >= 1 && box.EndsWith("BannerEquipment", StringComparison.Ordinal)
            ? [new GachaRule("BannerMainItem", 0, increase) { ApplyIfOwn = true }]
            : null;
    }

    private static void NoteCollected(ShopItemModel item, string box, RewardListModel rewards)
    {
        if (item.AlreadyCollected is null)
        {
            item.AlreadyCollected = [];
            item.CollectedAmount = S.GameData.GetGachaBox(box).Count;
            item.CollectedAmountBonus = S.GameData.GetGachaBox(box + Bonus).Count;
        }

        item.AlreadyCollected = [.. item.AlreadyCollected.Union(rewards.Rewards.Select(reward => reward.Id))];
    }
}

using Drovane.Data;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

public sealed partial class GachaModel
{
    /// <summary>Everything a box can hold, without amounts.</summary>
    public RewardListModel? GetPotentialGachaRewards(string? boxId)
    {
        if (boxId is null)
            return null;

        var rows = S.GameData.GetGachaBox(boxId);
        if (rows.Count == 0)
        {
            if (boxId.Contains(':'))
                return GetPotentialGachaRewardsFromList(boxId);

            S.Log.Error($"GachaBox '{boxId}' not found.");
            return null;
        }

        var list = new RewardListModel(rows[0].Id);
        AddPotentialRewards(rows, list, [boxId]);
        return list;
    }

    public RewardListModel? GetPotentialGachaRewardsFromList(string? itemsList)
    {
        if (itemsList is null)
            return null;

        var list = new RewardListModel();
        foreach (var entry in itemsList.Split(';').Where(entry => entry.Contains(':')))
        {
            var row = new GachaBoxData { Item = entry.Split(':')[0] };
            list.AddReward(GeneratePotential(row) ?? new RewardItemModel(entry), combineSameRewards: true);
        }

        return list;
    }

    private void AddPotentialRewards(List<GachaBoxData> rows, RewardListModel list, HashSet<string> opened)
    {
        foreach (var row in rows)
        {
            if (S.GameData.GetGachaBox(row.Item) is { Count: > 0 } childBox)
            {
                if (opened.Add(row.Item))
                    AddPotentialRewards(childBox, list, opened);
            }
            else if (CurrencyTypes.TryParse(row.Item, out _))
                list.AddReward(new RewardItemModel(row.Item, -1, 0), combineSameRewards: true);
            else
                list.AddReward(GeneratePotential(row), combineSameRewards: true);
        }
    }

    private RewardItemModel? GeneratePotential(GachaBoxData row)
    {
        foreach (var generator in _generators)
            if (generator.GeneratePotentialReward(row) is { } reward)
                return reward;
        return null;
    }
}

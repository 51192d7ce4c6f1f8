using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

/// <summary>Boosts taken in this run for watching ads, and the one on offer: a stat or an item.</summary>
public sealed class AdBoostModel : IStatsProvider
{
    public List<StatModifier> StatModifiers { get; set; } = [];

    /// <summary>Null while nothing is offered.</summary>
    public string? CurrentAdBoostId { get; set; }

    /// <summary>The boost on offer is an item and no stat.</summary>
    public bool IsGachaReward { get; set; }

    /// <summary>What each boost of that kind would give in this room.</summary>
    public Dictionary<string, RewardItemModel> CurrentAdBoostRewards { get; set; } = [];

    public List<StatModifier> GetStatModifiers() => StatModifiers;

    public void ResetCurrentAdBoost()
    {
        CurrentAdBoostId = null;
        CurrentAdBoostRewards.Clear();
    }

    /// <summary>Offers this boost, unless it is an item that no box gives here.</summary>
    public void SetCurrentAdBoost(string id)
    {
        ResetCurrentAdBoost();
        FillGachaBoxAdBoosts();
        // Events have boxes of their own, without a row among the boosts.
        IsGachaReward = S.GameData.GetAdBoost(id) is not { } row || GivesItem(row);
        if (!IsGachaReward || S.GameData.GetAdBoost(id) is null || CurrentAdBoostRewards.ContainsKey(id))
            CurrentAdBoostId = id;
        else
            IsGachaReward = false;
    }

    /// <summary>Gives the boost on offer.</summary>
    public void AddAdBoost()
    {
        if (CurrentAdBoostId is { } id)
        {
            if (IsGachaReward)
                S.PlayerModel.CoreGameModel?.CoreGameRewards?.AddReward(CurrentAdBoostRewards.GetValueOrDefault(id),
                    combineSameRewards: true);
            else if (S.GameData.GetAdBoost(id) is { } row)
                AddStats(row);
        }

        ResetCurrentAdBoost();
    }

    private void AddStats(AdBoostData row)
    {
        var world = RunLookups.MapAdBoostWorldIndex(row, S.PlayerModel);
        for (var i = 0; i < row.Effects.Count; i++)
            if (row.Effects[i] != ModifierTypes.None)
                StatModifiers.Add(new StatModifier(row.Effects[i], row.WorldEffects[world], row.EffectOperations[i], row.EffectTargets[i]));
    }

    private void FillGachaBoxAdBoosts()
    {
        if (S.GameData.GetEventSpecificAdBoostGacha() is { Count: > 0 } boxes)
        {
            for (var i = 0; i < boxes.Count; i++)
            {
                var given = new RewardListModel();
                S.PlayerModel.GachaModel.AddReward(boxes[i], given, GenerationType.Reward);
                if (given.Rewards is [var reward, ..])
                    CurrentAdBoostRewards[$"AdBoostGacha{i}"] = reward;
            }

            return;
        }

        foreach (var row in S.GameData.AdBoosts)
            if (GivesItem(row) && GetFromGachaBox(row.Id) is { } reward)
                CurrentAdBoostRewards[row.Id] = reward;
    }

    private static RewardItemModel? GetFromGachaBox(string id)
    {
        var box = id + S.PlayerModel.PlayedWorld;
        if (S.GameData.GetGachaBox(box).Count == 0)
        {
            S.Log.Warning($"No AdBoost gacha defined for {box}, using {id}0");
            box = id + "0";
        }

        var rewards = S.PlayerModel.GachaModel.GetGachaRewards(box)?.Rewards;
        if (rewards is [var reward])
            return reward;

        S.Log.Error($"Invalid gachabox config for {box}: " + (rewards is null ? "no gacha" : $"expected 1 reward but got {rewards.Count}"));
        return null;
    }

    private static bool GivesItem(AdBoostData row) => row.Effects.FirstOrDefault() == ModifierTypes.None;
}

using Drovane.Model.Rewards;

namespace Drovane.Run.Perks;

// Perks that pay coins for hits.
public sealed partial class DrovaneCharacterPerks
{
    private const int MostDropsOfOneKind = 15;

    private readonly List<RewardDrop> _drops = [];

    public bool IsJackpotPerk { get; set; }
    public int JackpotBaseChance { get; set; }

    public bool IsCashingIn { get; set; }

    public bool IsMidasBloodPerk { get; set; }
    public float MidasBloodGoldPerHp { get; set; }

    /// <summary>Books the prize of the jackpot and returns what shows it, switched off until it is placed.</summary>
    public IReadOnlyList<RewardDrop> CollectJackpot()
    {
        _drops.Clear();
        foreach (var reward in Run?.JackpotModel?.CurrentRewards?.Rewards ?? [])
            AddDrops(reward);
        Run?.JackpotModel?.CollectReward();
        return _drops;
    }

    /// <summary>The same for the coins of a hit.</summary>
    public IReadOnlyList<RewardDrop> CollectCashIn()
    {
        _drops.Clear();
        if (Run?.CashingInModel is not { } coins)
            return _drops;

        // Rooms have them ready, but the first one began before the hero had the perk.
        if (coins.CurrentReward is null)
            coins.RandomizeNextReward();
        AddDrops(coins.CurrentReward);
        coins.CollectReward();
        return _drops;
    }

    private void AddDrops(RewardItemModel? reward)
    {
        for (var i = 0; i < Math.Min(reward?.Amount ?? 0, MostDropsOfOneKind); i++)
        {
            if (RunPools.Take<RewardDrop>("CoreGameReward") is not { } drop)
                return;

            drop.Init(reward!.Id, reward.Rarity, 1, isFromCharacterGacha: false);
            _drops.Add(drop);
        }
    }
}

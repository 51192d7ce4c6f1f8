using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;

namespace Drovane.Model.Run;

/// <summary>Draws everything that a room will pay. The player gets it only for finishing the room.</summary>
internal sealed partial class RoomRewards(PlayerModel player, CoreGameModel run, RoomConfigurationData row)
{
    private const string EvilCloneShards = "EvilCloneShardDropEvilShard";
    private const string Ring = nameof(CurrencyType.Ring);

    private readonly LiveEventModel? _played = player.LiveEventsModel.PlayedLiveEventModel;
    private readonly LiveEventData? _event = player.LiveEventsModel.PlayedEventData;
    private readonly RewardListModel _rewards = run.CurrentRoomRewards!;
    private readonly StatsCalculator _stats = run.StatsCalculator ?? new StatsCalculator();

    /// <summary>The room is only reckoned. Nobody rests in it or meets a merchant.</summary>
    public bool IsRaid { get; init; }

    /// <summary>Neither the first room nor one for resting.</summary>
    private bool IsFight => !run.IsWorldFirstRoom && !run.IsAngelRoom;

    public void Roll()
    {
        // The first piece of equipment comes in a fixed room, and none before it.
        var waitsForFirstEquipment = !player.CanDropEquipment();
        player.EquipmentModel.GachaEnabled = !waitsForFirstEquipment;
        AddBoxes();
        AddEventRewards();
        AddPigCoin();
        player.EquipmentModel.GachaEnabled = true;
        if (waitsForFirstEquipment && player.ForceDropEquipment(run.CurrentRoomNumber) is { } first)
            _rewards.AddReward(new RewardItemModel(first, 0, 1), combineSameRewards: true);

        CapRings();
        GiveVeteranXp();
        AddPlayerXp();
        AddCoins();
        if (player.IsElementalTower)
            player.ElementalTowersModel.ApplyTowerTierRewardBonus(player.PlayedWorld, _rewards);
    }

    private void AddBoxes()
    {
        if (IsRaid && !IsFight)
            return;

        foreach (var box in row.GachaBoxId)
        {
            if (box == "" || (box == EvilCloneShards && player.SkinsModel.OwnSkin("Skin/Player/EvilClone")))
                continue;

            ElementalTowersModel.UpdateDailyDungeonCastleKeyCapRule(_event, run.GachaRules, run.CoreGameRewards, _rewards);
            _rewards.AddRewards(player.GachaModel.GetGachaRewards(Replace(box), gachaRules: run.GachaRules), combineSameRewards: false);
        }
    }

    private string Replace(string box)
    {
        if (LiveOpsHelpers.FindLiveOpsThatCanBeApplied("Gacha", where: box) is { Info: "Replace" } liveOps)
        {
            S.Log.Info($"Replacing Gacha box {box} with gacha box from liveops {liveOps.Id}");
            box = liveOps.Id;
        }

        var (mode, dynamicBox) = (player.IsSpeedRunModePlayed ? Mode.SpeedRun : GetMode()) switch
        {
            Mode.SpeedRun => ("Speedrun", LiveEventHelpers.GetSpeedrunDynamicGachaBoxId()),
            Mode.Gauntlet => ("Gauntlet", LiveEventHelpers.GetGauntletDynamicGachaBoxId()),
            Mode.Weekly => ("WeeklyEvent", LiveEventHelpers.GetWeeklyDynamicGachaBoxId()),
            _ => ("", ""),
        };
        if (box == "DynamicGacha" && dynamicBox != "")
        {
            S.Log.Info($"{mode}: Replacing Gacha box {box} with Gacha box {dynamicBox}");
            box = dynamicBox;
        }

        return ElementalTowersModel.IsSeasonalCastle(player.PlayedWorld)
            ? player.ElementalTowersModel.GetTowerBossRoomGachaBoxId(player.PlayedWorld, box)
            : box;
    }

    // Only so many rings can be won in one climb.
    private void CapRings()
    {
        if (!player.IsElementalTower || !IsFight || ElementalTowersModel.GetCurrentTowerData() is not { } tower)
            return;

        var left = tower.MaxRingsPerInstance - (run.CoreGameRewards?.GetAmountForItemId(Ring) ?? 0)
            - (player.ElementalTowersModel.GetCurrentTowerModel()?.RingsReceivedInInstance ?? 0);
        foreach (var rings in _rewards.Rewards.Where(reward => reward.Id == Ring).ToList())
        {
            rings.SetAmount(Math.Min(rings.Amount, left));
            left -= rings.Amount;
            if (rings.Amount < 1)
                _rewards.Rewards.Remove(rings);
        }
    }
}

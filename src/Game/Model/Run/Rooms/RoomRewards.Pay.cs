using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

// Experience, coins and now and then a gem. Some modes pay more, the further the player is.
internal sealed partial class RoomRewards
{
    private enum Mode
    {
        Story,
        Gauntlet,
        Weekly,
        SpeedRun,
        Tower,
    }

    private Mode GetMode() => GauntletHelpers.IsGauntletEvent(_event) ? Mode.Gauntlet
        : _event is { TabId: "Weekly" } ? Mode.Weekly
        : player.IsSpeedRunModePlayed ? Mode.SpeedRun
        : player.IsTowerModePlayed ? Mode.Tower
        : Mode.Story;

    // Heroes who have learned much begin the run a few levels up.
    private void GiveVeteranXp()
    {
        if (run.IsWorldFirstRoom && !IsMinigameEvent && !run.IsHordeMode)
            player.AddItem("CoreXp", _stats.GetStatAbsolute(ModifierTypes.StartRunCoreXp), -1, canOverflowSoftLimit: true,
                "start_room_veteran", run.CurrentRoomLevel);
    }

    private void AddPlayerXp()
    {
        var xp = run.DrawAmount(GrowWithFloor(row.PlayerXpMin), GrowWithFloor(row.PlayerXpMax));
        if (xp <= 0)
            return;

        xp = Grow(xp, GetMode() switch
        {
            Mode.Gauntlet => LiveEventHelpers.GetGauntletPlayerXpMultiplier(),
            Mode.Weekly => LiveEventHelpers.GetWeeklyPlayerXpMultiplier(),
            Mode.SpeedRun => LiveEventHelpers.GetSpeedrunPlayerXpMultiplier(),
            Mode.Tower => LiveEventHelpers.GetEndlessTowerPlayerXpMultiplier(),
            _ => 0f,
        });
        var amount = _stats.GetStat(ModifierTypes.BattlePlayerXp, xp);
        if (IsFight && run.PerkLevelUpModel?.Roll() == true)
            amount += amount.ApplyPercentage(_stats.GetStatPercentage(ModifierTypes.LevelUpPerkXpBonus));
        _rewards.AddReward(new RewardItemModel(PlayerModel.PlayerXpId, -1, amount), combineSameRewards: false);
    }

    private void AddCoins()
    {
        var coins = run.DrawAmount(row.SoftCurrencyMin, row.SoftCurrencyMax);
        if (coins <= 0)
            return;

        coins = Grow(coins, GetMode() switch
        {
            Mode.Gauntlet => LiveEventHelpers.GetGauntletSoftMultiplier(),
            Mode.Weekly => LiveEventHelpers.GetWeeklySoftMultiplier(),
            Mode.SpeedRun => LiveEventHelpers.GetSpeedrunSoftMultiplier(),
            Mode.Tower => LiveEventHelpers.GetEndlessTowerSoftMultiplier(),
            _ => 0f,
        });
        coins = _stats.GetStat(ModifierTypes.BattleCoins, coins);
        if (run.Perks.Contains("Hoarder") && S.GameData.GetPerk("Hoarder") is { EffectsStats: [var hoard, ..] })
            coins += coins.ApplyPercentage(hoard);
        coins += coins.ApplyPercentage(Math.Max(_stats.GetStatPercentage(ModifierTypes.SoftDropChance), 0));
        var skill = run.CharacterModel?.SkillTreeModel?.GetLearnedSkills().LastOrDefault(one => one.Effect == "CurrencyDrop")?.Value1 ?? 0;
        coins += (int)((long)coins * skill / 100);
        _rewards.AddReward(new RewardItemModel(nameof(CurrencyType.Soft), -1, coins), combineSameRewards: false);

        if (_stats.GetStatPercentage(ModifierTypes.BattleGems) is > 0 and var gems && run.Random.Next(10000) < gems)
            _rewards.AddReward(new RewardItemModel(nameof(CurrencyType.Hard), -1, 1), combineSameRewards: false);
    }

    private static int Grow(int amount, float multiplier) => multiplier == 0f ? amount : (int)((multiplier + 1f) * amount);

    private int GrowWithFloor(int xp) => !player.IsElementalTower ? xp
        : xp + xp * player.ElementalTowersModel.GetCurrentTowerFloor() * S.GameData.GetConfig("ElementalTower.XpLevelMultiplier", 0) / 100;
}

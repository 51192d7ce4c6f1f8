namespace Drovane.Model.MiniGames;

/// <summary>What a task of a mini-game event counts. Saved by number.</summary>
public enum MiniGameEventTaskTypes
{
    None = 0,
    Ad = 1,
    OpenGacha = 2,
    PlayTitan = 3,
    DailyLogin = 4,
    DefeatPiggy = 5,
    PlayWeeklyEvent = 6,
    SpendEnergy = 7,
    PlayWorlds = 8,
    SpendGems = 9,
    PlayBossDungeon = 10,
    DefeatBossCampaign = 11,
    KillEnemyCampaign = 12,
    OpenKeepsakeCrate = 13,
    FuseEquipment = 14,
}

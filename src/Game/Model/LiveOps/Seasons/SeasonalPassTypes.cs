/*
 * Names the tracks of the pass, the states of payment and the counters of its tasks.
 * SeasonalPassModel goes through the tracks to find waiting rewards, and turns its two paid flags
 * into one state. The counter names are plain text keys, so the same spelling has to be used
 * wherever a counter is raised or read.
 */
namespace Drovane.Model.LiveOps;

/// <summary>
/// A new track needs its own case in GetReward, HasTrack and GetCollected. The first two treat an
/// unknown one like Super, while GetCollected gives null, so its rewards would wait forever.
/// </summary>
public enum SeasonalPassTrackType
{
    Free = 0,
    Paid = 1,
    Super = 2,
}

/// <summary>
/// One state for two flags: GetSeasonalPassPaidState looks at PaidSuper first, so a player with
/// both is PaidSuper.
/// </summary>
public enum SeasonalPassPaidState
{
    NotPaid = 0,
    PaidNormal = 1,
    PaidSuper = 2,
}

/// <summary>The counters that tasks of the pass measure. Those that end in World or Event are followed by an id.</summary>
public static class DrovaneSeasonalPassConstants
{
    public const string TaskKillEnemy = "KillEnemy";
    public const string TaskKillEnemyWithElementCharacter = "KillEnemyElement";
    public const string TaskKillEnemyGolden = "KillGolden";
    public const string TaskKillEnemyFlying = "KillFlying";
    public const string TaskKillEnemyGround = "KillGround";
    public const string TaskKillEnemyMelee = "KillMelee";
    public const string TaskKillEnemyRanged = "KillRanged";
    public const string TaskKillEnemyUnderFire = "KillEnemyUnderFire";
    public const string TaskKillEnemyUnderIce = "KillEnemyUnderIce";
    public const string TaskKillEnemyUnderPoison = "KillEnemyUnderPoison";
    public const string KillEnemyUnderLightning = "KillEnemyUnderLightning";
    /// <summary>
    /// With the id 3 this becomes "KillEnemyWorld3".
    /// </summary>
    public const string TaskKillEnemyWorldX = "KillEnemyWorld";
    public const string TaskKillEnemyAnyEvent = "KillEnemyAnyEvent";
    public const string TaskKillEnemyEvent = "KillEnemyEvent";
    public const string TaskKillEnemyNoDamage = "KillEnemyNoDamage";
    public const string TaskKillBoss = "KillBoss";
    public const string TaskKillBossWorldX = "KillBossWorld";
    public const string TaskKillBossAnyEvent = "KillBossAnyEvent";
    public const string TaskKillBossEvent = "KillBossEvent";
    public const string TaskKillBossNoDamage = "KillBossNoDamage";
    public const string TaskKillBossNoDamageWorldX = "KillBossNoDamageWorld";
    /// <summary>
    /// Reads like TaskKillBossEvent followed by the id "BossDungeon", so a change to that prefix
    /// has to be made here too.
    /// </summary>
    public const string KillBossEventBossDungeon = "KillBossEventBossDungeon";
    public const string TaskPlayRun = "PlayRun";
    public const string TaskPlayEvent = "PlayEvent";
    public const string TaskPlayCampaign = "PlayCampaign";
    public const string TaskPlayTower = "PlayTower";
    public const string TaskPlayTitan = "PlayTitan";
    public const string TaskMaxTitanLevel = "MaxTitanLevel";
    public const string TaskPlayETower = "PlayETower";
    public const string TaskClearRoomsNoDamage = "ClearRoomsNoDamage";
    /// <summary>
    /// Many other counters begin with this text, such as ClearWorldEvent. A test for the prefix
    /// alone would take them for it.
    /// </summary>
    public const string TaskClearWordX = "ClearWorld";
    public const string TaskClearWorldHPAbove50P = "ClearWorldHPAbove50P";
    public const string TaskClearWorldMaxHits = "ClearWorldMaxHits";
    /// <summary>
    /// The closing World takes the id. Without it this would be TaskClearWorldMaxHits, which has
    /// none.
    /// </summary>
    public const string TaskClearWorldXMaxHits = "ClearWorldMaxHitsWorld";
    public const string TaskClearWorldAnyEvent = "ClearWorldAnyEvent";
    public const string TaskClearWorldEvent = "ClearWorldEvent";
    public const string TaskClearWorldCampaign = "ClearWorldCampaign";
    public const string TaskClearWorldCampaignHPAbove50P = "ClearWorldCampaignHPAbove50P";
    public const string TaskClearWordWithNotCommonSkin = "ClearWorldNotCommonSkin";
    public const string TaskClearAnyWeeklyHeroDungeon = "ClearAnyWeeklyHeroDungeon";
    public const string TaskCharacterPromote = "CharacterPromote";
    public const string TaskPetPromote = "PetPromote";
    public const string TaskTalkAngel = "TalkAngel";
    public const string TaskFindHiddenTreasure = "FindHiddenTreasure";
    public const string TaskGetPerk = "GetPerk";
    /// <summary>
    /// The same text as RareOfferFuseModel.FuseId, but a key of its own: neither has to follow the
    /// other.
    /// </summary>
    public const string TaskFuseEquipment = "Fuse";
    public const string TaskBuyFromMerchant = "BuyMerchant";
    public const string TaskCollectEventOneTimeReward = "CollectEventOneTimeReward";
    /// <summary>
    /// The text differs from the name, so search for both when looking for its uses.
    /// </summary>
    public const string TaskSpendEnergy = "BpSpendEnergy";
}

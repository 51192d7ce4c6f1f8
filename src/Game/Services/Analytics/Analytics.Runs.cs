/*
 * Builds the events about runs, rooms, worlds, perks, deaths and frame rates. The figures of an
 * ended run or room come in as a RunReport, which AddReport spreads over the event, while perks,
 * kills and continues are read from S.PlayerModel at the moment of the call. Call these methods
 * while CoreGameModel still describes the run in question: once it is null, they send null values
 * or an empty perk list. S.PlayerModel itself has to exist for them.
 */
using Drovane.Model.Rewards;
using Drovane.Model.Run;

namespace Drovane.Services;

/// <summary>How a run or a room ended, as it is reported.</summary>
public sealed record RunReport(EndCoreGameCommand.Result Result, int RoomNumber, string? RoomId, RewardListModel? Rewards,
    int CurrentHealth, int MaxHealth, int HealthHealed, long TimeSpent, int XpGained);

/// <summary>How well the machine kept up.</summary>
public readonly record struct FrameReport(float AverageFps, float MinFps, float MaxFps, bool IsControllerDetected);

public sealed partial class Analytics
{
    /// <summary>
    /// Carries no result; the overload with a report does, under the same "room" name part, so the
    /// verb before it has to tell the two apart.
    /// </summary>
    public Analytics Room(int roomNumber, string? roomId) => AppendEventPart("room")
        .AddParameter("room_number", roomNumber)
        .AddParameter("room_id", roomId)
        .AddPerks();

    /// <summary>
    /// AddReport already brings room_number and room_id, so adding them here too would log
    /// duplicates.
    /// </summary>
    public Analytics Room(RunReport report, int damageTaken) =>
        AppendEventPart("room").AddReport(report).AddPerks().AddParameter("dmg_taken", damageTaken);

    /// <summary>
    /// Adds the same name part as World(), so a chain uses one of the two:
    /// Complete().WorldMoreInfo(report) gives "complete_world".
    /// </summary>
    public Analytics WorldMoreInfo(RunReport report) => AppendEventPart("world")
        .AddParameter("continues_used", S.PlayerModel.ContinueUsed)
        .AddParameter("enemy_total_kills", S.PlayerModel.CoreGameModel?.EnemiesKilled)
        .AddReport(report);

    public Analytics WorldKillStats(RunReport report)
    {
        var state = S.PlayerModel.CoreGameModel?.RoomToRoomState;
        // Part of the player state goes in here already. If Send then adds the full state, each
        // name found in both keeps this value and logs an error.
        return AppendEventPart("worldkills")
            .AddParameter("enemy_hits", state?.EnemyHitCount)
            .AddParameter("enemy_hit_kills", state?.EnemyHitKillCount)
            .AddParameter("enemy_hit_damage", state?.EnemyHitDamageDealed)
            .AddReport(report)
            .AddParameters(PlayerState.GetPartial());
    }

    /// <summary>
    /// The casts drop the fraction, so 59.9 frames are reported as 59. Without player preferences
    /// low_q is 0, the same as when the setting is off.
    /// </summary>
    public Analytics TechStats(FrameReport frames, int numberSwipeDownUsed) => AppendEventPart("tech_stats")
        .AddParameter("avg_fps", (int)frames.AverageFps)
        .AddParameter("max_fps", (int)frames.MaxFps)
        .AddParameter("min_fps", (int)frames.MinFps)
        .AddParameter("swipe_down", numberSwipeDownUsed)
        .AddParameter("low_q", Maybe.PlayerPrefs?.GetBool("SettingsLowGraphicsQuality") == true ? 1 : 0)
        .AddParameter("cntrlr", frames.IsControllerDetected ? 1 : 0);

    /// <summary>
    /// With no borrowed character the level and stars are 0 and the lender's id is null, so the id
    /// tells such a run apart.
    /// </summary>
    public Analytics TitanRun(CoreGameModel run, int bossKilled, int bossHpLeft, int secondsLeft) => AppendEventPart("titan_run")
        .AddParameter("character_id", run.CharacterId)
        .AddParameter("loaning_player_id", run.BorrowedCharacter?.PlayerId)
        .AddParameter("borrowed_character_level", run.BorrowedCharacter?.Character?.Level ?? 0)
        .AddParameter("borrowed_character_stars", run.BorrowedCharacter?.Character?.Stars ?? 0)
        .AddParameter("boss_hp_left", bossHpLeft)
        .AddParameter("boss_level_cleared", bossKilled)
        .AddParameter("seconds_left", secondsLeft);

    /// <summary>A perk of a run, and what it was chosen from.</summary>
    public Analytics Perk(AddPerkCommand.PerkSources source, string selected, IEnumerable<string> offered) => AppendEventPart("perk")
        .AddParameter("type", source.ToString())
        .AddListParameter("offered", offered)
        .AddParameter("selected", selected)
        .AddPerks()
        .AddParameter("room_number", S.PlayerModel.CoreGameModel?.CurrentRoomNumber);

    /// <summary>Only the first reward is told.</summary>
    public Analytics PerkHoundReward(string perkId, RewardListModel? rewards)
    {
        // A null or empty reward list leaves hound_reward out; otherwise 50 of "Soft" with rarity
        // 1 reads "Soft, rarity: 1 x50".
        AppendEventPart("hound_perk_reward").AddParameter("hound_perk", perkId);
        return rewards?.Rewards.FirstOrDefault() is { } first
            ? AddParameter("hound_reward", $"{first.Id}, rarity: {first.Rarity} x{first.Amount}")
            : this;
    }

    /// <summary>
    /// Packs related figures into one parameter to count once against the limit: 80 of 100 health
    /// with 15 healed becomes "80,100,15". Loot reads like "Soft:50,Key:1" and is cut at 99
    /// characters, which can fall inside an entry.
    /// </summary>
    private Analytics AddReport(RunReport report) => AddParameter("result", report.Result.ToString().ToLowerInvariant())
        .AddParameter("room_number", report.RoomNumber)
        .AddParameter("room_id", report.RoomId)
        .AddParameter("hp_curr_max_healed", $"{report.CurrentHealth},{report.MaxHealth},{report.HealthHealed}")
        .AddParameter("xp_sc_gained", $"{report.XpGained},{report.Rewards?.GetAmountForItemId("Soft") ?? 0}")
        .AddParameter("time_spent", report.TimeSpent)
        .AddParameter("loot", Cut(string.Join(',', report.Rewards?.Rewards.Select(reward => $"{reward.Id}:{reward.Amount}") ?? [])));

    /// <summary>
    /// The ids are joined with commas and cut at 99 characters, so a long list loses its last
    /// perks.
    /// </summary>
    private Analytics AddPerks() => AddListParameter("perks", S.PlayerModel.CoreGameModel?.Perks ?? []);

    /// <summary>
    /// Coordinates are sent in thousandths as whole numbers, cut towards zero: 1.2345 becomes 1234.
    /// </summary>
    public Analytics PlayerDeath(int roomNumber, string? roomId, Vector2 position) => AppendEventPart("player_death")
        .AddParameter("room_number", roomNumber)
        .AddParameter("room_id", roomId)
        .AddParameter("coordinate_x", (int)(position.X * 1000f))
        .AddParameter("coordinate_y", (int)(position.Y * 1000f));
}

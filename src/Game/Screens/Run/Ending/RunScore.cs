using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Model.Run;
using Drovane.Social;

namespace Drovane.Screens.Run;

/// <summary>The head of the bill: where the run was played, and the figure that counts there.</summary>
public sealed class RunScore
{
    private readonly CoreGameModel _run;

    public RunScore(CoreGameModel run)
    {
        _run = run;
        var played = S.PlayerModel.LiveEventsModel.PlayedEventData;
        WorldCompletedName = FindName(played);
        if (played is null)
            return;

        RunTime = FindTime(played);
        (CollectableAmountText, CollectableSprite) = FindCount(played);
        IsHordeModeEvent = played.Category == "HordeMode";
        IsTitanEvent = CollectableAmountText is null && played.Category == "Titan";
        IsArenaPvP = CollectableAmountText is null && played.Category == "ArenaPvP";
        if (IsTitanEvent && S.PlayerModel.LiveEventsModel.Events.Get(played.Parent) is { } parent)
            GuildChestInfo = new GuildChestInfo(parent.Id, parent.StartTime);
    }

    public string WorldCompletedName { get; }

    public string? RunTime { get; }

    public string? CollectableAmountText { get; }

    public Sprite? CollectableSprite { get; }

    public bool IsHordeModeEvent { get; }

    public bool IsTitanEvent { get; }

    public bool IsArenaPvP { get; }

    /// <summary>The chest that the guild fills by beating this titan.</summary>
    public GuildChestInfo? GuildChestInfo { get; }

    public string TitanChestProgress => GuildChestInfo is not { } chest ? ""
        : chest.CurrentLevel > 0 ? $"{chest.ProgressText} ({chest.LevelWithMax})"
        : chest.CurrentLevelString;

    public int TitanPoints => IsTitanEvent ? _run.TitanTrophies : 0;

    public int TopRoomCleared => Math.Max(0, _run.CurrentRoomNumber - 1);

    public bool IsTopRoomScore => RunTime is null && CollectableAmountText is null && !IsTitanEvent && !IsArenaPvP;

    public string Figure => IsTitanEvent ? (TitanPoints + _run.TitanPointsExtra).FormatN0()
        : CollectableAmountText ?? RunTime ?? Texts.Get("Popup.GameOver.Room{Number}", TopRoomCleared);

    public Sprite? FigureIcon => IsTitanEvent ? AssetRepositoryConverters.GetIcon("TitanPoints")
        : CollectableSprite ?? (RunTime is null ? null : Assets.Get<Sprite>("Glyphs/Hourglass"));

    private string FindName(LiveEventData? played)
    {
        var player = S.PlayerModel;
        var name = WorldsConverter.GetPlayedWorldName();
        if (player.IsElementalTower)
            return Texts.Get("Popup.GameOver.ElementalTower{Name}{Floor}", WorldsConverter.GetWorldName(player.PlayedWorld),
                player.ElementalTowersModel.GetCurrentTowerFloor() + 1);
        if (player.IsTowerModePlayed)
            return Texts.Get("Popup.GameOver.Tower{Floor}", player.EndlessTowerModel.GetNormalisedTowerFloor() + 1);
        if (_run.TrialCoreGameModel is { } trial)
            return Texts.Get($"Popup.GameOver.World{{Number}}.TrialDifficulty.{(int)trial.TrialDifficulty}", name);
        return played is null ? Texts.Get("Popup.GameOver.World{Number}", name) : name;
    }

    private string? FindTime(LiveEventData played)
    {
        if (played.Leaderboard is not ("Time" or "TimeProgress"))
            return null;
        if (GauntletHelpers.IsGauntletEvent(played))
            return _run.GauntletRunModel is { FinalBossDefeated: true } gauntlet
                ? TimeHelpers.FormatTimeWatchWithMilliseconds(gauntlet.BossClearTimeMs)
                : null;

        var time = played.Category == "SpeedRun"
            ? TimeHelpers.FormatTimeWatchWithMilliseconds(_run.TimeInRun)
            : TimeHelpers.FormatTimeWatch(_run.TimeInRun);
        return played.Leaderboard == "Time" ? time : Texts.Get("Popup.League.LiveEvent.RoomTime{room}{time}", TopRoomCleared, time);
    }

    private (string? Text, Sprite? Icon) FindCount(LiveEventData played) => played.Leaderboard switch
    {
        "Collectable" => (_run.RoomToRoomState.CollectablesReceived.FormatN0(),
            AssetRepositoryConverters.GetIcon("Icon_" + played.Collectable)),
        "EnemiesKilled" => (_run.EnemiesKilled.FormatN0(), AssetRepositoryConverters.GetIcon("PerkCombo")),
        "DamageDealt" => (LiveEventHelpers.FormatDamageValue(_run.DamageCountdownEventModel?.DamageDealt ?? 0, 0, 2),
            AssetRepositoryConverters.GetIcon("Icon_DamageKilled")),
        _ => default,
    };
}

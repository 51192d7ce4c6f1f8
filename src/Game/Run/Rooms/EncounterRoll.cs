using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Model.Run;

namespace Drovane.Run.Rooms;

/// <summary>Whether a rare guest comes in the place of an enemy, and which.</summary>
internal static class EncounterRoll
{
    private const int Certain = 10000;

    /// <summary>False when nobody at all may come from there. No guest is null.</summary>
    public static bool TryChooseGuest(string encounter, Vector2 place, out SceneObject? guest)
    {
        guest = null;
        if (encounter == "" || Maybe.PlayerModel?.CoreGameModel is not { } run || S.GameData.GetRandomEncounter(encounter) is not { } row)
            return true;

        var key = GetKey(place);
        if (!run.CurrentRandomSpawnedEnemy.TryGetValue(key, out var address))
        {
            address = Draw(row, run);
            // Also that nobody comes, or a restart would bring another chance of a guest.
            if (row.SaveStateOnReload)
                run.CurrentRandomSpawnedEnemy[key] = address;
        }
        if (address == "")
            return true;
        if (!IsPrefabAllowedToSpawn(address))
            return false;

        guest = Assets.Template(address);
        if (guest is null)
            S.Log.Error($"Error: Prefab named {address} couldn't be loaded!");
        return guest is not null;
    }

    // Empty when nobody comes.
    private static string Draw(RandomEncounterData row, CoreGameModel run) =>
        row.Enemies.Count == 0 || Rng.Range(0, Certain) >= GetChance(row, run) ? ""
        : row.IsUniformInLevel ? DrovaneLevelManager.Instance!.GetUniformRandomEncounter(row)
        : Rng.Pick(row.Enemies);

    // Piggies would be a way to win time.
    private static bool IsPrefabAllowedToSpawn(string address) => !address.Contains("GoldenPiggy", StringComparison.Ordinal)
        || (!S.PlayerModel.IsSpeedRunModePlayed && S.PlayerModel.CoreGameModel is not { IsTrialPlayed: true });

    private static int GetChance(RandomEncounterData encounter, CoreGameModel run) =>
        Math.Max(GetChanceOfEvent(encounter, run), GetChanceOfMiniGame(encounter, run));

    // The lobby game has a task for this guest.
    private static int GetChanceOfMiniGame(RandomEncounterData encounter, CoreGameModel run) =>
        S.PlayerModel.LiveOpsModel.MiniGameEventModel?.GetRandomEncounter() is { } guest && guest.Id == encounter.Id
        && (guest.RoomInterval == 0 || run.CurrentRoomNumber % guest.RoomInterval == 0) ? guest.Probability * 100 : 0;

    // An event may bring the guest more often, and each rule of the moment for this guest doubles that.
    private static int GetChanceOfEvent(RandomEncounterData encounter, CoreGameModel run)
    {
        var player = S.PlayerModel;
        if (player.LiveEventsModel.GetEffectiveDetailData<RandomEncounterDetailData>() is not { } detail || detail.Id != encounter.Id
            || (detail.RoomInterval != 0 && run.CurrentRoomNumber % detail.RoomInterval != 0)
            || detail.Owner.LiveEventModelDetailsProgress is { MaxReached: true })
            return encounter.Probability;

        var chance = detail.Probability * 100;
        foreach (var row in S.GameData.LiveOps)
            if (row.Param == encounter.Id && LiveOpsHelpers.CanApplyLiveOpsDataWhere(row, $"{player.PlayedWorld}")
                && DrovaneLiveOpsHelpers.CanApplyLiveOpsDataType(row, run.CharacterId ?? ""))
                chance *= 2;
        return chance;
    }

    // Saved with the run: the same place meets the same guest after a restart.
    private static int GetKey(Vector2 place) => Bits(place.X) ^ (Bits(place.Y) << 2);

    private static int Bits(float value) => value == 0f ? 0 : BitConverter.SingleToInt32Bits(value);
}

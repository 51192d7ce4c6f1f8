using Drovane.Model.Timers;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

/// <summary>The castles, by world.</summary>
public sealed partial class ElementalTowersModel
{
    public const int WorldIdStart = 7000;
    public const int WorldIdEnd = 7999;
    public const int DarkCastleWorldId = 7900;

    public Dictionary<int, ElementalTowerModel> Towers { get; set; } = [];

    [JsonProperty("CRD")] public bool CastleFloorRestoreDone { get; set; }

    [JsonProperty("NN")] public List<ElementalTowerNotification> NewNotifications { get; set; } = [];

    /// <summary>Its key was found once, though it may have been spent since.</summary>
    [JsonIgnore] public bool IsDarkCastleUnlocked => S.PlayerModel.CurrencyInventory.Get(CurrencyType.EKeyBlack) is not null;

    public ElementalTowerModel GetOrCreateTowerModel(int worldId)
    {
        if (!Towers.TryGetValue(worldId, out var tower))
            Towers[worldId] = tower = new ElementalTowerModel();
        return tower;
    }
}

/// <summary>Where to go on in a castle that was left behind the checkpoint.</summary>
public enum CheckpointChoice
{
    None = 0,
    Continue = 1,
    Restart = 2,
}

/// <summary>Progress in one castle.</summary>
public sealed partial class ElementalTowerModel
{
    /// <summary>The floor to play next, from 0.</summary>
    [JsonProperty("CF")] public int CurrentFloor { get; set; }

    /// <summary>Null while no run is under way.</summary>
    [JsonProperty("M")] public List<string>? TeamMembers { get; set; }

    [JsonProperty("CM")] public int CurrentTeamMemberIndex { get; set; }

    [JsonProperty("NST")] public bool NeedToSelectTeam { get; set; }

    [JsonProperty("PF")] public bool HasPaidForFloor { get; set; }

    [JsonProperty("Ri")] public int RingsReceivedInInstance { get; set; }

    [JsonProperty("R")] public List<int> RewardFloorsCollected { get; set; } = [];

    /// <summary>Seasons completed.</summary>
    [JsonProperty("T")] public int Tier { get; set; }

    [JsonProperty("SS")] public long SeasonStartTime { get; set; }

    [JsonProperty("CO")] public bool Completed { get; set; }

    [JsonProperty("PR")] public List<PastRound<ElementalTowerProgress>> Past { get; set; } = [];

    /// <summary>Asked for before a run, and used up by it.</summary>
    [JsonIgnore] public CheckpointChoice PendingCheckpointChoice { get; set; }

    /// <summary>Ends the climb under way; the floor stays.</summary>
    public void ResetCurrentRun()
    {
        RunLogs.CastleFloor("CR-");
        TeamMembers = null;
        CurrentTeamMemberIndex = 0;
        NeedToSelectTeam = false;
        RingsReceivedInInstance = 0;
    }
}

public sealed record ElementalTowerProgress(int Tier, int Floor, bool Completed, List<int> FloorsRewarded);

/// <summary>Keys the player had when last told about them.</summary>
public sealed class ElementalTowerNotification(CurrencyType elementalKey, int keysAmount, bool canShowNotification)
{
    [JsonProperty("EK")] public CurrencyType ElementalKey { get; set; } = elementalKey;

    [JsonProperty("KA")] public int KeysAmount { get; set; } = keysAmount;

    [JsonProperty("N")] public bool CanShowNotification { get; set; } = canShowNotification;
}

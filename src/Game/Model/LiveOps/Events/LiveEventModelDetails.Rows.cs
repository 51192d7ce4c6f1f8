/*
 * Turns the game data rows of one event into typed details that the rest of the game can ask for.
 * InitData is the way in: it remembers the event, picks its rows by id, sets up the progress
 * counter and fills Details again through ReadDetails and Read. Nothing read here is saved, so
 * Details is empty and HasLuckyWheel is false until InitData has run.
 */
using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

// The rows of the event, read into what they mean. They are read anew after every load.
public sealed partial class LiveEventModelDetails
{
    /// <summary>
    /// These names are compared with the Type of a row by exact, case-sensitive match, so they must
    /// be spelled as in the game data.
    /// </summary>
    public const string DetailWheel = "Wheel";
    public const string DetailReward = "Reward";
    public const string DetailRewardIap = "RewardIap";
    public const string DetailRandomEncounter = "RandomEncounter";
    public const string DetailChance = "Chance";
    public const string DetailRoomInterval = "RoomInterval";
    public const string DetailEnemyGachaReward = "EnemyDrop";
    public const string DetailToxic = "Toxic";
    public const string DetailMaxRewardEvent = "MaxRewardEvent";
    public const string DetailMaxRewardRun = "MaxRewardRun";
    public const string DetailBoardGame = "BoardGame";
    public const string DetailProgressCurrency = "ProgressCurrency";
    public const string DetailProgressBlackBoard = "ProgressBB";
    public const string DetailProgressMax = "ProgressMax";
    public const string DetailProgressReset = "ProgressReset";
    public const string DetailProgressText = "ProgressText";
    public const string DetailProgressResetText = "ProgressResetText";

    private LiveEventModel? _liveEvent;

    public LiveEventModelDetails() { }

    public LiveEventModelDetails(string eventId, long eventStartTime)
    {
        // A progress object is made only for events that have a counter to follow. For the others
        // it stays null, which InitData allows for.
        if (GetDetailsData(eventId).Exists(row => row.Type is DetailProgressCurrency or DetailProgressBlackBoard))
            LiveEventModelDetailsProgress = new LiveEventModelDetailsProgress { ResetStartTime = eventStartTime };
    }

    [JsonIgnore] public List<LiveEventDetailData> DetailDatas { get; private set; } = [];

    [JsonIgnore] public List<BaseDetailData> Details { get; } = [];

    [JsonIgnore] public bool HasLuckyWheel { get; private set; }

    [JsonIgnore] public bool HasLiveEventRewards => DetailDatas.Exists(row => row.Type == DetailReward);

    public static List<LiveEventDetailData> GetDetailsData(string? eventId) =>
        S.GameData.LiveEventDetails.FindAll(row => row.Id == eventId);

    /// <summary>
    /// Can be called again for the same event: the rows are fetched anew and Details is rebuilt,
    /// while the saved progress is kept unless its period has run out.
    /// </summary>
    public void InitData(LiveEventModel liveEventModel)
    {
        _liveEvent = liveEventModel;
        DetailDatas = GetDetailsData(liveEventModel.Id);
        LiveEventModelDetailsProgress?.InitData(liveEventModel.Id);
        HasLuckyWheel = DetailDatas.Exists(row => row.Type == DetailWheel);
        // The list is reused, so without this a second call would hold each milestone twice and
        // count its rewards twice.
        Details.Clear();
        // Milestones go in ahead of the other kinds, and each group keeps the order of the game
        // data.
        ReadDetails(DetailDatas.FindAll(row => row.Type is DetailReward or DetailRewardIap));
        ReadDetails(DetailDatas.FindAll(row => row.Type is not (DetailReward or DetailRewardIap)));
    }

    /// <summary>The first of its kind that counts while this event is played.</summary>
    public T? GetFirstEffectiveDetailData<T>(string? playedEventId) where T : BaseDetailData
    {
        // Order decides when several details of a kind are effective: the earliest in Details
        // wins.
        foreach (var detail in Details)
            if (detail is T wanted && wanted.IsEffective(playedEventId))
                return wanted;
        return null;
    }

    public static bool IsEffective(BaseDetailData? detail, string? playedEventId) => detail?.IsEffective(playedEventId) == true;

    // Rows can come from the server: one that can't be read must not keep the player from the others.
    private void ReadDetails(List<LiveEventDetailData> rows)
    {
        // The try stands inside the loop, so a row with a bad number costs only itself. Other
        // kinds of exception still end the reading.
        foreach (var row in rows)
            try
            {
                if (Read(row) is { } detail)
                    Details.Add(detail);
            }
            catch (Exception error) when (error is FormatException or OverflowException)
            {
                S.Log.Error($"LiveEventDetails: event '{row.Id}', {row.Type} '{row.Detail}' '{row.Detail2}' '{row.Detail3}' can't be read");
            }
    }

    /// <summary>
    /// Null means that a row has no detail of its own, which is no error. Wheel rows, for example,
    /// only set HasLuckyWheel, and counter rows are read by LiveEventModelDetailsProgress.
    /// </summary>
    private BaseDetailData? Read(LiveEventDetailData row) => row.Type switch
    {
        DetailReward => new LiveEventRewardData(this, row),
        DetailRewardIap => new LiveEventRewardIapData(this, row),
        DetailRandomEncounter => ReadEncounter(row),
        DetailEnemyGachaReward => new EnemyGachaRewardData(this, row),
        DetailToxic => new ToxicData(this, row),
        DetailMaxRewardEvent or DetailMaxRewardRun => new ReplaceGachaRuleData(this, row),
        DetailBoardGame => new BoardGameDetailData(this, row),
        _ => null,
    };

    /// <summary>
    /// All encounter rows of an event fill one shared object. Only the row that creates it returns
    /// it; later ones return null so that it isn't added again. Three such rows make one entry in
    /// Details, filled three times.
    /// </summary>
    private RandomEncounterDetailData? ReadEncounter(LiveEventDetailData row)
    {
        var known = Details.OfType<RandomEncounterDetailData>().FirstOrDefault();
        var encounter = known ?? new RandomEncounterDetailData(this, row);
        encounter.Fill(row);
        return known is null ? encounter : null;
    }
}

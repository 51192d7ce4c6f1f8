/*
 * Holds what one live event offers and what the player has taken from it: milestones on a free and
 * a paid tier, the wheel, other typed details and a progress counter. InitData must run after
 * loading, because Details and the link to the event are not saved but built from the game data.
 * LiveEventRewardCanCollect is the test behind both GetNumberRewardsCollectable and
 * MailUncollectedRewards, and MarkCollected writes the index by which that test later turns a
 * reward down. ReadDetails makes the details row by row and leaves out those it can't parse.
 */
using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>Milestones and wheel of one live event.</summary>
public sealed class LiveEventModelDetails
{
    /// <summary>
    /// Types of rows in the game data, matched exactly and with regard to case. The progress names
    /// are also used by LiveEventModelDetailsProgress.InitData, so renaming one changes what both
    /// classes recognise.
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

    /// <summary>
    /// Set by InitData and null before it. MailUncollectedRewards needs it, as it is given no
    /// event.
    /// </summary>
    private LiveEventModel? _liveEvent;

    /// <summary>
    /// Null when the event has no counter to follow.
    /// </summary>
    [JsonProperty("P")] public LiveEventModelDetailsProgress? LiveEventModelDetailsProgress { get; set; }

    /// <summary>Pieces of the wheel that can be won only once, and were.</summary>
    [JsonProperty("LWI")] public List<int>? LuckyWheelCollectedIndices { get; set; }

    /// <summary>By tier (0 free, 1 paid), the milestones whose reward was collected.</summary>
    [JsonProperty("RCIT")] public Dictionary<int, List<int>>? LiveEventRewardsCollectedIndicesTiers { get; set; }

    /// <summary>
    /// Null until the first purchase. Tier 0 is never added, since HasPaid is already true for it.
    /// </summary>
    [JsonProperty("PTI")] public List<int>? PaidTiers { get; set; }

    /// <summary>Milestones collected before there were tiers.</summary>
    [JsonProperty("RCI")] public List<int>? LiveEventRewardsCollectedIndices { get; set; }

    // The milestones: a free line of rewards, and one to be paid for.

    /// <summary>The free line of rewards is everybody's.</summary>
    public bool HasPaid(int tier) => tier == 0 || PaidTiers?.Contains(tier) == true;

    /// <summary>
    /// Adding a tier twice leaves one entry, so a repeated call does no harm.
    /// </summary>
    public void AddPaidTier(int tier)
    {
        if (!HasPaid(tier))
            (PaidTiers ??= []).Add(tier);
    }

    /// <summary>
    /// A missing dictionary or tier gives null, and null == true is false, so nothing saved means
    /// not collected. The key must stay the one that MarkCollected writes, reward.Index.
    /// </summary>
    public bool IsLiveEventRewardCollected(LiveEventRewardData reward, int tier) =>
        LiveEventRewardsCollectedIndicesTiers?.GetValueOrDefault(tier)?.Contains(reward.Index) == true;

    /// <summary>The event's score has reached it.</summary>
    public static bool LiveEventRewardCompleted(LiveEventModel liveEventModel, LiveEventRewardData reward) =>
        (liveEventModel.IsGauntlet || S.PlayerModel.LeaguesModel.GetLeagueModel(liveEventModel.Id, createIfNotFound: false) is not null)
        && LiveEventModel.IsRewardCompleted(liveEventModel.GetCurrentRewardTrackScore(), reward.Target,
            liveEventModel.LiveEventData?.LeaderboardOption);

    /// <summary>
    /// An empty prize means that the milestone has nothing on this tier. The score comes last, so
    /// it is only looked up when the cheaper tests pass; an event that is neither a gauntlet nor
    /// has a league completes no milestone.
    /// </summary>
    public bool LiveEventRewardCanCollect(LiveEventModel liveEventModel, LiveEventRewardData reward, int tier) =>
        reward.GetReward(tier) != "" && HasPaid(tier) && !IsLiveEventRewardCollected(reward, tier)
            && LiveEventRewardCompleted(liveEventModel, reward);

    /// <summary>Counts as long as the milestones get harder: times get shorter, all other scores rise.</summary>
    public int GetNumberRewardsCollectable(LiveEventModel liveEventModel)
    {
        // An event without data is treated as one with rising scores.
        var isTime = liveEventModel.LiveEventData is { Category: LiveEventModel.CategorySpeedRun };
        var count = 0;
        var previous = 0L;
        foreach (var reward in Details.OfType<LiveEventRewardData>())
        {
            // Scores are compared with 0 at first, but a speed run has no earlier time yet, hence
            // the test for 0. With times of 300, 240 and 260 the loop ends at 260, because 260 is
            // easier than 240; that milestone and those after it are not counted.
            if (isTime ? previous != 0 && reward.Target > previous : reward.Target < previous)
                break;

            // Each tier counts by itself: a reached milestone with prizes on both tiers adds 2 if
            // the paid tier was bought, otherwise 1.
            for (var tier = 0; tier < LiveEventRewardTiersPrice.RewardTiersCount; tier++)
                if (LiveEventRewardCanCollect(liveEventModel, reward, tier))
                    count++;
            previous = reward.Target;
        }

        return count;
    }

    /// <summary>What was earned and not collected waits in the inbox.</summary>
    public void MailUncollectedRewards()
    {
        // Without InitData there is neither an event nor a milestone, so the call does nothing.
        if (_liveEvent is not { } liveEvent)
            return;

        foreach (var reward in Details.OfType<LiveEventRewardData>())
            for (var tier = 0; tier < LiveEventRewardTiersPrice.RewardTiersCount; tier++)
                if (LiveEventRewardCanCollect(liveEvent, reward, tier))
                {
                    // The text passed along tells tier, target and prize apart: tier 1 at a target
                    // of 500 begins with "Tier1-T500-R", followed by the prize.
                    var prize = reward.GetReward(tier);
                    LiveEventMessageBoxHelpers.AddLeftoverInboxMessage(liveEvent, prize, $"Tier{tier}-T{reward.Target}-R{prize}");
                    // Marked at once, so that a second call mails nothing again and the player
                    // can't also collect the reward from the event.
                    MarkCollected(reward, tier);
                }
    }

    /// <summary>
    /// Doesn't check whether the reward may be collected or already was; callers ask
    /// LiveEventRewardCanCollect first, as the mailing does.
    /// </summary>
    public void MarkCollected(LiveEventRewardData reward, int tier)
    {
        var collected = LiveEventRewardsCollectedIndicesTiers ??= [];
        // Lists are made on first use, so a tier from which nothing was collected has no entry.
        if (!collected.TryGetValue(tier, out var indices))
            collected[tier] = indices = [];
        indices.Add(reward.Index);
    }

    // The rows of the event, read into what they mean. They are read anew after every load.

    public LiveEventModelDetails() { }

    public LiveEventModelDetails(string eventId, long eventStartTime)
    {
        // Looks straight into the game data, because DetailDatas is still empty while the object
        // is being made. The first period starts with the event.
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
    /// Everything that depends on the rows is replaced here, while collected indices and paid tiers
    /// stay untouched.
    /// </summary>
    public void InitData(LiveEventModel liveEventModel)
    {
        _liveEvent = liveEventModel;
        DetailDatas = GetDetailsData(liveEventModel.Id);
        LiveEventModelDetailsProgress?.InitData(liveEventModel.Id);
        // Taken from the raw rows, since Read makes no detail for a wheel.
        HasLuckyWheel = DetailDatas.Exists(row => row.Type == DetailWheel);
        // Details is never replaced, only refilled; skipping this would double the milestones on a
        // second call.
        Details.Clear();
        // Milestones are read before all other kinds, so they stand first in Details, whatever the
        // order of the rows.
        ReadDetails(DetailDatas.FindAll(row => row.Type is DetailReward or DetailRewardIap));
        ReadDetails(DetailDatas.FindAll(row => row.Type is not (DetailReward or DetailRewardIap)));
    }

    /// <summary>The first of its kind that counts while this event is played.</summary>
    public T? GetFirstEffectiveDetailData<T>(string? playedEventId) where T : BaseDetailData
    {
        // Returns the earliest match, so the order in which InitData reads the rows decides
        // between several effective details.
        foreach (var detail in Details)
            if (detail is T wanted && wanted.IsEffective(playedEventId))
                return wanted;
        return null;
    }

    public static bool IsEffective(BaseDetailData? detail, string? playedEventId) => detail?.IsEffective(playedEventId) == true;

    // Rows can come from the server: one that can't be read must not keep the player from the others.
    private void ReadDetails(List<LiveEventDetailData> rows)
    {
        // Each row has its own try: of five rows with one bad number, four still end up in Details
        // and the fifth is logged.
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
    /// A type without a case gives null and is passed over silently, unlike a row that fails to
    /// parse, which is logged.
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
    /// Gathers several rows in one encounter. The first row creates and returns it; the next ones
    /// find it in Details, fill in their part and return null, so it is listed once. This works
    /// only because ReadDetails adds each result before it reads the next row.
    /// </summary>
    private RandomEncounterDetailData? ReadEncounter(LiveEventDetailData row)
    {
        var known = Details.OfType<RandomEncounterDetailData>().FirstOrDefault();
        var encounter = known ?? new RandomEncounterDetailData(this, row);
        encounter.Fill(row);
        return known is null ? encounter : null;
    }
}

/// <summary>The part of a counter that belongs to the event.</summary>
public sealed partial class LiveEventModelDetailsProgress
{
    /// <summary>What the counter showed when the period began; -1 until it is read.</summary>
    [JsonProperty("P"), AlwaysWrite] public int ProgressStartValue { get; set; } = -1;

    /// <summary>
    /// Starts as the event's start time and is then moved on by whole periods, so resets stay in
    /// step with the event and not with the player's visits.
    /// </summary>
    [JsonProperty("ST")] public long ResetStartTime { get; set; }
}

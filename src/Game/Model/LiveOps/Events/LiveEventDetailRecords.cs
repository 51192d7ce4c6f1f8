using System.Globalization;
using Drovane.Data;

namespace Drovane.Model.LiveOps;

/// <summary>A detail of an event, read from its row.</summary>
public abstract class BaseDetailData(LiveEventModelDetails owner, LiveEventDetailData row)
{
    public LiveEventModelDetails Owner { get; } = owner;

    /// <summary>The event that must be played for this to count; null counts in all.</summary>
    public string? EffectiveEventId { get; } = row.GetEffectiveEvent();

    public bool IsEffective(string? playedEventId) => EffectiveEventId is null || EffectiveEventId == playedEventId;

    protected static int ReadInt(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);
}

/// <summary>A milestone: what is given, free and paid, for a score.</summary>
public sealed class LiveEventRewardData(LiveEventModelDetails owner, LiveEventDetailData row) : BaseDetailData(owner, row)
{
    /// <summary>Its place among the milestones. A screen may keep it while all of them are read anew.</summary>
    public int Index { get; } = owner.Details.OfType<LiveEventRewardData>().Count();

    public long Target { get; } = long.Parse(row.Detail, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public string RewardGacha { get; } = row.Detail2;

    public string RewardGachaTier1 { get; } = row.Detail3;

    public string GetReward(int tier) => tier == 0 ? RewardGacha : RewardGachaTier1;
}

/// <summary>What the paid line of milestones costs.</summary>
public sealed class LiveEventRewardIapData(LiveEventModelDetails owner, LiveEventDetailData row) : BaseDetailData(owner, row)
{
    public decimal Price { get; } = decimal.Parse(row.Detail, CultureInfo.InvariantCulture);

    public string Iap { get; } = row.Detail2;
}

/// <summary>A guest who comes to the rooms of runs.</summary>
public sealed class RandomEncounterDetailData(LiveEventModelDetails owner, LiveEventDetailData row) : BaseDetailData(owner, row)
{
    public string Id { get; private set; } = "";

    /// <summary>In percent.</summary>
    public int Probability { get; private set; }

    public int RoomInterval { get; private set; }

    /// <summary>One guest is written in several rows.</summary>
    internal void Fill(LiveEventDetailData row)
    {
        if (row.Detail == LiveEventModelDetails.DetailChance)
            (Id, Probability) = (row.Detail2, ReadInt(row.Detail3));
        else if (row.Detail == LiveEventModelDetails.DetailRoomInterval)
            RoomInterval = ReadInt(row.Detail2);
    }
}

/// <summary>An enemy that drops a box.</summary>
public sealed class EnemyGachaRewardData(LiveEventModelDetails owner, LiveEventDetailData row) : BaseDetailData(owner, row)
{
    public string EnemyId { get; } = row.Detail;

    public string GachaBoxId { get; } = row.Detail2;
}

/// <summary>The air of the rooms hurts.</summary>
public sealed class ToxicData(LiveEventModelDetails owner, LiveEventDetailData row) : BaseDetailData(owner, row)
{
    public int Interval { get; } = ReadInt(row.Detail);

    public int Damage { get; } = ReadInt(row.Detail2);
}

/// <summary>Once so much of a reward is won in the event or the run, its boxes give way to another.</summary>
public sealed class ReplaceGachaRuleData : BaseDetailData
{
    public ReplaceGachaRuleData(LiveEventModelDetails owner, LiveEventDetailData row) : base(owner, row)
    {
        MaxRewardCategory = row.Type;
        if (row.Detail.Split(':') is [var reward, var amount])
            (RewardId, RewardMaxAmount) = (reward, ReadInt(amount));
        GachaBoxes = [.. row.Detail2.Split(',')];
        PityGachaBox = row.Detail3;
    }

    public string MaxRewardCategory { get; }

    public string? RewardId { get; }

    public int RewardMaxAmount { get; }

    public List<string> GachaBoxes { get; }

    public string PityGachaBox { get; }

    public bool IsForWholeEvent => MaxRewardCategory == LiveEventModelDetails.DetailMaxRewardEvent;
}

/// <summary>The look and the squares of a board game.</summary>
public sealed class BoardGameDetailData(LiveEventModelDetails owner, LiveEventDetailData row) : BaseDetailData(owner, row)
{
    public string Asset { get; } = row.Detail;

    public string RewardsId { get; } = row.Detail2;

    public string BoardAsset => "Board_" + Asset;

    public string EventCardAsset => "Board_EventCard_" + Asset;
}

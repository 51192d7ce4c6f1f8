namespace Drovane.Data;

/// <summary>Something that the live-ops overlay adds to.</summary>
public interface ILiveOpsGameDataMerger
{
    string Id { get; }

    void MergeLiveOpsGameData(string? json);
}

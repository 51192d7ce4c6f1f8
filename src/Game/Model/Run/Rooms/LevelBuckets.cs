using Drovane.Data;

namespace Drovane.Model.Run;

/// <summary>Shuffled room layouts by the name of their list. Rooms take them in turn.</summary>
internal sealed class LevelBuckets
{
    public const int AnyWorld = -1;

    private sealed class Bucket(List<LevelData> levels)
    {
        public List<LevelData> Levels { get; } = levels;

        /// <summary>In the shuffled order.</summary>
        public List<int> Worlds { get; } = levels.Select(level => level.WorldId).Distinct().ToList();

        public int Cursor { get; set; }
    }

    private readonly Dictionary<string, Bucket> _buckets = [];

    public bool Contains(string bucket) => _buckets.ContainsKey(bucket);

    public void Add(string bucket, List<LevelData> shuffledLevels) => _buckets[bucket] = new Bucket(shuffledLevels);

    public IReadOnlyList<int> GetWorlds(string bucket) => _buckets.GetValueOrDefault(bucket)?.Worlds ?? [];

    /// <summary>The next layout, of the forced world if there is one. Null, and logged, when there is no such list.</summary>
    public LevelData? GetLevelFromBucket(string bucket, int forceWorldId)
    {
        if (!_buckets.TryGetValue(bucket, out var found))
        {
            S.Log.Error($"No bucket found for buckedId '{bucket}'");
            return null;
        }

        var levels = found.Levels;
        if (levels.Count == 0)
            return null;

        for (var left = levels.Count; left > 0; left--)
        {
            found.Cursor = (found.Cursor + 1) % levels.Count;
            if (forceWorldId == AnyWorld || levels[found.Cursor].WorldId == forceWorldId)
                break;
        }

        return levels[found.Cursor];
    }
}

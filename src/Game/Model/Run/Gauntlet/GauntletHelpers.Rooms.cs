using Drovane.Data;

namespace Drovane.Model.Run;

// Three castles drawn by lot, ten rooms each, then the dark one; the last room is the final boss's.
public static partial class GauntletHelpers
{
    private const int RoomsPerWorld = 10;
    private const int SegmentWorlds = 3;
    private const int FinalBossWorldId = 9500;
    private const string Boss = "Boss";
    private const string Caretaker = "Gauntlet";
    private const string CaretakerUpgrade = "GauntletUpgrade";

    private static readonly int[] CombatWorldIds = [7000, 7100, 7200, 7300, 7400, 7500, 7600];

    // Where a world lacks a room for its third of the way, another third's will do.
    private static readonly string[][] SegmentRotations = [["A", "B", "C"], ["B", "A", "C"], ["C", "B", "A"], ["D", "C", "B", "A"]];

    /// <summary>Draws the rooms. A room without a list of layouts stays empty.</summary>
    public static List<string> GenerateRoomList(LiveEventData liveEvent, int seed)
    {
        var rows = GetRooms(liveEvent).OrderBy(row => row.RoomNumber).ToList();
        var random = new SeededRandom(unchecked((uint)seed));
        var worlds = CombatWorldIds.ToList();
        RoomListGenerator.Shuffle(worlds, random);

        List<string> rooms = [];
        var used = new HashSet<string>();
        foreach (var row in rows)
        {
            if (row.LevelBucket == "")
            {
                rooms.Add("");
                continue;
            }

            var world = row == rows[^1] ? FinalBossWorldId
                : Math.Max(row.RoomNumber - 1, 0) / RoomsPerWorld is < SegmentWorlds and var segment ? worlds[segment]
                : ElementalTowersModel.DarkCastleWorldId;
            var levels = GetBucketCandidates(row).Select(bucket => S.GameData.GetLevelsInBucket(world,
                bucket)).FirstOrDefault(found => found.Count > 0) ?? [];
            RoomListGenerator.Shuffle(levels, random);
            if ((levels.Find(level => !used.Contains(level.Id)) ?? levels.FirstOrDefault()) is not { } next)
            {
                S.Log.Error($"Gauntlet: Missing level for world {world} and bucket {row.LevelBucket}");
                continue;
            }

            used.Add(next.Id);
            rooms.Add(next.Id);
        }

        return rooms;
    }

    /// <summary>Every layout that a run of this event could have.</summary>
    public static List<LevelData> GatherAllPossibleLevels(LiveEventData liveEvent) => (
        from row in GetRooms(liveEvent)
        from world in CombatWorldIds.Append(ElementalTowersModel.DarkCastleWorldId).Append(FinalBossWorldId)
        from bucket in GetBucketCandidates(row)
        from level in S.GameData.GetLevelsInBucket(world, bucket)
        select level).DistinctBy(level => level.AssetAddress).ToList();

    private static IEnumerable<RoomConfigurationData> GetRooms(LiveEventData liveEvent) =>
        S.GameData.RoomConfigurations.Where(row => row.WorldId == liveEvent.WorldId);

    /// <summary>The lists of layouts that will do for the room, the best first.</summary>
    internal static IEnumerable<string> GetBucketCandidates(RoomConfigurationData row)
    {
        var bucket = row.LevelBucket;
        if (bucket == "")
            return [];
        if (IsActualAngelRoom(row.RoomNumber))
            return new[] { "Angel", bucket }.Distinct();
        if (row.RoomNumber < 1 || bucket == "Start")
            return [bucket];

        var rotation = SegmentRotations[Math.Min((row.RoomNumber - 1) / RoomsPerWorld, SegmentRotations.Length - 1)];
        IEnumerable<string> candidates = bucket switch
        {
            Caretaker => [rotation[0] + Caretaker, Caretaker],
            CaretakerUpgrade => [rotation[0] + CaretakerUpgrade, rotation[0] + Caretaker, CaretakerUpgrade, Caretaker],
            _ when bucket.EndsWith(Boss, StringComparison.Ordinal) => [bucket, .. rotation.Select(letter => letter + Boss), Boss],
            _ => [bucket, .. rotation],
        };
        return candidates.Distinct();
    }
}

using Drovane.Data;

namespace Drovane.GameTests.Model.Progression;

/// <summary>
/// The worlds that are planned, with the pay that the plan gives them, so that months can be played before they are built.
/// </summary>
internal static class LaterWorlds
{
    private const int FirstPlanned = 4;
    private const int Last = 12;

    // Two for each world from the first planned one on. Until all are drawn, some hang twice.
    private static readonly string[] Heroes =
    [
        "Gorgon", "HocusFocus", "Coal", "Titanite", "Crowlord", "Coal", "Vampire", "IceDragon", "Froggy",
        "SnowOwl", "MsTolvaren", "JackBot", "Gorgon", "Titanite", "HocusFocus", "Crowlord", "Vampire", "JackBot",
    ];

    public static void AddTo(GameData data)
    {
        data.ConfigItems.Insert(0, new() { Id = "Story.World.Numbers", Value = $"{Last + 1}" });
        var lastBuilt = FirstPlanned - 1;
        while (data.RoomConfigurations.Exists(row => row.WorldId == lastBuilt + 1))
            lastBuilt++;
        for (var world = lastBuilt + 1; world <= Last; world++)
        {
            AddRooms(data, lastBuilt, world);
            AddBoxes(data, lastBuilt, world, Heroes[(world - FirstPlanned) * 2], Heroes[(world - FirstPlanned) * 2 + 1]);
        }
    }

    private static void AddRooms(GameData data, int lastBuilt, int world)
    {
        var worldsOn = world - lastBuilt;
        foreach (var row in data.RoomConfigurations.Where(row => row.WorldId == lastBuilt).ToList())
            data.RoomConfigurations.Add(new()
            {
                WorldId = world, RoomNumber = row.RoomNumber, LevelBucket = row.LevelBucket, CoreXpMin = row.CoreXpMin,
                    CoreXpMax = row.CoreXpMax,
                PlayerXpMin = row.PlayerXpMin == 0 ? 0 : row.PlayerXpMin + 2 * worldsOn,
                    PlayerXpMax = row.PlayerXpMax == 0 ? 0 : row.PlayerXpMax + 2 * worldsOn,
                SoftCurrencyMin = (int)(row.SoftCurrencyMin * Math.Pow(1.2, worldsOn)),
                    SoftCurrencyMax = (int)(row.SoftCurrencyMax * Math.Pow(1.2, worldsOn)),
                GachaBoxId = row.GachaBoxId.ConvertAll(box => box.Replace($"{lastBuilt}", $"{world}")),
            });
        data.Levels.AddRange(data.Levels.FindAll(level => level.WorldId == lastBuilt).ConvertAll(level =>
            new LevelData { Id = level.Id, WorldId = world, LevelBucket = level.LevelBucket }));
    }

    private static void AddBoxes(GameData data, int lastBuilt, int world, string first, string second)
    {
        var built = data.GachaBoxes.FindAll(row => row.Id == $"Boss{lastBuilt}"
            && row.Item.StartsWith("Shard", StringComparison.Ordinal)).ConvertAll(row => row.Item);
        foreach (var row in data.GachaBoxes.FindAll(row => row.Id == $"Room{lastBuilt}" || row.Id == $"Gatekeeper{lastBuilt}"
            || row.Id == $"Boss{lastBuilt}" || row.Id == $"RestRoom{lastBuilt}"))
        {
            var copy = row.ReplaceItem(row.Item == built[0] ? "Shard" + first : row.Item == built[1] ? "Shard" + second : row.Item);
            copy.Id = row.Id.Replace($"{lastBuilt}", $"{world}");
            data.GachaBoxes.Add(copy);
        }

        data.Achievements.Add(new()
        {
            Id = $"World{world}", Type = $"World{world}", TextId = "Achievement.WorldX", BlackBoard = $"World{world}.Levels",
                Comparison = ">=", Value = 21,
            GachaBox = $"Hard:30;KeyGold:1;Shard{first}:18",
        });
    }
}

using Drovane.Data;

namespace Drovane.GameTests.Model.Progression;

/// <summary>The worlds that are planned, with the pay that the plan gives them, so that months can be played before they are built.</summary>
internal static class LaterWorlds
{
    private const int LastBuilt = 3;
    private const int Last = 12;

    // Two for each world. Until all are drawn, some hang twice.
    private static readonly string[] Heroes =
    [
        "Gorgon", "HocusFocus", "Coal", "Titanite", "Crowlord", "Coal", "Vampire", "IceDragon", "Froggy",
        "SnowOwl", "MsTolvaren", "JackBot", "Gorgon", "Titanite", "HocusFocus", "Crowlord", "Vampire", "JackBot",
    ];

    public static void AddTo(GameData data)
    {
        data.ConfigItems.Insert(0, new() { Id = "Story.World.Numbers", Value = $"{Last + 1}" });
        for (var world = LastBuilt + 1; world <= Last; world++)
        {
            AddRooms(data, world);
            AddBoxes(data, world, Heroes[(world - LastBuilt - 1) * 2], Heroes[(world - LastBuilt - 1) * 2 + 1]);
        }
    }

    private static void AddRooms(GameData data, int world)
    {
        var worldsOn = world - LastBuilt;
        foreach (var row in data.RoomConfigurations.Where(row => row.WorldId == LastBuilt).ToList())
            data.RoomConfigurations.Add(new()
            {
                WorldId = world, RoomNumber = row.RoomNumber, LevelBucket = row.LevelBucket, CoreXpMin = row.CoreXpMin, CoreXpMax = row.CoreXpMax,
                PlayerXpMin = row.PlayerXpMin == 0 ? 0 : row.PlayerXpMin + 2 * worldsOn, PlayerXpMax = row.PlayerXpMax == 0 ? 0 : row.PlayerXpMax + 2 * worldsOn,
                SoftCurrencyMin = (int)(row.SoftCurrencyMin * Math.Pow(1.2, worldsOn)), SoftCurrencyMax = (int)(row.SoftCurrencyMax * Math.Pow(1.2, worldsOn)),
                GachaBoxId = row.GachaBoxId.ConvertAll(box => box.Replace($"{LastBuilt}", $"{world}")),
            });
        data.Levels.AddRange(data.Levels.FindAll(level => level.WorldId == LastBuilt).ConvertAll(level =>
            new LevelData { Id = level.Id, WorldId = world, LevelBucket = level.LevelBucket }));
    }

    private static void AddBoxes(GameData data, int world, string first, string second)
    {
        foreach (var row in data.GachaBoxes.FindAll(row => row.Id is "Room3" or "Gatekeeper3" or "Boss3" or "RestRoom3"))
        {
            var copy = row.ReplaceItem(row.Item switch { "ShardIceDragon" => "Shard" + first, "ShardSnowOwl" => "Shard" + second, var item => item });
            copy.Id = row.Id.Replace($"{LastBuilt}", $"{world}");
            data.GachaBoxes.Add(copy);
        }

        data.Achievements.Add(new()
        {
            Id = $"World{world}", Type = $"World{world}", TextId = "Achievement.WorldX", BlackBoard = $"World{world}.Levels", Comparison = ">=", Value = 21,
            GachaBox = $"Hard:30;KeyGold:1;Shard{first}:18",
        });
    }
}

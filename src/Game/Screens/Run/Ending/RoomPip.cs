using Drovane.Model.Run;

namespace Drovane.Screens.Run;

/// <summary>One room of a run on the bill.</summary>
public sealed record RoomPip(int Number, bool IsBoss, bool IsCleared)
{
    private const int MostPips = 24;

    public string Palette => IsCleared ? "pipDone" : "pipAhead";

    public string? SkullPalette => IsCleared ? null : "starOff";

    /// <summary>The rooms around the one where the run ended, without the way in.</summary>
    public static List<RoomPip> Of(CoreGameModel run)
    {
        var first = Math.Max(1, Math.Min(run.CurrentRoomNumber - MostPips / 2, run.RoomList.Count - MostPips));
        return [.. run.RoomList.Index().Skip(first).Take(MostPips).Select(room => new RoomPip(
            room.Index, room.Item.Contains("boss", StringComparison.OrdinalIgnoreCase), room.Index < run.CurrentRoomNumber))];
    }
}

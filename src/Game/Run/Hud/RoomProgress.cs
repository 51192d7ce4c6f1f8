namespace Drovane.Run.Hud;

/// <summary>Tells how far the run has come: the number of the room, and a pip for each room up to the next rest.</summary>
public sealed class RoomProgress : Component
{
    private const int MostPips = 12;
    private const string RestRoom = "angel";

    [Authored("Names the room.", Required = true)] public Label? Title { get; init; }
    [Authored("In a trial, how strict its rules are.", Required = true)] public Image? Medal { get; init; }
    [Authored("One pip; copied for each room.", Required = true)] public Image? Pip { get; init; }

    protected override void OnStart()
    {
        if (Maybe.PlayerModel?.CoreGameModel is not { } run)
            return;

        Medal!.Visible = run.IsTrialPlayed;
        if (run.TrialCoreGameModel is { } trial)
            Medal.Sprite = TrialsConverters.GetTrialDifficultyIcon(trial.TrialDifficulty);
        // The first room is only the way in.
        if (run.CurrentRoomNumber == 0)
            (Title!.Key, Title.Text) = (null, WorldsConverter.GetPlayedWorldNameNoDigits());
        else
            Title!.With = [run.CurrentRoomNumber];
        var (first, end) = FindFloor(run.RoomList, run.CurrentRoomNumber);
        Pip!.Visible = false;
        if (run.CurrentRoomNumber < first || end - first > MostPips)
            return;

        for (var room = first; room < end; room++)
        {
            var pip = Pip.Copy<Image>(Pip.Object.Parent);
            pip.Visible = true;
            pip.Object.Palette = room < run.CurrentRoomNumber ? "pipDone" : room == run.CurrentRoomNumber ? "pipNow" : "pipAhead";
        }
    }

    /// <summary>The rooms between two rests, from the first up to but without the last. A rest is a floor of its own.</summary>
    internal static (int First, int End) FindFloor(IReadOnlyList<string> rooms, int current)
    {
        // The start room leads to the first floor.
        var (first, end) = (Math.Max(current, 1), Math.Max(current, 1) + 1);
        if (IsRest(rooms, current))
            return (current, current + 1);

        while (first > 1 && !IsRest(rooms, first - 1))
            first--;
        while (end < rooms.Count && !IsRest(rooms, end))
            end++;
        return (first, end);
    }

    private static bool IsRest(IReadOnlyList<string> rooms, int room) =>
        room < rooms.Count && rooms[room].Contains(RestRoom, StringComparison.OrdinalIgnoreCase);
}

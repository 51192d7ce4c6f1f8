using Drovane.Model.Commands;

namespace Drovane.Model.Run;

/// <summary>Puts a room before those that are still to come; the run grows by it.</summary>
public sealed class ForceNextLevelDebugCommand(string levelId) : IModelCommand
{
    public string LevelId { get; set; } = levelId;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.CoreGameModel is not { } run)
            return CommandHelpers.Refuse($"ForceNextLevel: no run is in progress for '{LevelId}'.");

        run.RoomList.Insert(Math.Clamp(run.CurrentRoomNumber, 0, run.RoomList.Count), LevelId);
        return ModelCommandErrorType.Ok;
    }
}

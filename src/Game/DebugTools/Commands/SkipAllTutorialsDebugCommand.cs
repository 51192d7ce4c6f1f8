/*
 * Completes tutorials through the command manager, then completes levels and selects world 1
 * directly on the player model. The constructor decides whether all tutorials are meant or only
 * those marked true.
 */
using Drovane.Model.Commands;
using Drovane.Model.Records;

namespace Drovane.DebugTools;

/// <summary>Completes all tutorials, or the chosen ones, and with them the world that is being played.</summary>
public sealed class SkipAllTutorialsDebugCommand : DebugCommand
{
    private const int AllRooms = 99;

    public SkipAllTutorialsDebugCommand() => SkipAll = true;

    public SkipAllTutorialsDebugCommand(IReadOnlyDictionary<string, bool> completedTutorials) => CompletedTutorials = completedTutorials;

    public bool SkipAll { get; set; }

    public IReadOnlyDictionary<string, bool> CompletedTutorials { get; set; } = new Dictionary<string, bool>();

    protected override void Change()
    {
        // An empty choice leaves the levels alone too, but a choice with only false entries still
        // completes them.
        if (!SkipAll && CompletedTutorials.Count == 0)
            return;

        var player = S.PlayerModel;
        var ids = SkipAll
            ? S.GameData.Tutorial.Select(row => row.Id).Append(Tutorials.Controls)
            : CompletedTutorials.Keys.Where(id => CompletedTutorials[id]);
        // The check runs lazily between the commands, so a repeated id is tested again after its
        // first completion.
        foreach (var id in ids.Where(id => !player.TutorialModel.HasCompleted(id)))
            S.ModelCommandManager.Execute(new TutorialCompletedCommand { Id = id });
        player.CompleteLevels(AllRooms);
        player.CurrentWorld = 1;
    }
}

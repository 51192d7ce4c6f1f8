using Drovane.Run.Rooms;

namespace Drovane.DebugTools;

/// <summary>A spawner that always begins with the same guest.</summary>
public sealed class EnemySpawnerTestLevel : EnemySpawner
{
    [Authored("Who comes first.")] public SceneObject? Guest { get; init; } = Assets.Template("EnemyDarkGrunt");

    protected override bool TryChooseGuest(out SceneObject? guest)
    {
        guest = Guest;
        return true;
    }
}

using Drovane.Kit;

namespace Drovane.Run.Rooms;

/// <summary>Appears or goes away when the room is done.</summary>
public sealed class ActiveOnLevelComplete : Component, IHear<GameEvent>
{
    [Authored("Appears rather than goes.")] public bool StateOnLevelComplete { get; init; }

    [Authored("What appears or goes; left out, its own object.")] public SceneObject? Target { get; init; }

    void IHear<GameEvent>.Hear(in GameEvent e)
    {
        if (e.Name == "LevelComplete")
            (Target ?? Object).Active = StateOnLevelComplete;
    }
}

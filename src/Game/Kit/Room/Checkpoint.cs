namespace Drovane.Kit;

/// <summary>Wants to know when a player stands at a checkpoint again.</summary>
public interface IRespawnListener
{
    void OnPlayerRespawn(Checkpoint checkpoint, Character player);
}

/// <summary>A place where a player begins. One in each room is the start.</summary>
public class Checkpoint : Component
{
    private readonly List<IRespawnListener> _listeners = [];

    [Authored("Where the player looks.")] public Facing Facing { get; init; } = Facing.Right;

    public virtual void SpawnHere(Character character)
    {
        character.RespawnAt(Position, Facing);
        _listeners.Clear();
        Scenes.FindAll(_listeners);
        foreach (var listener in _listeners)
            listener.OnPlayerRespawn(this, character);
    }
}

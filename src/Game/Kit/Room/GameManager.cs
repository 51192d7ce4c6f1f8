namespace Drovane.Kit;

/// <summary>Where a player enters the next room.</summary>
public readonly record struct PointOfEntry(int Index, Facing Facing);

/// <summary>What the room needs to know of the run.</summary>
[Order(-450)]
public class GameManager : Component, IHear<PointsEvent>
{
    public static GameManager? Instance { get; private set; }

    /// <summary>The template of the hero that the next room makes.</summary>
    public Character? StoredCharacter { get; set; }

    /// <summary>Null for the start of the room.</summary>
    public PointOfEntry? StoredEntry { get; set; }

    public int Points { get; set; }

    public virtual void Hear(in PointsEvent e) => Points += e.Points;

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }
}

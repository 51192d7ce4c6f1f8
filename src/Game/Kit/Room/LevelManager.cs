namespace Drovane.Kit;

/// <summary>Brings the player into the room, and knows what the fighters need to know of it.</summary>
[Order(-400)]
public class LevelManager : Component, IHear<GameEvent>
{
    public static LevelManager? Instance { get; private set; }

    [Authored("The edges of the room.")] public Box LevelBounds { get; set; } = Box.Empty;

    [Authored("Where the player begins; the room's only one if left out.")] public Checkpoint? CurrentCheckpoint { get; set; }

    [Authored("Other places to come in, by number.")] public List<Checkpoint> EntryPoints { get; init; } = [];

    /// <summary>The first is the hero. Never keep it over a frame: another may take its place.</summary>
    public List<Character> Players { get; } = [];

    public CameraController? CameraController { get; private set; }

    void IHear<GameEvent>.Hear(in GameEvent e) => OnGameEvent(e.Name);

    /// <summary>Makes the hero of the stored template, in place of the one before.</summary>
    public virtual void InstantiatePlayableCharacters()
    {
        Players.Clear();
        if (GameManager.Instance?.StoredCharacter is { } hero)
            Players.Add(hero.Copy<Character>());
    }

    public virtual void GotoNextLevel() { }

    /// <summary>The player's health is gone. Harmless when repeated.</summary>
    public virtual void KillPlayer(Character player)
    {
        if (player.Condition.Current != CharacterCondition.Dead)
            player.Health?.Kill();
    }

    protected virtual void OnGameEvent(string name) { }

    // The hero's own parts ask for their room as they are made.
    protected override void OnCreated()
    {
        Instance = this;
        CameraController = Scenes.First<CameraController>();
        InstantiatePlayableCharacters();
    }

    protected override void OnEnabled() => Instance = this;

    protected override void OnStart()
    {
        CurrentCheckpoint ??= Scenes.First<Checkpoint>();
        if (Players.Count == 0)
            return;

        PlacePlayer(Players[0]);
        if (CameraController is null)
            return;

        CameraController.Target = Players[0].Object;
        CameraController.JumpToTarget();
    }

    protected override void OnDisabled()
    {
        if (Instance == this)
            Instance = null;
    }

    private void PlacePlayer(Character player)
    {
        if (GameManager.Instance?.StoredEntry is { } entry && entry.Index >= 0 && entry.Index < EntryPoints.Count)
            player.RespawnAt(EntryPoints[entry.Index].Position, entry.Facing);
        else
            CurrentCheckpoint?.SpawnHere(player);
    }
}

namespace Drovane.Kit;

/// <summary>What the fighters need to know of their room.</summary>
[Order(-400)]
public class LevelManager : Component
{
    public static LevelManager? Instance { get; private set; }

    [Authored("The edges of the room.")] public Box LevelBounds { get; set; } = Box.Empty;

    /// <summary>The first is the hero. Never keep it over a frame: another may take its place.</summary>
    public List<Character> Players { get; } = [];

    public Checkpoint? CurrentCheckpoint { get; set; }

    /// <summary>The player's health is gone. Harmless when repeated.</summary>
    public virtual void KillPlayer(Character player)
    {
        if (player.Condition.Current != CharacterCondition.Dead)
            player.Health?.Kill();
    }

    protected override void OnEnabled() => Instance = this;

    protected override void OnDisabled()
    {
        if (Instance == this)
            Instance = null;
    }
}

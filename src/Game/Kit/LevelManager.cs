namespace Drovane.Kit;

/// <summary>What the fighters need to know of their room.</summary>
[Order(-400)]
public class LevelManager : Component
{
    public static LevelManager? Instance { get; private set; }

    [Authored("The edges of the room.")] public Box LevelBounds { get; set; } = Box.Empty;

    protected override void OnEnabled() => Instance = this;

    protected override void OnDisabled()
    {
        if (Instance == this)
            Instance = null;
    }
}

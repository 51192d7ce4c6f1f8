namespace Drovane.Kit;

/// <summary>Decides for a fighter that steers itself.</summary>
[Order(-200)]
public class AIBrain : Component
{
    [Authored("Thinks at all.")] public bool BrainActive { get; set; } = true;

    /// <summary>Shared by everything that looks for somebody, aims or follows.</summary>
    public SceneObject? Target { get; set; }
}

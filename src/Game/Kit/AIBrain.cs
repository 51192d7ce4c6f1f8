namespace Drovane.Kit;

/// <summary>Decides for a fighter that steers itself.</summary>
[Order(-200)]
public class AIBrain : Component
{
    [Authored("Thinks at all.")] public bool BrainActive { get; set; } = true;

    /// <summary>Shared by everything that looks for somebody, aims or follows.</summary>
    public SceneObject? Target { get; set; }

    /// <summary>Stunned, it neither thinks nor finishes the shot it had begun.</summary>
    public virtual bool IsStunned { get; set; }

    /// <summary>Enters the state of that name, unless it is in it.</summary>
    public virtual void TransitionToState(string name) { }
}

namespace Drovane.Run.Ai;

/// <summary>Ends its own life, and nobody is rewarded for it.</summary>
public sealed class AIActionSelfDestruct : AIAction
{
    protected internal override void PerformAction() => Character.Health?.SelfDestruct();
}

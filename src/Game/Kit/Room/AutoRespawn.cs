using Drovane.Run.Combat;

namespace Drovane.Kit;

/// <summary>Comes back some time after it was destroyed.</summary>
public class AutoRespawn : Component
{
    [Authored("How long it is gone.")] public float Seconds { get; init; } = 3f;

    public virtual void Kill()
    {
        Object.Active = false;
        After(Seconds, Return);
    }

    private void Return()
    {
        Object.Active = true;
        Get<Health>()?.Revive();
    }
}

namespace Drovane.Kit;

/// <summary>Goes back to its pool after a while.</summary>
public class PoolableObject : Component
{
    private float _left;

    [Authored("Seconds from each appearance to the end; 0 for no end.")] public float LifeTime { get; set; }

    /// <summary>Switches it off. Everything it knew is forgotten when it appears again.</summary>
    public virtual void Destroy() => Object.Active = false;

    /// <summary>Counts from now on, with the present life time.</summary>
    public void RestartLifeTime() => _left = LifeTime > 0f ? LifeTime : float.PositiveInfinity;

    protected override void OnEnabled() => RestartLifeTime();

    protected override void OnUpdate(float seconds)
    {
        _left -= seconds;
        if (_left <= 0f)
            Destroy();
    }
}

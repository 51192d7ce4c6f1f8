namespace Drovane.Run.Combat;

/// <summary>How much a fighter can still take, and whether it lives.</summary>
[Order(-10)]
public class Health : Component
{
    /// <summary>Raised after health was lost.</summary>
    public event Action? OnHit;

    public event Action? OnDeath;

    public event Action? OnRevive;

    [Authored("Health at the start.")] public int InitialHealth { get; set; } = 10;

    [Authored("The most it can have.")] public int MaximumHealth { get; set; } = 10;

    public int CurrentHealth { get; private set; }

    public virtual void Damage(int damage, SceneObject? instigator)
    {
        if (damage <= 0 || CurrentHealth <= 0)
            return;

        CurrentHealth = Math.Max(CurrentHealth - damage, 0);
        OnHit?.Invoke();
        if (CurrentHealth == 0)
            Kill();
    }

    public virtual void Kill()
    {
        CurrentHealth = 0;
        OnDeath?.Invoke();
    }

    public virtual void Revive()
    {
        CurrentHealth = InitialHealth;
        OnRevive?.Invoke();
    }

    protected override void OnEnabled() => CurrentHealth = InitialHealth;
}

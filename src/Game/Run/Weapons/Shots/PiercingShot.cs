namespace Drovane.Run.Weapons;

/// <summary>Lets a shot fly through whom it hits, weaker each time up to a number of times.</summary>
internal sealed class PiercingShot(DrovaneProjectile shot)
{
    private int _damageReduction;
    private int _reductionsLeft;

    public bool IsOn { get; private set; }

    public void Begin(int damageReduction, int maxReductions)
    {
        _damageReduction = damageReduction;
        _reductionsLeft = maxReductions;
        IsOn = true;
        if (shot.DamageOnTouch is { } touch)
            touch.DamageTakenDamageable = touch.DamageTakenEveryTime = 0;
    }

    public void End() => IsOn = false;

    public void Pierce()
    {
        if (!IsOn || _reductionsLeft == 0)
            return;

        if (!shot.Weaken(_damageReduction))
        {
            shot.Health?.Kill();
            return;
        }

        _reductionsLeft--;
        shot.HasBounced = true;
    }
}

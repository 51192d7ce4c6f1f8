namespace Drovane.Model.Run;

/// <summary>What perks have gained from the beaten. Staff that comes again after a restart must not give it twice.</summary>
public sealed class KillGains
{
    public int Absorb { get; set; }

    public int AbsorbedHitPoints { get; set; }

    public int SuperAbsorb { get; set; }

    public int Salvage { get; set; }

    public static KillGains Of(CoreGameModel run) => new()
    {
        Absorb = run.AbsorbModifier?.Value ?? 0,
        AbsorbedHitPoints = run.AbsorbHitPointsGained,
        SuperAbsorb = run.SuperAbsorbModifier?.Value ?? 0,
        Salvage = run.SalvagePointsGained,
    };

    /// <summary>Another hero takes over, and begins anew.</summary>
    public void ForgetAbsorbed() => Absorb = AbsorbedHitPoints = 0;

    public void Restore(CoreGameModel run)
    {
        run.AbsorbModifier?.Value = Absorb;
        run.SuperAbsorbModifier?.Value = SuperAbsorb;
        (run.AbsorbHitPointsGained, run.SalvagePointsGained) = (AbsorbedHitPoints, Salvage);
    }
}

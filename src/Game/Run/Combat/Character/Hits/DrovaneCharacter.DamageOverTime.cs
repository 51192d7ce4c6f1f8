using Drovane.Run.Effects;
using Drovane.Run.Skills;

namespace Drovane.Run.Combat;

// Damage over time that it suffers.
public partial class DrovaneCharacter
{
    [Authored("Nothing burns on it.")] public bool ImmuneToDot { get; init; }

    /// <summary>Sets it on fire, or feeds the fire there is: one for each element, as strong as all who feed it together.</summary>
    public void StartDamageOverTime(in DamageOverTimeProperties properties, DrovaneCharacter? instigator)
    {
        if (instigator is null || properties.Type == DamageOverTimeType.None || IsPvpMatchOver || !CanBurn
            || FindBurning(properties.Type) is not { } burning)
            return;

        burning.RegisterInstigatorContribution(instigator, properties.Damage);
        var before = burning.Properties;
        burning.Properties = properties with
        {
            Ticks = properties.Ticks == DamageOverTimeProperties.InfiniteTicks
                ? properties.Ticks
                : Math.Max(properties.Ticks, before.Ticks),
            Damage = burning.GetTotalDamageFromContributions(),
            TickInterval = before.TickInterval <= 0f ? properties.TickInterval : MathF.Min(before.TickInterval, properties.TickInterval),
            Contagious = before.Contagious || properties.Contagious,
        };
        burning.EffectParent = DamageOverTimeParent ?? Object;
        if (burning is ElectricDamageOverTime electric)
            electric.ShockProperties = Stronger(electric.ShockProperties, instigator.Perks.ShockOverTimePerk);
        else if (burning is SlowCharacterDamageOverTime ice)
        {
            var slowdown = instigator.Perks.SlowOverTimeSlowdownPercent;
            ice.SlowdownPercent = ice.SlowdownPercent == 0 ? slowdown : Math.Min(ice.SlowdownPercent, slowdown);
        }
        burning.ResetDoT(instigator);
        FlashDamage();
    }

    /// <summary>Electricity with numbers of its own, in place of whatever there was. False when it does not take.</summary>
    public bool StartShockDamageOverTime(in DamageOverTimeProperties properties, ShockProperties shock, DrovaneCharacter instigator)
    {
        if (!CanBurn || FindBurning(DamageOverTimeType.Electric) is not ElectricDamageOverTime electric)
            return false;

        electric.Properties = properties;
        electric.ShockProperties = shock;
        electric.EffectParent = DamageOverTimeParent ?? Object;
        electric.ResetDoT(instigator);
        return true;
    }

    /// <summary>What a delirium shot of that hero does to it.</summary>
    public void ApplyDeliriumStatus(DeliriumType type, DrovaneCharacter player)
    {
        switch (type)
        {
            case DeliriumType.Fire or DeliriumType.Poison or DeliriumType.Ice or DeliriumType.Electric or DeliriumType.Entropy:
                StartDamageOverTime(DeliriumTable.GetDeliriumDotProperties(type, player.Perks), player);
                break;
            case DeliriumType.Stun:
                Stun(player.Skills.Values.DeliriumStunDuration);
                break;
            case DeliriumType.Freeze:
                var freeze = new FreezeOverTimeProperties(player.Skills.Values.DeliriumStunDuration, 0);
                _ice?.FreezeSelf(this, freeze, freeze);
                break;
            case DeliriumType.Petrify:
                Petrify(player.Skills.Values.DeliriumStunDuration);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(type), type, "no such status");
        }
    }

    private bool CanBurn => !ImmuneToDot && !IsShruggingOff;

    private DamageOverTime? FindBurning(DamageOverTimeType type)
    {
        foreach (var damageOverTime in Perks.DamageOverTimes)
            if (damageOverTime.Properties.Type == type)
                return damageOverTime;

        return null;
    }

    private static ShockProperties Stronger(ShockProperties a, ShockProperties b) =>
        new(Math.Max(a.StunChance, b.StunChance), MathF.Max(a.StunDuration, b.StunDuration));
}

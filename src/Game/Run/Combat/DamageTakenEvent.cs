using Drovane.Run.Effects;
using Drovane.Services;

namespace Drovane.Run.Combat;

/// <summary>What kind of damage it is, where the one who caused it can't tell.</summary>
public readonly record struct DamageInfo(DamageOverTimeProperties DamageOverTime, CoreGameFloatingTextType? TextType = null)
{
    public static implicit operator DamageInfo(in DamageOverTimeProperties properties) => new(properties);

    public static implicit operator DamageInfo(CoreGameFloatingTextType textType) => new(default, textType);
}

/// <summary>A hit as its victim's health felt it, before the victim has worked out what it really does.</summary>
/// <param name="CurrentHealth">May be below zero.</param>
public readonly record struct DamageTakenEvent(
    SceneObject? Instigator, int CurrentHealth, int DamageCaused, int PreviousHealth, int PreviousOverHealth, DamageInfo Info);

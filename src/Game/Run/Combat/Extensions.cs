using Drovane.Run.Effects;

namespace Drovane.Run.Combat;

/// <summary>Small helpers of the fight.</summary>
public static class Extensions
{
    private static readonly List<ScriptedDamageInstigator> ScriptedDamageInstigators = [];

    /// <summary>Everything on the object and below it that hurts by a fixed number hurts by this one.</summary>
    public static void SetScriptedDamage(this SceneObject o, int damage)
    {
        ScriptedDamageInstigators.Clear();
        o.GetAllBelow(ScriptedDamageInstigators, inactive: true);
        foreach (var instigator in ScriptedDamageInstigators)
            instigator.Damage = damage;
    }

    /// <summary>-1 when none burns by that element.</summary>
    public static int FindDamageOverTimeIndex(this List<DamageOverTimeProperties>? list, DamageOverTimeType type) =>
        list?.FindIndex(properties => properties.Type == type) ?? -1;

    public static int FindAreaDamageOverTimeIndex(this List<AreaDamageOverTimeProperties>? list, DamageOverTimeType type) =>
        list?.FindIndex(properties => properties.Type == type) ?? -1;
}

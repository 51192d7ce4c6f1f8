using Drovane.Run.Effects;

namespace Drovane.Run.Combat;

public static class Extensions
{
    private static readonly List<ScriptedDamageInstigator> ScriptedDamageInstigators = [];

    /// <summary>Makes everything on an object and below it hurt that much.</summary>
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

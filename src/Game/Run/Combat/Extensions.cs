namespace Drovane.Run.Combat;

/// <summary>Small helpers of the fight.</summary>
public static class Extensions
{
    private static readonly List<ScriptedDamageInstigator> ScriptedDamageInstigators = Scratch.List<ScriptedDamageInstigator>();

    /// <summary>Everything on the object and below it that hurts by a fixed number hurts by this one.</summary>
    public static void SetScriptedDamage(this SceneObject o, int damage)
    {
        ScriptedDamageInstigators.Clear();
        o.GetAllBelow(ScriptedDamageInstigators, inactive: true);
        foreach (var instigator in ScriptedDamageInstigators)
            instigator.Damage = damage;
    }
}

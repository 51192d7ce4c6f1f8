namespace Drovane.Run.Breakables;

/// <summary>Drawings of a thing from whole to broken, of which one is seen.</summary>
internal static class DamageStages
{
    /// <summary>Beyond the last one it stays the last.</summary>
    public static void Show(IReadOnlyList<SceneObject> stages, int stage)
    {
        for (var i = 0; i < stages.Count; i++)
            stages[i].Active = i == Math.Min(stage, stages.Count - 1);
    }
}
